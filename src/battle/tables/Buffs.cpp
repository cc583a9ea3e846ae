/*
 * Reads buffs and their looks out of table data. The specializations of `choicesOf` and `fieldsOf`
 * list the known words and fields, and the two `readValue` functions use them and then settle what
 * depends on several fields. A buff's row is read into two structs: `BuffInfo` takes what is kept
 * as it stands, and `RawFields` what is turned into `state`, `isHarmful` and `effect`. A result of
 * false means that the row must not be used.
 */
#include "battle/tables/Buffs.h"

#include "base/OwnFields.h"

#include <algorithm>

using battle::BuffInfo;
using battle::BuffLook;
using battle::BuffState;

namespace {

/// The fields of a buff's row that are turned into others.
struct RawFields {
    std::string type;
    std::optional<double> positive;
    std::vector<std::pair<std::string, double>> effect;
};

// A type of its own, because a `BuffLook` can't contain an optional `BuffLook`. The fields of a
// look don't list `other`, so the chain ends after the second.
struct OtherLook {
    std::optional<BuffLook> other;
};

}  // namespace

// `None` has no word here: it is the default of a row that names no state.
template <>
Choices<BuffState> choicesOf() {
    using enum BuffState;
    return {{"stone", Stone}, {"ice", Ice}, {"sleep", Sleep}, {"coma", Coma},
            {"float", Float}, {"imp", Imp}, {"twine", Twine}, {"invincible", Invincible}};
}

template <>
Choices<BuffLook::Pos> choicesOf() {
    using enum BuffLook::Pos;
    return {{"head", Head}, {"body", Body}, {"feet", Feet}, {"team_up", TeamUp}, {"team_under", TeamUnder}};
}

template <>
Choices<BuffLook::Func> choicesOf() {
    using enum BuffLook::Func;
    return {{"gold", Gold},
            {"petrifaction", Petrifaction},
            {"ice", Ice},
            {"slowDown", SlowDown},
            {"floating", Floating}};
}

template <>
Choices<BuffLook::RemoveFunc> choicesOf() {
    return {{"spdRecover", BuffLook::RemoveFunc::SpdRecover}};
}

template <>
Fields<BuffLook> fieldsOf() {
    return {
        {"animationId", &BuffLook::animationId},
        {"pos", &BuffLook::pos},
        {"deltax", &BuffLook::deltax},
        {"deltay", &BuffLook::deltay},
        {"flash", &BuffLook::flash},
        {"flashUp", &BuffLook::flashUp},
        {"filter", &BuffLook::filter},
        {"func", &BuffLook::func},
        {"removefunc", &BuffLook::removefunc},
    };
}

template <>
Fields<OtherLook> fieldsOf() {
    return {{"other", &OtherLook::other}};
}

template <>
Fields<RawFields> fieldsOf() {
    return {{"type", &RawFields::type}, {"positive", &RawFields::positive}, {"effect", &RawFields::effect}};
}

// `isHarmful`, `effect`, `kind` and `looks` are left out on purpose of this list, since they are
// worked out after the fields are read.
template <>
Fields<BuffInfo> fieldsOf() {
    return {
        {"buff_id", &BuffInfo::buff_id, required},
        {"buff_lv", &BuffInfo::buff_lv},
        {"state", &BuffInfo::state},
        {"pp_lv", &BuffInfo::pp_lv},
        {"d_time", &BuffInfo::d_time, required},
        {"interval", &BuffInfo::interval},
        {"stack_limit", &BuffInfo::stack_limit},
        {"attack", &BuffInfo::attack},
        {"move", &BuffInfo::move},
        {"skill", &BuffInfo::skill},
        {"attacked_react", &BuffInfo::attacked_react},
        {"break_act", &BuffInfo::break_act},
        {"inbuff", &BuffInfo::inbuff},
        {"non_ph", &BuffInfo::non_ph},
        {"non_mh", &BuffInfo::non_mh},
    };
}

namespace battle {
namespace {

// The three fixed names are tested first and so win over a bonus of the same name. A name that
// `Bonuses` doesn't know is kept as `Unread` and does not spoil the row.
BuffEffect effectOf(const std::string& name, double value) {
    using enum BuffEffect::Kind;
    if (name == "hp") return {.name = name, .kind = Hp, .value = value};
    if (name == "anger") return {.name = name, .kind = Anger, .value = value};
    if (name == "ab") return {.name = name, .kind = Shield, .value = value};
    const auto bonus = Bonuses::fieldOf(name);
    return {.name = name, .kind = bonus ? Bonus : Unread, .bonus = bonus, .value = value};
}

// Passes on the result of `problem`, so that a caller can report and fail in one statement.
bool refuse(Reading& reading, std::string_view field, std::string_view why) {
    const Reading::Step step(reading, field);
    return reading.problem(why);
}

}  // namespace

bool readValue(std::vector<BuffLook>& looks, const Data& data, Reading& reading) {
    BuffLook first;
    OtherLook second;
    if (!readFields(data, reading, first, second)) return false;
    // Replaces whatever `looks` held, and only after a good reading. The row's own look comes
    // first and its `other` second.
    looks = {first};
    if (second.other) looks.push_back(*second.other);
    return true;
}

bool readValue(BuffInfo& buff, const Data& data, Reading& reading) {
    RawFields raw;
    if (!readOwnFields(buff, data, reading) || !readOwnFields(raw, data, reading)) return false;
    // Written as a negation so that a NaN is refused too, which `d_time <= 0` would let through.
    if (!(buff.d_time > 0)) return refuse(reading, "d_time", "not above 0");
    // A missing interval is fine, but one that is given has to be above 0.
    if (buff.interval && !(*buff.interval > 0)) return refuse(reading, "interval", "not above 0");
    // `type` decides and not `state`: a row of another type that says "ice" still ends as `None`,
    // while one of the type "state" without the field is refused.
    if (raw.type != "state")
        buff.state = BuffState::None;
    else if (!data.has("state"))
        return refuse(reading, "state", "missing");
    // Only a given 0 counts. An empty optional is not equal to 0, so a row without `positive` is
    // not harmful.
    buff.isHarmful = raw.positive == 0;
    // Has to come before the loop, which keeps this order. Equal names are ordered by their
    // values.
    std::ranges::sort(raw.effect);
    for (const auto& [name, value] : raw.effect) buff.effect.push_back(effectOf(name, value));
    return true;
}

}  // namespace battle
