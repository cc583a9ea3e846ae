#pragma once

#include "base/Scoped.h"
#include "base/Words.h"
#include "game/campaign/tower/TowerRecords.h"

// The arguments of the tower's screens. Other features enter by `TowerMessages.h`.

/// The cards of the difficulties.
struct DungeonEntry {
    TowerEntry record;
};
/// The floors of a run.
struct DungeonMain {
    std::optional<TowerRun> run;  ///< unset: the manager's; if it has none, the server is asked
};
/// The formation before the battle on a floor, for `openViewEx`.
struct DungeonFormationPre {
    std::string dgKey;  ///< the level, "DG1_5_3"
    std::optional<std::string> map_id;
    std::optional<int> dc_lv;
};
/// The sweep of the present run.
struct DungeonRaids {
    Scoped<> onMopOver;  ///< all has been shown, and the dialog is about to close
};
struct DungeonRank {
    TowerRanking firstPage;
};
/// The videos of one floor, for `openViewEx`.
struct DnfVideo {
    std::string dnf_type;
    int dnf_lv = 0;
    Words titleName = "word_video";
};

/// The completion reward of a difficulty.
struct DungeonReward {
    std::string type;
    bool bolGet = false;  ///< it can be taken
    Scoped<> callback;    ///< takes it
};
/// Asks before an attempt is bought.
struct DungeonUseDiamond {
    static constexpr auto neverWarning = "dungeon_buy_times";  ///< its key of `PromptMarks`

    Words text1, text2;
    int diamond = 0;
    Scoped<> callback;  ///< buys it
};

// --- Dialogs to which no tap leads
struct DungeonDailyReward {
    Amounts<double> reward;
    GiftState fn = GiftState::NotReached;
    std::string lv;  ///< the progress, "DG" and a number
};
struct DungeonTargetReward {
    struct Target {
        Amounts<double> reward;
        GiftState fn = GiftState::NotReached;
    };
    std::string lv;
    std::map<std::string, Target> reward;  ///< by "DG" and the target's number
};
