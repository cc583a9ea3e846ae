/*
 * Works out what the player may enter, fight, reset and claim from the tables and the record,
 * without changing the record. Unlocking goes by the mere presence of a stage id in
 * record.dungeon, while grades, sums and star boxes go by the number stored there. Chapter answers
 * walk the chapter's stages, and several take the first or last match, so they depend on the
 * tables listing stages, chapters and boxes in ascending order.
 */
#include "game/campaign/DungeonProgress.h"

#include "game/campaign/StageRuleTables.h"

#include <algorithm>

namespace {

template <class Value>
Value valueAt(const ByName<Value>& values, std::string_view key) {
    // Reads without inserting: a missing stage gives 0 stars, a missing day zero attempts and
    // resets.
    const auto found = values.find(key);
    return found == values.end() ? Value{} : found->second;
}

/// The highest section in the record; 0 when the chapter has none there.
int furthestSection(const DungeonRecord& record, std::string_view chapter) {
    int furthest = 0;
    // The last hit wins, so stages must come by ascending section; with only 1 and 3 in the record
    // this gives 3.
    for (const StageRow* stage : barrier::getDataByChapterId(chapter))
        if (record.dungeon.contains(stage->id)) furthest = stage->section;
    return furthest;
}

const DifficultyRow& rulesOf(std::string_view stage) {
    const StageRow* row = barrier::getDTypeAndCIdBySId(stage);
    return barrier_general::getConfigById(row ? row->type : DUNGEON_TYPE{});
}

}  // namespace

// --- Stages

bool DungeonProgress::bolStageUnlock(std::string_view stage) const {
    const StageRow* row = barrier::getDTypeAndCIdBySId(stage);
    // A stage that needs no other is unlocked at once, because all_of holds for an empty list.
    return row && std::ranges::all_of(row->getNeedBars(), [this](const std::string& needed) {
               return record.dungeon.contains(needed);
           });
}

int DungeonProgress::getStageStar(std::string_view stage) const {
    return bolStageUnlock(stage) ? valueAt(record.dungeon, stage) : 0;
}

DayCount DungeonProgress::getBattleCountByTypeAndSId(std::string_view stage) const {
    // Resets do not raise the total; they put num back to 0.
    return {.cur = valueAt(record.dayoff, stage).num, .total = rulesOf(stage).free_time};
}

DayCount DungeonProgress::getResetCountByTypeAndSId(std::string_view stage) const {
    const StageRow* row = barrier::getDTypeAndCIdBySId(stage);
    if (!row) return {};
    // Elite stages get both VIP effects: with purchase_num 1, vipResets 2 and vipEliteResets 1
    // they allow 4 resets, other stages 3.
    const int more = vipResets + (row->type == DUNGEON_TYPE::ELITE ? vipEliteResets : 0);
    return {.cur = valueAt(record.dayoff, stage).reset, .total = rulesOf(stage).purchase_num + more};
}

int DungeonProgress::getResetPrice(std::string_view stage) const {
    return barrier_general::calcPriceByTypeAndCurCount(barrier::getConfigById(stage).type,
                                                       getResetCountByTypeAndSId(stage).cur);
}

// --- Chapters

ChapterUnlock DungeonProgress::chapterUnlock(std::string_view chapter) const {
    const ChapterRow& row = barrier_chapter::getConfigById(chapter);
    if (row.open != 1) return {};
    ChapterUnlock unlock{
        .is_open = true, .lv_reachd = row.lord_lv <= lordLv, .bar_reachd = true, .need_lord_lv = row.lord_lv};
    for (const std::string& needed : row.getNeedBars()) {
        if (record.dungeon.contains(needed)) continue;
        unlock.bar_reachd = false;
        // The loop goes on after the first missing stage to find the lowest difficulty among them;
        // value_or makes the first one its own minimum.
        if (const StageRow* stage = barrier::getDTypeAndCIdBySId(needed))
            unlock.min_d_type = std::min(stage->type, unlock.min_d_type.value_or(stage->type));
    }
    unlock.reachd = unlock.lv_reachd && unlock.bar_reachd;
    return unlock;
}

