/*
 * Fetches the lord's achievements from the server, joins each record with its table row and hands
 * the caller cards ready to show. A record passes through read, which drops ids that the table
 * lacks, and then through cardOf, which fills the card.
 */
#include "game/task/achievements/AchievementMgr.h"

#include "core/player/Modules.h"
#include "game/lord/title/AchievementTable.h"
#include "net/http/GrantedRequest.h"

#include <algorithm>

namespace {

const ModuleRow<AchievementMgr> row{21, "achievementMgr", "app.Mgr.AchievementMgr"};

/// Of an achievement that the table has.
AchievementCard cardOf(const std::string& id, const Data& record) {
    AchievementCard card{.id = id, .max = achievement::getMaxLvById(id), .curPro = record["cur"].whole()};
    // Keeps shownLevel() between 1 and max, since the row found with it is dereferenced untested.
    // With a max of 5, a level of 7 counts as 5.
    card.lv = static_cast<int>(std::clamp<std::int64_t>(record["lv"].whole(), 0, card.max));
    const AchievementRow& level = *achievement::getByIdAndLv(id, card.shownLevel());
    card.sort = level.sort;
    card.isRank = level.params.target == "arena_score";
    // A complete card keeps a need of 0 and an empty reward.
    if (card.isComplete()) return card;
    card.nextLvNeed = static_cast<std::int64_t>(level.params.num);
    card.reward = level.reward;
    return card;
}

struct LordAchievementView {
    static constexpr auto action = "LordAction.lordAchievementView";
    using Answer = std::vector<AchievementCard>;
    static Answer read(const Data& info) {
        Answer cards;
        for (const auto& [id, record] : info.entries())
            if (achievement::getMaxLvById(id) > 0) cards.push_back(cardOf(id, record));
        // Stable, so cards of equal sort keep the order of the answer.
        std::ranges::stable_sort(cards, {}, &AchievementCard::sort);
        return cards;
    }
};

}  // namespace

void AchievementMgr::getAchievementView(const Scope& owner, Loaded loaded) {
    requestGranted(owner, LordAchievementView{}, std::move(loaded));
}
