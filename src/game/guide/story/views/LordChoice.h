#pragma once

#include "engine/nodes/Node.h"

#include <array>
#include <functional>

class Layout;
class Sprite;

/// Three cards from which a new player picks his lord. It covers its scene until the city replaces that.
class LordChoice : public Node {
public:
    LordChoice();

protected:
    void onNodeEvent(NodeEvent event) override;

private:
    struct Card {
        int slot = 0;  ///< -1 is the left one
        int lordType = 0;
        Sprite* frame = nullptr;
        Node* glow = nullptr;
    };

    void dropIn(Card& card);
    void addButton();
    void select(int slot);
    void confirm();
    void enterCityWhenReady();
    Card& cardAt(int slot) { return heroImgs_[slot + 1]; }

    Layout& page_;
    Node& centre_;
    Weak<Node> button_;  ///< stands on the scene, over the guide mask
    std::array<Card, 3> heroImgs_{{{-1, 2}, {0, 1}, {1, 3}}};
    int index_ = 0;
    bool hasZoomed_ = false;
    std::function<void()> enterCity_;
};