int DungeonProgress::chapterGrade(std::string_view chapter) const {
    std::optional<int> lowest;
    for (const StageRow* stage : barrier::getDataByChapterId(chapter)) {
        const int stars = valueAt(record.dungeon, stage->id);
        // A stage outside the record counts as 0, so 3, 2 and 3 stars give 2, and one uncleared
        // stage gives 0.
        lowest = std::min(stars, lowest.value_or(stars));
    }
    return lowest.value_or(0);
}

int DungeonProgress::chapterStars(std::string_view chapter) const {
    int sum = 0;
    for (const StageRow* stage : barrier::getDataByChapterId(chapter))
        sum += valueAt(record.dungeon, stage->id);
    return sum;
}

const ChapterRow& DungeonProgress::getCurFightChapterId(DUNGEON_TYPE type) const {
    const auto chapters = barrier_chapter::getDungeonDataByType(type);
    if (chapters.empty()) return barrier_chapter::getConfigById({});
    const ChapterRow* furthest = chapters.front();
    for (const ChapterRow* chapter : chapters)
        if (furthestSection(record, chapter->id) > 0) furthest = chapter;

    const auto next = std::ranges::find(chapters, furthest->index + 1, &ChapterRow::index);
    // A grade above 0 means that every stage has a star. If the next chapter still lacks a level
    // or a stage, the answer stays on the finished one.
    const bool movesOn =
        chapterGrade(furthest->id) > 0 && next != chapters.end() && chapterUnlock((*next)->id).reachd;
    return movesOn ? **next : *furthest;
}

const StageRow* DungeonProgress::getCurFightStage(DUNGEON_TYPE type, std::string_view chapter) const {
    if (chapter.empty()) chapter = getCurFightChapterId(type).id;
    const auto stages = barrier::getDataByChapterId(chapter);
    // Relies on sections counting from 1 without gaps: of 10 stages, 3 done gives section 4, and
    // 10 done stays at 10.
    const int section = std::min(furthestSection(record, chapter) + 1, static_cast<int>(stages.size()));
    const auto found = std::ranges::find(stages, section, &StageRow::section);
    return found != stages.end() && (*found)->type == type && bolStageUnlock((*found)->id) ? *found : nullptr;
}

// --- Boxes

ChapterBoxes DungeonProgress::getRewardBoxCashData(std::string_view chapter) const {
    ChapterBoxes boxes{.cur_star = chapterStars(chapter),
                       .max_star = barrier_chapter::getConfigById(chapter).max_star};
    for (auto& [star, item] : barrier_chapter::getRewardsById(chapter, diamondFactor)) {
        const bool isGot = isCurReceiveStarRewardGot(chapter, star);
        // With 12 stars, an unclaimed box for 12 can be received, one for 18 cannot, and a claimed
        // one for 6 is only marked as got.
        boxes.reward.push_back({star, std::move(item), isGot, !isGot && star <= boxes.cur_star});
    }
    return boxes;
}

bool DungeonProgress::isCurReceiveStarRewardGot(std::string_view chapter, int star) const {
    const auto claimed = record.box.find(chapter);
    return claimed != record.box.end() && claimed->second.contains(star);
}

bool DungeonProgress::bolCanReceiveStarReward(std::string_view chapter) const {
    const auto first = getRewardReceiveStateByCId(chapter);
    // The first unclaimed box is enough while boxes ascend: if it is out of reach, so are the
    // later ones.
    return first && *first <= chapterStars(chapter);
}

std::optional<int> DungeonProgress::getRewardReceiveStateByCId(std::string_view chapter) const {
    for (const auto& [star, item] : barrier_chapter::getConfigById(chapter).reward)
        if (!isCurReceiveStarRewardGot(chapter, star)) return star;
    return {};
}

BOSS_RWD_STATE DungeonProgress::bossBoxState(std::string_view stage) const {
    // Tested first, since the stage of a claimed box is in record.dungeon too and would otherwise
    // read as CAN_GET.
    if (record.boss_reward.contains(stage)) return BOSS_RWD_STATE::GOT;
    return record.dungeon.contains(stage) ? BOSS_RWD_STATE::CAN_GET : BOSS_RWD_STATE::NON;
}

std::vector<const StageRow*> DungeonProgress::bolCanRecvBossRwdByCId(std::string_view chapter) const {
    std::vector<const StageRow*> stages;
    for (const StageRow* stage : barrier::getDataByChapterId(chapter))
        if (stage->isBoss() && bolCanReceiveBossReward(stage->id)) stages.push_back(stage);
    return stages;
}
