#pragma once

#include "engine/Geometry.h"

#include <cstdint>
#include <string>
#include <vector>

// The dialogs around the lord's screen, which itself is `LordMain` of `LordMessages.h`.

/// Feeds the lord experience items. It draws itself from `gLordMgr->experience`.
struct LordUseExp {};

/// Celebrates the lord's new level. Opened by `gLordMgr->openLordLvUpView`.
struct LordLvUp {
    int oldLv = 0;
    std::int64_t oldSword = 0;
    std::string taskId;  ///< the main task whose reward brought the level; empty without one
};

/// Shows the functions that the player has just got and flies their icons to the main screen.
struct NewFunctions {
    struct Function {
        std::string id;   ///< of the function table: "MOUNT"
        std::string img;  ///< its icon
        Vec2 pos;         ///< where the icon lands, on the scene's UI layer
    };
    std::vector<Function> functions;
};

/// Offers to change the lord's name or his nickname.
struct SHOW_CHANGENAMEVIEW {};
struct REMOVE_CHANGENAMEVIEW {};

enum class NameKind { lordName, nickName };
/// The dialog in which the player types the new name.
struct LordNaming {
    NameKind kind = NameKind::lordName;
    std::string guideId;  ///< the tutorial's step; a name given there is free
};
