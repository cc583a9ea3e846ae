#pragma once

#include "base/Signal.h"

#include <map>
#include <string>

/// The switches and volumes of the battle's sounds. They last until the app ends and are never stored.
struct BattleSoundSettings {
    bool canPlayBattleBgMusic = true;

    // --- By kind
    bool canPlayMoveEffect = true;
    bool canPlayAtkEffect = true;
    bool canPlayAtkedEffect = true;
    bool canPlayBlockEffect = true;
    bool canPlayDieEffect = true;
    bool canPlayHeroAtkEffect = true;

    // --- By soldier type
    bool canPlayInfantrymanEffect = true;
    bool canPlayBowmanEffect = true;
    bool canPlayCavalrymanEffect = true;
    bool canPlayMagicmanEffect = true;
    bool canPlayPikemanEffect = true;

    // --- By skill type
    bool canPlaySkill1Effect = true;
    bool canPlaySkill2Effect = true;
    bool canPlayUltimateEffect = true;

    // --- Volumes, 0 to 100. Those of heroes and soldiers are percents of the player's effect volume.
    int heroVolume = 100;
    int soldierVolume = 100;
    int bgMusicVolume = 100;

    // --- By bare file name
    /// Milliseconds after its start in which a file does not start again. A file that is asked for gets the
    /// default of its kind.
    std::map<std::string, double> musicDuration = {{"soldier_1_move.mp3", 580},
                                                   {"soldier_2_move.mp3", 580},
                                                   {"soldier_3_move.mp3", 580},
                                                   {"soldier_4_move.mp3", 580},
                                                   {"soldier_5_move.mp3", 560}};
    Signal<const std::string&> fileAdded;         ///< emitted when a request adds a file to `musicDuration`
    std::map<std::string, bool> playList;         ///< false mutes the file
    std::map<std::string, std::string> fullPath;  ///< of the files that have been found

    bool mayPlay(const std::string& file) const {
        const auto listed = playList.find(file);
        return listed == playList.end() || listed->second;
    }
};
