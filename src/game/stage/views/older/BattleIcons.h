#pragma once

// Icons of a battle that no screen shows.

#include "ui/icons/QVCommonIcon.h"

/// A hero's framed portrait with his level.
class BattleAvatar : public QVCommonIcon {
public:
    BattleAvatar(const std::string& heroId, int level)
        : QVCommonIcon({.icon = "avatar_" + heroId + ".png", .hero = {{.lv = level}}}) {}
};

/// A buff's framed picture with the number of its stacks.
class BuffIcon : public QVCommonIcon {
public:
    BuffIcon(const std::string& picture, int layers) : QVCommonIcon({.icon = picture}) { setLayers(layers); }
    void setLayers(int layers) { setIconNum(std::to_string(layers)); }
};
