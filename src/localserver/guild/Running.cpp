// What the leaders of a guild may change: its names, flag, language, messages and the way in.

#include "base/Text.h"
#include "localserver/chat/OlderChat.h"
#include "localserver/guild/GuildNames.h"
#include "localserver/guild/Guilds.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/world/Cells.h"
#include "localserver/world/Wonders.h"

namespace localserver {

namespace {

// The same key serves the search in checkName, so a tag competes only with tags and a full name
// only with full names.
const char* fieldOf(GuildName kind) { return kind == GuildName::Tag ? "g_s_name" : "g_name"; }
// Just 1 means the tag; any other type, a missing one too, means the full name.
GuildName kindOf(const Data& type) { return type.whole() == 1 ? GuildName::Tag : GuildName::Full; }

const Action check("CHECK_NAME", [](Caller& caller, const Data& fields) -> Answer {
    return Data::map({{"code", checkName(caller, kindOf(fields["type"]), fields["name"].text())}});
});

/// Takes the card, or its price in diamonds.
const Action changeName("CHANGE_NAME", [](Caller& caller, const Data& fields) -> Answer {
    const GuildName kind = kindOf(fields["type"]);
    Data guild = Guilds(caller).ownIf(Right::ChangeName);
    if (!guild) return notAllowed();
    // The right and the name are both checked before any payment, so a refused request costs
    // nothing.
    if (const std::string refusal = refusalOf(caller, kind, fields["name"].text()); !refusal.empty())
        return Answer::refusal(refusal);
    const char* card = kind == GuildName::Tag ? "CU2" : "CU1";
    const Data price = caller.world.tables.row("item_sell", card)["D_purchase"];
    Goods goods(caller);
    // The card is tried first. The short circuit leaves the diamonds alone once the card has been
    // taken, and tooPoor follows only when both payments fail.
    if (!goods.pay(Data::map({{card, 1}})) && !goods.pay(Data::map({{"D", price}}))) return tooPoor();
    guild.set(fieldOf(kind), fields["name"].text());
    // Castles and wonders bear the tag.
    for (const Data& wonder : wondersOf(caller, guild["gid"].text())) tellCell(caller, placeOf(wonder));
    for (const Data& member : guild["members"].values()) tellCell(caller, placeOf(member));
    return goods.answer();
});

// Checks the right, then writes one field of the caller's guild and answers with that field under
// the same key. The value is stored as it comes, so a check on it must be done before the call.
Answer change(Caller& caller, Right right, const char* field, const Data& value) {
    Data guild = Guilds(caller).ownIf(right);
    if (!guild) return notAllowed();
    guild.set(field, value);
    return Data::map({{field, value}});
}

/// Only for a place on the map: "500" and "-3" are none.
bool isPlace(const Data& fields) {
    constexpr std::int64_t width = 512, height = 1024;
    // A number that can't be read fails as one out of range does. With x, 511 is the last that
    // passes and 512 fails; k must be at least 1 and has no upper limit here.
    const auto k = fields["k"].asWhole(), x = fields["x"].asWhole(), y = fields["y"].asWhole();
    return k && *k > 0 && x && *x >= 0 && *x < width && y && *y >= 0 && *y < height;
}

const Action message("SET_GUILD_MESSAGE", [](Caller& caller, const Data& fields) {
    const std::string type = fields["type"].text();
    if (type == "inner") return change(caller, Right::EditNotice, "inner_message", fields["msg"]);
    // Any type besides "inner" and "center" lands here, a missing one too, and sets the outer
    // message.
    if (type != "center") {
        Answer answer = change(caller, Right::EditDeclaration, "outer_message", fields["msg"]);
        // On success the text goes out under "message" as well as "outer_message"; a refusal is
        // passed on unchanged.
        if (answer.msg == "success") answer.info.set("message", fields["msg"]);
        return answer;
    }
    // The place is judged before the right, so a bad place gives err_code_6 even to a member who
    // may not edit the slogan.
    if (!isPlace(fields)) return Answer::refusal("err_code_6");
    // Built anew from three whole numbers, so nothing else that the request holds gets into the
    // guild's record.
    const Data pos =
        Data::map({{"k", fields["k"].whole()}, {"x", fields["x"].whole()}, {"y", fields["y"].whole()}});
    return change(caller, Right::EditSlogan, "center_message",
                  Data::map({{"msg", fields["msg"].text()}, {"pos", pos}}));
});

const Action language("SET_GUILD_LANGUAGE", [](Caller& caller, const Data& fields) {
    const Data row = caller.world.tables.row("union_language", fields["lang"].text());
    return row["open_or_not"].truth() ? change(caller, Right::ChangeLanguage, "lang", fields["lang"])
                                      : notAllowed();
});
// Stores 1 or 0 and nothing else: a request with 2, or without the field, stores 0.
const Action wait("SET_APPLY_MOUDLE", [](Caller& caller, const Data& fields) {
    return change(caller, Right::OpenJoining, "wait", fields["wait"].whole() == 1 ? 1 : 0);
});

// --- Flags. One that was bought stays the guild's.

const Action flags("GroupAction.viewGroupImg", [](Caller& caller, const Data&) -> Answer {
    const Data guild = Guilds(caller).own();
    if (!guild) return notAllowed();
    // A clone keeps the answer apart from the guild's own record. A guild that has bought none
    // gets an empty map.
    return Data::map({{"img_list", guild["flags"] ? guild["flags"].clone() : Data::map()}});
});
const Action flag("SET_GROUP_IMG", [](Caller& caller, const Data& fields) -> Answer {
    const Data guild = Guilds(caller).ownIf(Right::ChangeFlag);
    const std::string id = fields["id"].text();
    const Data price = caller.world.tables.row("union", "flag_price")[id];
    if (!guild || !price) return notAllowed();
    Goods goods(caller);
    // Pays only for a flag that has a price above zero and isn't in the guild's "flags" yet. A
    // free flag is put up without being entered there, and an id without a price has been refused
    // above.
    const bool isNew = price.number() > 0 && !guild["flags"].has(id);
    if (isNew && !goods.pay(Data::map({{"D", price}}))) return tooPoor();
    if (isNew) mapAt(guild, "flags").set(id, 1);
    // The handle is const, and its copy still refers to the same record, so this changes the guild
    // itself.
    Data(guild).set("g_img", id);
    return goods.answer();
});

const Action advert("GroupAction.groupReAdv", [](Caller& caller, const Data& fields) -> Answer {
    Data guild = Guilds(caller).ownIf(Right::Invite);
    // Without a guild or the right this reads as 0, so the next line refuses that case together
    // with a used-up count.
    const std::int64_t left = guild["recruit_num"].whole();
    if (left <= 0 || fields["content"].text().empty()) return notAllowed();
    guild.set("recruit_num", left - 1);
    tellOlderNotice(caller, Data::map({{"type", older::advert},
                                       {"priority", 4},
                                       {"content", fields["content"].text()},
                                       {"gid", guild["gid"]},
                                       {"group_world", guild["s_id"]}}));
    return Data::map();
});

}  // namespace

// Looks for blank or overlong names first and then goes through all guilds, the caller's own
// included. The limit counts the name as sent: " AB " has four characters and is unfit as a tag.
NameCheck checkName(Caller& caller, GuildName kind, const std::string& name) {
    const std::size_t most = kind == GuildName::Tag ? 3 : 20;
    const std::string trimmed = text::trimmed(name);
    if (trimmed.empty() || text::length(name) > most) return NameCheck::Unfit;
    for (const Data& guild : Guilds(caller).all().values())
        if (guild[fieldOf(kind)].text() == trimmed) return NameCheck::Taken;
    return NameCheck::Free;
}

// An empty answer means that the name may be used; changeName relies on this. The tag and the full
// name have separate messages for an unfit name but share the one for a taken name.
std::string refusalOf(Caller& caller, GuildName kind, const std::string& name) {
    const NameCheck check = checkName(caller, kind, name);
    if (check == NameCheck::Free) return {};
    if (check == NameCheck::Taken) return "clan_function_80";
    return kind == GuildName::Tag ? "clan_function_84" : "clan_function_79";
}

// Makes a tag from the first three characters that aren't spaces: "Red Wolves" gives "Red".
std::string tagOf(Caller& caller, const std::string& name) {
    std::string tag;
    for (const std::string& letter : text::characters(name))
        if (letter != " " && text::length(tag) < 3) tag += letter;
    // A taken tag gives way to its first letter with a number: "Red", then "R1", "R2" and so on.
    // Stopping at 99 keeps it within three characters. An empty tag is Unfit and not Taken, so
    // front() has a letter to read whenever the loop runs.
    for (int number = 1; checkName(caller, GuildName::Tag, tag) == NameCheck::Taken && number < 100; ++number)
        tag = text::of(text::characters(tag).front(), number);
    return tag;
}

}  // namespace localserver
