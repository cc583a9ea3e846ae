#pragma once

#include <string>

/// Turns the statistics of a new player's first steps on or off.
struct SetNeedStatistics {
    bool isNeeded = false;
};

// --- Steps of the intro story
/// The story asks the server for its battle.
struct EnterLoginStoryBattle {};
struct ClickSelectLordBtn {};

// --- Spoken lines, by the keys of their texts
/// A plot dialog has opened.
struct EnterNPCDialogEvent {
    std::string key;
};
/// A plot dialog has closed.
struct ClickNPCDialogEvent {
    std::string key;
};
/// A battle dialog has closed.
struct ClickBattleDialog {
    std::string key;
};

// --- The buttons that send a march to gather: that of the tile, the quick choice of troops, and "March"
struct ClickCollectBtn {};
struct ClickQuickSelect {};
struct ClickMarch {};
