// The rankings of the main ranking screen and of the older one.

#include "localserver/arena/Ladder.h"
#include "localserver/chat/ChatLines.h"
#include "localserver/guild/Guilds.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/StartData.h"

#include <algorithm>
#include <map>

namespace localserver {

namespace {

enum class Of { Lords, Guilds, Fighters };
// `rows` chooses the function that collects the rows, `measure` the field they are sorted by. That
// function has to set this field.
struct Ranking {
    Of rows;
    const char* measure;
};
// Keyed by the type in the request. Several types share one ranking, such as 1, 6 and 11. Type 8
// has no entry, so pageOf refuses it.
const std::map<std::int64_t, Ranking> rankings{
    {1, {Of::Lords, "sword"}},    {2, {Of::Lords, "kill"}},     {3, {Of::Fighters, "standing"}},
    {4, {Of::Guilds, "g_sword"}}, {5, {Of::Guilds, "kill"}},    {6, {Of::Lords, "sword"}},
    {7, {Of::Lords, "kill"}},     {9, {Of::Guilds, "g_sword"}}, {10, {Of::Guilds, "kill"}},
    {11, {Of::Lords, "sword"}},   {12, {Of::Lords, "kill"}},
};
// The same number can mean something else than above: type 2 ranks lords by level here, by kills
// there.
const std::map<std::int64_t, Ranking> olderRankings{
    {1, {Of::Lords, "sword"}},    {2, {Of::Lords, "lv"}},    {3, {Of::Lords, "cityLv"}},
    {4, {Of::Guilds, "g_sword"}}, {5, {Of::Lords, "sword"}}, {6, {Of::Lords, "lv"}},
    {7, {Of::Lords, "cityLv"}},
};

// The row comes by value but shares its contents with the caller's, so what is set here shows up
// there. The full name goes under both spellings.
void addGuild(const Data& author, Data row) {
    row.set("gSName", author["gSN"]);
    for (const char* field : {"gName", "gname"}) row.set(field, author["gFN"]);
}

// Joins three sources: the lord's record, his chat author data for server and guild, and the level
// of his castle. Every measure used for lords, `sword`, `kill`, `lv` and `cityLv`, must be among
// these fields.
Data lordRow(Caller& caller, const std::string& uid) {
    const Data lord = lordRecordOf(caller, uid), author = chatAuthor(caller, uid);
    Data row = Data::map({{"uid", uid},
                          {"uid_w", uid},
                          {"s_id", author["k"]},
                          {"kill", lord["stat"]["1"]["3"].whole()},
                          {"cityLv", castleLevelOf(caller, uid)}});
    addGuild(author, row);
    for (const char* field : {"name", "head", "img", "lv", "sword"}) row.set(field, lord[field]);
    return row;
}

std::vector<Data> lords(Caller& caller) {
    std::vector<Data> rows;
    for (const std::string& uid : allLords(caller)) rows.push_back(lordRow(caller, uid));
    return rows;
}

/// The ladder of the cross-server arena.
std::vector<Data> fighters(Caller& caller) {
    const Ladder ladder(caller, crossArena);
    std::vector<Data> rows;
    for (std::int64_t place = 1; place <= ladder.size(); ++place) {
        Data row = ladder.figureAt(place);
        // The ladder counts its best place as 1, but pageOf sorts the highest first. With 100
        // fighters, place 1 gets 99 and place 100 gets 0, which keeps the ladder's order.
        row.set("standing", ladder.size() - place);
        addGuild(chatAuthor(caller, row["uid"].text()), row);
        rows.push_back(row);
    }
    return rows;
}

std::vector<Data> guilds(Caller& caller) {
    std::vector<Data> rows;
    for (const Data& guild : Guilds(caller).all().values()) {
        // Kills are added up from the members at each request, while `g_sword` is copied as the
        // guild has it.
        std::int64_t kills = 0;
        for (const Data& member : guild["members"].values()) kills += member["kill_num"].whole();
        Data row = Data::map({{"kill", kills}});
        for (const char* field : {"gid", "g_name", "g_s_name", "g_img", "cu_name", "g_sword", "s_id"})
            row.set(field, guild[field]);
        rows.push_back(row);
    }
    return rows;
}

/// The player's own place is absent when he isn't listed; among guilds it is that of his guild.
Answer pageOf(Caller& caller, const Data& fields, const std::map<std::int64_t, Ranking>& known) {
    const auto found = known.find(fields["type"].whole());
    if (found == known.end()) return Answer::refusal("word_notAllowed");
    const auto& [of, measure] = found->second;
    std::vector<Data> rows = of == Of::Guilds  ? guilds(caller)
                             : of == Of::Lords ? lords(caller)
                                               : fighters(caller);
    // Highest first. Rows with equal measures keep the order in which they were collected.
    std::ranges::stable_sort(rows, std::greater(),
                             [measure = measure](const Data& row) { return row[measure].number(); });

    // `page_num` is the length of a page, not its number. The lower bound of 1 also keeps the
    // divisions below from dividing by zero.
    const std::int64_t length = std::clamp<std::int64_t>(fields["page_num"].whole(20), 1, 100);
    const std::int64_t page = std::max<std::int64_t>(1, fields["page"].whole(1));
    const auto count = static_cast<std::int64_t>(rows.size());
    const char* key = of == Of::Guilds ? "gid" : "uid";
    const std::string own =
        of == Of::Guilds ? Guilds(caller).own()["gid"].text() : caller.account->state["uid"].text();
    // Rounded up: 41 rows at 20 a page make (41 + 19) / 20 = 3 pages, and no rows make 0.
    Data answer = Data::map({{"page", page}, {"page_max", (count + length - 1) / length}});
    Data list = Data::list();
    // Goes through all rows and not just the page, because the player's own place may be on
    // another one.
    for (std::int64_t place = 1; place <= count; ++place) {
        Data& row = rows[static_cast<std::size_t>(place - 1)];
        row.set("rank", place);
        // A player without a guild has an empty `own`, which must not match any row.
        if (!own.empty() && row[key].text() == own) answer.set("my_rank", place);
        // With 20 a page, place 20 gives 19 / 20 + 1 = 1 and place 21 gives 2. A page past the end
        // gets an empty list.
        if ((place - 1) / length + 1 == page) list.append(row);
    }
    answer.set("rank_list", list);
    return answer;
}

const Action view("Rank_View",
                  [](Caller& caller, const Data& fields) { return pageOf(caller, fields, rankings); });
const Action olderView("RankingAction.rankView", [](Caller& caller, const Data& fields) {
    return pageOf(caller, fields, olderRankings);
});

}  // namespace

}  // namespace localserver
