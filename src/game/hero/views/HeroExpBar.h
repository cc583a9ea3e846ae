#pragma once

#include "engine/nodes/Node.h"
#include "game/hero/HeroAttributes.h"

class Layout;

/// The experience of the hero on show, with the button that adds some.
class HeroExpBar : public Node {
public:
    HeroExpBar();

    /// When the same hero has gained a level, the bar first fills up for the old one.
    void show(const HeroRecord& hero);

private:
    void fill(hero::LevelProgress progress);

    Layout& page_;
    std::string id_;
    HeroLevel level_;
    std::int64_t span_ = 0;  ///< of the level that the bar shows
};
