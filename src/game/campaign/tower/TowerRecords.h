#pragma once

#include "base/ByNumber.h"
#include "base/Data.h"
#include "core/tables/Cost.h"
#include "core/tables/GiftState.h"

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

/// A player as the tower's lists show him.
struct TowerClimber {
    std::string uid_w;
    std::string name;  ///< finished text
    std::string img, head;
    int lv = 0;
    std::int64_t sword = 0;
    int dnf_lv = 0;  ///< his highest floor
    std::string dnf_type;
};

struct TowerDifficulty {
    bool open = false;
    bool attack = false;  ///< it has been challenged, so that entering it is a reset
    int lv = 0;           ///< the highest floor cleared
    int star = 0;
    GiftState reward = GiftState::NotReached;  ///< of its completion
};

/// All difficulties, as the entry screen shows them.
struct TowerEntry {
    std::vector<TowerDifficulty> dnf_list;  ///< from "DG1" on
    int refresh_num = 0;                    ///< resets left today

    static TowerEntry read(const Data& info);

    /// The number of the highest open difficulty; 0 without one.
    int highestOpen() const;
    /// The open difficulties and some locked ones after them.
    int cardCount() const;
    int stars() const;
};

struct TowerFloor {
    std::optional<int> dc_lv;  ///< the grade at which it was cleared
    std::vector<TowerClimber> group;
    bool video = false;
};

/// The player's climb through one difficulty.
struct TowerRun {
    static constexpr std::size_t mostFloorsShown = 4;

    std::string type;
    int lv = 0;      ///< the last floor cleared in this run
    int max_lv = 0;  ///< the highest ever cleared, up to which a sweep leads
    std::map<int, TowerFloor> dnf_info;
    int buy_num = 0, rev_num = 0;  ///< attempts bought and used today
    int challenge_times = 0, star_num = 0;
    int daily_reward = 0, target_reward = 0;

    static TowerRun read(const Data& info);

    int nextFloor() const { return lv + 1; }
    int attemptsLeft() const;
    bool canBuyAttempt() const;
    /// Diamonds for the next attempt.
    int need_diamond() const;
    /// The grade at which the last floor was cleared.
    std::optional<int> lastGrade() const;
    /// The floors of `dnf_info`, the lowest first. Of too many, those from the current one on.
    std::vector<int> shownFloors() const;
};

/// A floor's reward in a sweep, or the box that follows it.
struct SweepEntry {
    bool isBox = false;
    int floor = 0;
    Amounts<double> item;
};

/// What a sweep has brought, in the order in which it is shown.
struct TowerSweep {
    int floors = 0;
    std::vector<SweepEntry> entries;

    static TowerSweep read(const Data& info, const TowerRun& before);
};

struct TowerRanking {
    std::map<int, TowerClimber> rank_list;
    int page = 1, max_page = 1;
    int my_rank = 0;  ///< 0 while the player is not ranked

    static TowerRanking read(const Data& info);
};

struct TowerVideo {
    std::string v_type;
    TowerClimber player;

    /// The best clear first.
    static std::vector<TowerVideo> readAll(const Data& info);
};
