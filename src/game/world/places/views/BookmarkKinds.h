/*
 * Gives the bookmark views a name key and button pictures for each kind of mark.
 */
#pragma once

#include "game/world/WorldEnums.h"

#include <array>
#include <string>

/// In the order of `BookmarkType`.
struct BookmarkKind {
    const char* name;
    const char* icon;
    // "mark_friend" with the state "normal" gives "btn_mark_friend_normal.png".
    std::string picture(const char* state) const { return std::string("btn_") + icon + '_' + state + ".png"; }
};
inline constexpr std::array<BookmarkKind, 3> bookmarkKinds{
    {{"place_favourite", "mark_favourite"}, {"place_friend", "mark_friend"}, {"place_enemy", "mark_enemy"}}};
