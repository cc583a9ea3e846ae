/*
 * Treats star boxes and boss boxes alike for the screens: a stage id in the ChapterBox picks the
 * branch, the state comes from a fresh DungeonProgress, and claims go through gDungeonMgr, which
 * books them.
 */
#include "game/campaign/ChapterBoxes.h"

#include "core/messages/SoundMessages.h"
#include "game/campaign/DungeonMgr.h"
#include "game/campaign/StageRuleTables.h"
#include "ui/screens/NotificationCenter.h"

ChapterBoxState stateOf(const ChapterBox& box) {
    const DungeonProgress progress = gDungeonMgr->progress();
    if (box.isBossBox()) {
        const BOSS_RWD_STATE state = progress.bossBoxState(box.stage_id);
        return {barrier_reward::getBossRewardById(box.stage_id), state == BOSS_RWD_STATE::GOT,
                state == BOSS_RWD_STATE::CAN_GET};
    }
    for (const StarBox& starBox : progress.getRewardBoxCashData(box.chapter_id).reward)
        if (starBox.star == box.receive_star) return {starBox.item, starBox.isGot, starBox.canReceive};
    return {};
}

void claimBox(const ChapterBox& box, Scoped<bool> answered) {
    if (box.isBossBox())
        gDungeonMgr->getBossReward(box.stage_id, std::move(answered));
    else
        gDungeonMgr->getDungeonReward(box.chapter_id, box.receive_star, std::move(answered));
    _GSN(PLAY_LVUP_MUSIC{});
}

std::optional<ChapterBox> boxToPresent(const std::string& chapter) {
    constexpr int firstBossSection = 4;
    const DungeonProgress progress = gDungeonMgr->progress();
    const auto bosses = progress.bolCanRecvBossRwdByCId(chapter);
    // The list holds only claimable boxes by ascending section, so its front is section 4 only
    // while that box waits; if it is claimed and one in section 8 waits, the star box is tried
    // instead.
    if (!bosses.empty() && bosses.front()->section == firstBossSection)
        return ChapterBox{.chapter_id = chapter, .stage_id = bosses.front()->id};
    const auto starBoxes = progress.getRewardBoxCashData(chapter).reward;
    // Later star boxes are not considered, even when one waits.
    if (!starBoxes.empty() && starBoxes.front().canReceive)
        return ChapterBox{.chapter_id = chapter, .receive_star = starBoxes.front().star};
    return {};
}
