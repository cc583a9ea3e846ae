#pragma once

#include "game/campaign/DungeonRecords.h"
#include "game/campaign/StageTables.h"

#include <optional>
#include <string_view>
#include <vector>

enum class STAR_RWD_STATE { NON = 0, GOT = 1 };
enum class BOSS_RWD_STATE { NON = 0, CAN_GET = 1, GOT = 2 };

/// Whether a chapter is open to the player, and why not. All is false for a closed one.
struct ChapterUnlock {
    bool reachd = false;  ///< the player may enter
    bool is_open = false;
    bool lv_reachd = false, bar_reachd = false;  ///< he has the level; he has cleared the stages
    int need_lord_lv = 0;
    std::optional<DUNGEON_TYPE> min_d_type;  ///< the lowest difficulty among the stages that he lacks
};

/// The attempts or the resets of a stage today.
struct DayCount {
    int cur = 0, total = 0;
    /// Negative when more were used than are allowed now.
    int retain() const { return total - cur; }
};

struct StarBox {
    int star = 0;  ///< the stars that it needs
    Amounts<double> item;
    bool isGot = false, canReceive = false;
};
struct ChapterBoxes {
    std::vector<StarBox> reward;  ///< by ascending `star`
    int cur_star = 0, max_star = 0;
};

/// The rules of the campaign: what follows from the tables, the player's record and his level. It holds the
/// record by reference, so ask and let it go:
///
///     gDungeonMgr->progress().getStageStar("BR1_4")
///
/// A stage or chapter that no table knows is locked and has no stars and no boxes.
struct DungeonProgress {
    const DungeonRecord& record;
    int lordLv = 0;
    int vipResets = 0;         ///< the VIP effect "add_purchase_num"
    int vipEliteResets = 0;    ///< "add_elite_purchase_num"
    double diamondFactor = 1;  ///< for star boxes

    static constexpr int PERFECT_CLEAR_STAR = 3;  ///< what a sweep needs

    // --- Stages
    /// The stages before it are in the record. Its chapter and the lord's level play no part.
    bool bolStageUnlock(std::string_view stage) const;
    /// 0 while it is locked.
    int getStageStar(std::string_view stage) const;
    bool boolClearStage(std::string_view stage) const { return getStageStar(stage) > 0; }
    DayCount getBattleCountByTypeAndSId(std::string_view stage) const;
    DayCount getResetCountByTypeAndSId(std::string_view stage) const;
    /// Diamonds for the stage's next reset.
    int getResetPrice(std::string_view stage) const;

    // --- Chapters
    ChapterUnlock chapterUnlock(std::string_view chapter) const;
    /// The lowest stars of its stages, which is 0 while one of them is not cleared.
    int chapterGrade(std::string_view chapter) const;
    /// The sum of its stages' stars.
    int chapterStars(std::string_view chapter) const;
    /// The furthest chapter with a cleared stage, or the next one if that is done and the next is unlocked.
    const ChapterRow& getCurFightChapterId(DUNGEON_TYPE type) const;
    /// The stage after the furthest cleared one, or the last of a finished chapter; null if it is locked.
    /// Without a chapter, in the one to fight now.
    const StageRow* getCurFightStage(DUNGEON_TYPE type, std::string_view chapter = {}) const;

    // --- Star boxes
    ChapterBoxes getRewardBoxCashData(std::string_view chapter) const;
    bool isCurReceiveStarRewardGot(std::string_view chapter, int star) const;
    /// Whether any of them can be claimed.
    bool bolCanReceiveStarReward(std::string_view chapter) const;
    /// The stars of the first box that is not claimed yet; nothing when all are.
    std::optional<int> getRewardReceiveStateByCId(std::string_view chapter) const;

    // --- Boss boxes
    BOSS_RWD_STATE bossBoxState(std::string_view stage) const;
    bool bolCanReceiveBossReward(std::string_view stage) const {
        return bossBoxState(stage) == BOSS_RWD_STATE::CAN_GET;
    }
    /// The stages whose box can be claimed, by ascending section.
    std::vector<const StageRow*> bolCanRecvBossRwdByCId(std::string_view chapter) const;
};

/// The battles of the larger sweep: 10 on normal stages, 3 on the others.
constexpr int largeSweepOf(DUNGEON_TYPE type) { return type == DUNGEON_TYPE::NOR ? 10 : 3; }
