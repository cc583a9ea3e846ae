// Achievements. The levels that a player has reached lie by id under "more"/"achievements" of his account,
// and never fall.

#include "base/Text.h"
#include "localserver/Chores.h"
#include "localserver/arena/Ladder.h"
#include "localserver/mail/MailBox.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/task/Deeds.h"
#include "localserver/task/Measures.h"

#include <map>
#include <vector>

namespace localserver {

namespace {

constexpr int achievementMail = 3;  ///< a sub-kind of system mails
constexpr std::string_view arenaRank = "arena_score";

/// All resources that have gone into research.
std::int64_t researchPoints(Caller& caller) {
    const Data rows = caller.world.tables.row("brannock_technology", "sourceData");
    std::int64_t spent = 0;
    for (const auto& [id, reached] : caller.account->state["techView"]["tech"].entries())
        for (std::int64_t level = 1; level <= reached.whole(); ++level)
            for (const Data& amount : rows[id][text::of(level)]["need_res"].values()) spent += amount.whole();
    return spent;
}

/// The better place of the arenas in which he has fought; 0 before his first battle. A mere look at an arena
/// brings a place, too.
std::int64_t bestArenaRank(Caller& caller) {
    std::int64_t best = 0;
    for (const ArenaKind* kind : {&ownArena, &crossArena}) {
        const Data part = more(caller, kind->name);
        if (part["fought"].whole() != 1) continue;
        const std::int64_t rank =
            part["rank"].whole(part["place"].whole());  // before a visit the one he'll get
        if (best == 0 || rank < best) best = rank;
    }
    return best;
}

/// By the `target` of an achievement. Any other target is a building, such as "B1", or a deed.
const std::map<std::string_view, std::int64_t (*)(Caller&)> measures = {
    {arenaRank, bestArenaRank},
    {"technology", researchPoints},
    {"hero_lv", [](Caller& caller) { return Levels(caller, Measure::HeroLevel).highest(); }},
    {"lord_lv", [](Caller& caller) { return Levels(caller, Measure::LordLevel).highest(); }},
    {"barrier_star", [](Caller& caller) { return Levels(caller, Measure::StageStars).sum(); }},
    {"mount_grade", [](Caller& caller) { return more(caller, "mounts")["grade"].whole(); }},
};

/// The present value of what an achievement with these levels measures.
std::int64_t standingIn(Caller& caller, const Data& levels) {
    const std::string target = levels.values().front()["params"]["target"].text();
    if (const auto measure = measures.find(target); measure != measures.end()) return measure->second(caller);
    return target.starts_with('B') ? Levels(caller, Measure::Building, target).highest()
                                   : deedsEver(caller, target);
}

/// A rank is better the lower it is, and 0 is no rank.
bool meets(std::int64_t standing, const Data& goal) {
    const std::int64_t need = goal["num"].whole();
    return goal["target"].text() == arenaRank ? standing >= 1 && standing <= need : standing >= need;
}

void mailReward(Caller& caller, const std::string& id, std::size_t level, const Data& reward) {
    sendSystemMail(caller, {.from = "word_achievement",
                            .title = "achievement_mail_title",
                            .text = "achievement_mail_text",
                            .names = {text::of("achievement_name_", id, "_", level)},
                            .reward = reward,
                            .kind = achievementMail});
}

void grantTitles(Caller& caller, const std::string& id, std::size_t level, bool isSilent) {
    Data owned = mapAt(caller.account->state["more"], "titles");
    for (const auto& [title, row] : caller.world.tables.rows("lord_title").entries()) {
        if (row["params"][id].whole() != static_cast<std::int64_t>(level) || owned.has(title)) continue;
        owned.set(title, Data::map({{"permanent", 1}}));
        if (isSilent) continue;
        caller.push("TITLE_TIMELINESS", Data::map({{"info", Data::map({{"title", title}})},
                                                   {"time", static_cast<std::int64_t>(caller.now)}}));
    }
}

/// What the first look at an achievement finds has come with the start data: it brings its titles, but
/// neither mail nor push.
void judge(Caller& caller) {
    if (!caller.account->state.has("lord")) return;
    Data reached = mapAt(caller.account->state["more"], "achievements");
    for (const auto& [id, list] : caller.world.tables.rows("lord_achievement").entries()) {
        const std::vector<Data> levels = list.values();
        const bool isFirstLook = !reached.has(id);
        const std::int64_t standing = standingIn(caller, list);
        auto level = static_cast<std::size_t>(reached[id].whole());
        while (level < levels.size() && meets(standing, levels[level]["params"])) {
            const Data reward = levels[level++]["reward"];
            if (!isFirstLook) mailReward(caller, id, level, reward);
            grantTitles(caller, id, level, isFirstLook);
        }
        reached.set(id, static_cast<std::int64_t>(level));
    }
}

const Sequel afterActions([](Caller& caller, Answer&) { judge(caller); });
const Chore asWorksEnd(judge);

const Action view("LordAction.lordAchievementView", [](Caller& caller, const Data&) -> Answer {
    judge(caller);
    Data records = Data::map();
    for (const auto& [id, levels] : caller.world.tables.rows("lord_achievement").entries())
        records.set(
            id, Data::map({{"lv", more(caller, "achievements")[id]}, {"cur", standingIn(caller, levels)}}));
    return records;
});

}  // namespace

}  // namespace localserver
