#pragma once

#include "engine/nodes/Node.h"

#include <string>

class Layout;
class QVButton;

/// What the preview and the hero screen both show of a hero: his backdrop, his name, the button of his soul
/// stones and his stars.
class HeroStage : public Node {
public:
    HeroStage();

    void showHero(const std::string& id, int level);
    void showStars(int count);
    /// The plus sign invites the player to get more.
    void showStones(const std::string& count, bool hasPlus);

    /// The room for the bust, between the backdrop and the rest.
    Node& bustRoom() const;
    QVButton& soulButton() const;
    /// Places count from 1.
    Node& star(int place) const;

private:
    Layout& page_;
};
