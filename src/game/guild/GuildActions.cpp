#include "game/guild/GuildActions.h"

#include "core/tables/ServerRecord.h"

namespace {

GuildPage readPage(const Data& info, const char* list) {
    return {static_cast<int>(info["page"].whole(1)), static_cast<int>(info["total_page"].whole()),
            static_cast<int>(info["total"].whole()), readServerRecords<GuildRankDataStruct>(info[list])};
}

template <class Record>
std::optional<std::vector<Record>> readList(const Data& list) {
    return list ? std::optional(readServerRecords<Record>(list)) : std::nullopt;
}

/// What the player is there stands beside the guild.
std::optional<GuildRankDataStruct> readOwn(const Data& info) {
    const Data group = info["group"];
    if (!group) return {};
    auto guild = readServerRecord<GuildRankDataStruct>(group);
    guild.status = static_cast<G_M_Status>(info["status"].whole(int(G_M_Status::Member)));
    return guild;
}

}  // namespace

GuildPage Group_Ranking::read(const Data& info) { return readPage(info, "rank"); }
GuildPage Search_Guild::read(const Data& info) { return readPage(info, "group_arr"); }

JoinedGuild Create_Guild::read(const Data& info) {
    const auto pass = info["pass"].asWhole();
    return {readOwn(info), pass ? std::optional(static_cast<int>(*pass)) : std::nullopt};
}

My_Guild::Answer My_Guild::read(const Data& info) {
    if (info["isMember"].whole() != 1) return {};
    const auto wait = info["group"]["wait"].asWhole();
    return {readOwn(info), wait ? std::optional(static_cast<int>(*wait)) : std::nullopt, info["group"]};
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
    if (const Data list = info["group_user"]) return {readServerMap<GuildApplyDataStruct>(list)};
    return {};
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
