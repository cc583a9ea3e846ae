/*
 * Reads the rows of heroes and soldiers, and finds a hero's statistic by its name. The field lists
 * cover what maps straight to a member; the `readValue` functions add the rest, such as numbered
 * skill slots and attributes that lie in the same row.
 */
#include "battle/tables/Fighters.h"

#include "base/OwnFields.h"
#include "base/Text.h"

using battle::HeroExtras;
using battle::HeroInfo;
using battle::SoldierInfo;

template <>
Fields<HeroExtras> fieldsOf() {
    return {{"tra", &HeroExtras::tra, required}, {"img", &HeroExtras::img}};
}

template <>
Fields<HeroInfo> fieldsOf() {
    return {
        {"model", &HeroInfo::model}, {"sort", &HeroInfo::sort},     {"str", &HeroInfo::str},
        {"int", &HeroInfo::inte},    {"def", &HeroInfo::def},       {"con", &HeroInfo::con},
        {"cmd", &HeroInfo::cmd},     {"loop_1", &HeroInfo::loop_1}, {"loop_2", &HeroInfo::loop_2},
    };
}

template <>
Fields<SoldierInfo> fieldsOf() {
    return {
        {"model", &SoldierInfo::model},
        {"grade", &SoldierInfo::grade},
        {"property", &SoldierInfo::property},
        {"feature", &SoldierInfo::feature},
    };
}

namespace battle {

bool readValue(HeroExtras& extras, const Data& data, Reading& reading) {
    return readFields(data, reading, extras);
}

double HeroInfo::valueOf(std::string_view name) const {
    const std::pair<std::string_view, double> statistics[] = {
        {"str", str}, {"int", inte}, {"def", def}, {"con", con}, {"cmd", cmd}};
    // The five base statistics are tried before the attributes, so they win if a name is in both.
    for (const auto& [statistic, value] : statistics)
        if (name == statistic) return value;
    return attributes.find(name).value_or(0);
}

bool readValue(HeroInfo& hero, const Data& data, Reading& reading) {
    // "sk1" goes to index 0 and "sk4" to index 3.
    for (int slot = 1; slot <= HeroInfo::skillSlots; ++slot)
        hero.sk[slot - 1] = data[text::of("sk", slot)].text();
    // The attributes are read from the hero's row itself, not from an object inside it, and only
    // if his own fields were good.
    return readOwnFields(hero, data, reading) && readValue(hero.attributes, data, reading);
}

bool readValue(SoldierInfo& soldier, const Data& data, Reading& reading) {
    constexpr int playersSort = 3;
    if (!readOwnFields(soldier, data, reading)) return false;
    soldier.wearsColour = data["sort"].whole() == playersSort;
    const Reading::Step step(reading, "type");
    // `type` lies beside `property` in the row but belongs in it, so it is set after `property`
    // has been read. A row without it is still good.
    return !data.has("type") || readNumber(soldier.property.type, data["type"], reading);
}

}  // namespace battle
