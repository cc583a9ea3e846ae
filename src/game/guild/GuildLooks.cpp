/*
 * Works out what the screens show of guilds: names, flags, grades, the order of members and
 * requests for help. The functions keep no state and look things up in the tables, texts and
 * pictures. Where a lookup can miss, they fall back on something that can be shown, such as a
 * default flag or the lowest grade.
 */
#include "game/guild/GuildLooks.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "game/guild/GuildTables.h"

#include <algorithm>

std::string withGuildTag(const std::string& guildShortName, const std::string& name) {
    return guildShortName.empty() ? name : text::of("[", guildShortName, "]", name);
}

std::string guildFlagPicture(const std::string& flag) {
    const std::string picture = text::of("flag_big_", flag, ".png");
    return engine().pictures().has(picture) ? picture : "flag_big_BAN1.png";
}

FlagOffer flagOffer(const std::string& chosen, const std::string& current,
                    const std::set<std::string>& bought) {
    if (chosen.empty()) return {"word_noChoice"};
    if (chosen == current) return {"word_using"};
    const auto flags = guildRules::getUnionFlagList();
    const auto flag = std::ranges::find(flags, chosen, &guildRules::Flag::id);
    // A flag that isn't in the list counts as free, which also keeps the next line from reading a
    // price through the end iterator. A listed flag at 500 costs 500 until it is in `bought`, then
    // 0.
    const bool isFree = flag == flags.end() || bought.contains(chosen);
    return {"word_modify", true, isFree ? 0 : flag->price};
}

const GuildGrade& guildGrade(G_M_Status status) {
    const auto* grade = std::ranges::find(guildGrades, status, &GuildGrade::status);
    return grade == guildGrades.end() ? guildGrades.back() : *grade;
}

std::vector<GuildMemberDataStruct> inOrder(const std::map<std::string, GuildMemberDataStruct>& members) {
    std::vector<GuildMemberDataStruct> list;
    for (const auto& [uid, member] : members) list.push_back(member);
    // Pairs compare by their first part, then by the second: a member online with power 100 stands
    // before one offline with 900. Equal members keep the map's order by uid.
    std::ranges::stable_sort(list, std::greater(), [](const GuildMemberDataStruct& member) {
        return std::pair(member.isOnline == 1, member.power);
    });
    return list;
}

/// The first kind of name is there for some of them only.
std::string nameOfResearch(const std::string& id) {
    const std::string key = "Research_name_" + id;
    const std::string name = gLanguage->trygetData(key);
    // `trygetData` hands back the key itself when there is no such text, and then the other prefix
    // is used.
    return name == key ? _T("technology_name_" + id).text : name;
}

Finished describe(const GuildHelpDataStruct& request) {
    const auto work = [](const std::string& name, int lv) {
        return Finished{text::of(_T("goddess_helpBuild"), " ", _T(name), " ", _T("Lv_tips"), lv)};
    };
    switch (request.type) {
        case G_H_Help::Building:
            return work("build_name_" + request.build_id, request.build_lv);
        case G_H_Help::Technology:
            return work("technology_name_" + request.tech_id, request.tech_lv);
        case G_H_Help::UpgradeSoldier:
            return work("soldier_type_" + request.soldier_id, request.soldier_lv);
    }
    // Kinds of help without a case above get the general phrase, with no name or level.
    return _T("goddess_helpBuild");
}
