/*
 * Turns the server's answers about guilds into typed ones and packs the two longest requests.
 * Answers with lists or nested records have a `read` that goes through the helpers at the top,
 * while flat ones name their keys in `fieldsOf`. Many values are optional, so that a caller can
 * tell what the server left out from a real zero or an empty list.
 */
#include "game/guild/GuildActions.h"

#include "core/tables/ServerRecord.h"

namespace {

// `list` is the key of the guilds, which is "rank" in the ranking and "group_arr" in the search.
// An answer without a page number counts as page 1.
GuildPage readPage(const Data& info, const char* list) {
    return {static_cast<int>(info["page"].whole(1)), static_cast<int>(info["total_page"].whole()),
            static_cast<int>(info["total"].whole()), static_cast<int>(info["free"].whole()),
            readServerRecords<GuildRankDataStruct>(info[list])};
}

template <class Record>
std::optional<std::vector<Record>> readList(const Data& list) {
    // A missing list stays nothing instead of passing for a guild with no entries.
    return list ? std::optional(readServerRecords<Record>(list)) : std::nullopt;
}

/// What the player is there stands beside the guild.
std::optional<OwnGuild> readOwn(const Data& info) {
    const Data group = info["group"];
    if (!group) return {};
    auto own = readOwnGuild(group);
    // The status comes from the outer record, so it is put in after the guild has been read.
    // Without one the player is a plain member.
    own.guild.status = static_cast<G_M_Status>(info["status"].whole(int(G_M_Status::Member)));
    return own;
}

}  // namespace

GuildPage Group_Ranking::read(const Data& info) { return readPage(info, "rank"); }
GuildPage Search_Guild::read(const Data& info) { return readPage(info, "group_arr"); }
Search_Guild_Id::Answer Search_Guild_Id::read(const Data& info) {
    return readServerRecords<GuildRankDataStruct>(info["group_arr"]);
}

JoinedGuild Create_Guild::read(const Data& info) {
    // `pass` stays nothing when it is missing, because 0 has a meaning of its own.
    // `Create_Guild_Free` and `Apply_Guild` read their answers through here, too.
    const auto pass = info["pass"].asWhole();
    return {readOwn(info), pass ? std::optional(static_cast<int>(*pass)) : std::nullopt};
}

My_Guild::Answer My_Guild::read(const Data& info) {
    // The membership flag decides: a group that comes without it is ignored, and a member without
    // a group gives nothing as well.
    return info["isMember"].whole() == 1 ? readOwn(info) : std::nullopt;
}

Guild_Members::Answer Guild_Members::read(const Data& info) {
    return {readList<GuildMemberDataStruct>(info["member"])};
}
Guild_Power_Rank::Answer Guild_Power_Rank::read(const Data& info) {
    return {readList<MyGuildRankDataStruct>(info["rank"])};
}
Get_Guild_Diplomacy::Answer Get_Guild_Diplomacy::read(const Data& info) {
    return {readList<GuildDiplomacyDataStruct>(info["msg"])};
}
Get_Apply_List::Answer Get_Apply_List::read(const Data& info) {
    return {readList<GuildApplyDataStruct>(info["group_user"])};
}

Guild_Images::Answer Guild_Images::read(const Data& info) {
    std::set<std::string> owned;
    // The ids are the keys of the list; the values beside them aren't used.
    info["img_list"].each([&](std::string_view id, const Data&) { owned.emplace(id); });
    return owned;
}

Data Create_Guild::fields() const {
    return Data::map({{"name", name},
                      {"shortName", shortName},
                      {"msg", msg},
                      {"img", img},
                      {"type", type},
                      {"lang", lang}});
}
Data Set_Guild_Message::fields() const {
    // `x` and `y` go out as text, just as they were typed, while `k` is a number.
    return Data::map({{"msg", msg}, {"type", type}, {"k", k}, {"x", x}, {"y", y}});
}

template <>
Fields<Set_Guild_Message::Answer> fieldsOf() {
    using Answer = Set_Guild_Message::Answer;
    return {{"inner_message", &Answer::inner_message},
            {"outer_message", &Answer::outer_message},
            {"center_message", &Answer::center_message}};
}
template <>
Fields<Set_Apply_Module::Answer> fieldsOf() {
    return {{"wait", &Set_Apply_Module::Answer::wait}};
}
template <>
Fields<Check_Guild_Name::Answer> fieldsOf() {
    return {{"code", &Check_Guild_Name::Answer::code}};
}
template <>
Fields<Set_Guild_Image::Answer> fieldsOf() {
    return {{"D", &Set_Guild_Image::Answer::D}};
}
template <>
Fields<Agree_Apply::Answer> fieldsOf() {
    // Here "member" is a count, unlike in `Guild_Members`, where the same key holds the list.
    return {{"member", &Agree_Apply::Answer::member}, {"uids", &Agree_Apply::Answer::uids}};
}
