#pragma once

#include "core/Services.h"
#include "game/stage/BattleSoundSettings.h"

#include <optional>
#include <string>
#include <vector>

/// The kind of a sound request, which decides its switch, folder, duration, volume and queue.
enum class BattleSound { move, atk, hero_atk, multi_atk, dead, block, atked, ultimate, ultimate2 };

/// Who makes a sound, for the switches by soldier type and by skill type.
struct BattleSoundSource {
    std::optional<int> soldierType;  ///< 1 footman to 5 pikeman
    std::optional<int> type;         ///< of a hero's skill: 1, 2, or 3 for the ultimate
};

/// Turns the flood of a battle's sound requests into a bounded stream: a file that still sounds is not
/// started again, only so many sounds start in one window, and soldiers are quieter under a hero's skill.
///
///     gBattleMusicMgr->init({"MH1", "MCH2"});  // before the first frame
///     gBattleMusicMgr->playEffectLimited(BattleSound::atk, "soldier_3_atk.mp3", {.soldierType = 3});
///     gBattleMusicMgr->update(0.033);          // after each frame
///
/// Its time moves only by `update`. A sound that has started plays to its end.
class BattleMusicMgr {
public:
    /// Prepares a battle, and reads the sounds of the soldiers and of these hero models ahead of it.
    void init(const std::vector<std::string>& heroModels);
    void update(double dt);

    /// Asks for a sound by its bare file name. A missing file is silence. Returns true only when the switch
    /// of the kind is off.
    bool playEffectLimited(BattleSound kind, const std::string& file, BattleSoundSource source = {});
    /// The number of teams that attack, of both camps. Marching is heard only while they are few.
    void setAttackingNum(int teams) { attackingNum_ = teams; }

    BattleSoundSettings settings;
    // --- The limit, which `init` sets back
    int maxEffectInSecond = usualCap;  ///< new sounds in one window
    int cycleLoop = usualWindow;       ///< the window, in milliseconds

private:
    static constexpr int usualCap = 20, usualWindow = 200;

    struct Entry {
        std::string path;
        std::optional<int> volume;  ///< percent
        double delay = 0;           ///< seconds until it may start
        double leftTime = 0;        ///< seconds for which it keeps its file from starting again
        bool started = false;
    };
    using Queue = std::vector<Entry>;

    bool isMuted(BattleSound kind, BattleSoundSource source) const;
    const std::string* findPath(const std::string& file, const char* folder);
    void enqueue(Queue& queue, const std::string& path, double milliseconds, std::optional<int> volume);
    template <class Start>
    static void advance(Queue& queue, double dt, Start start);

    Queue soldierQueue_, heroQueue_;
    int attackingNum_ = 0;
    int admitted_ = 0;       ///< new entries in this window
    double windowTime_ = 0;  ///< seconds since the window opened
    double elapsed_ = 0;
    double ultimateTime_ = 0;  ///< the value of `elapsed_` at which the last hero sound ends
};

inline constexpr Service<BattleMusicMgr> gBattleMusicMgr;
