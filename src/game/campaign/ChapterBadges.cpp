/*
 * Works out which chapters of the campaign have rewards waiting and passes that on to the badges.
 * The two checks go through all chapters, update the star or boss badge of each and return a
 * total. getMapTileRdOptions instead lists, for one chapter, the badges that its map tile may
 * carry.
 */
#include "game/campaign/ChapterBadges.h"

#include "base/Text.h"
#include "game/campaign/DungeonProgress.h"
#include "game/redtips/RedTipChecks.h"
#include "game/redtips/RedTips.h"

namespace {

/// The hero chapters have no tab, and so no badge.
const RedTipKeys keys{"chapters", [](RedTips& tips) {
                          CampaignTips& campaign = tips.campaign;
                          for (const ChapterRow* chapter : barrier_chapter::getData()) {
                              if (chapter->type == DUNGEON_TYPE::NOR)
                                  campaign.chapters.try_emplace(chapter->id, campaign.ordinary);
                              if (chapter->type == DUNGEON_TYPE::ELITE)
                                  campaign.chapters.try_emplace(chapter->id, campaign.elite);
                          }
                      }};

}  // namespace

// Counts chapters, not boxes: a chapter with several star rewards waiting adds 1.
int checkAllStarReward(const DungeonProgress& progress) {
    int count = 0;
    for (const ChapterRow* chapter : barrier_chapter::getData()) {
        const bool waits =
            progress.chapterUnlock(chapter->id).reachd && progress.bolCanReceiveStarReward(chapter->id);
        // Called for every chapter, also with false, so that a badge goes out once its reward is
        // claimed.
        updateStarData(chapter->id, waits);
        count += waits;
    }
    return count;
}

// Counts the single boss rewards, unlike the star check: chapters with 2, 0 and 3 waiting give 5.
// A locked chapter counts as 0 and its badge is cleared.
int checkAllBossReward(const DungeonProgress& progress) {
    int count = 0;
    for (const ChapterRow* chapter : barrier_chapter::getData()) {
        const bool isUnlocked = progress.chapterUnlock(chapter->id).reachd;
        const auto waiting = isUnlocked ? progress.bolCanRecvBossRwdByCId(chapter->id).size() : 0;
        updateBossData(chapter->id, waiting > 0);
        count += static_cast<int>(waiting);
    }
    return count;
}

// Takes in every box that hasn't been claimed, including those not yet earned. The names are put
// together from the ids: chapter 3 with a box at 12 stars gives "dungeon_rwd_3_12".
std::vector<RedDotOption> getMapTileRdOptions(const DungeonProgress& progress, std::string_view chapter) {
    std::vector<RedDotOption> options;
    for (const StageRow* stage : barrier::getDataByChapterId(chapter))
        if (stage->isBoss() && progress.bossBoxState(stage->id) != BOSS_RWD_STATE::GOT)
            options.push_back({RED_DOT::REWARD_DUNGEON_BOSS, "dungeon_boss_rwd_" + stage->id});
    for (const StarBox& box : progress.getRewardBoxCashData(chapter).reward)
        if (!box.isGot)
            options.push_back({RED_DOT::REWARD_DUNGEON, text::of("dungeon_rwd_", chapter, "_", box.star)});
    return options;
}
