#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"

#include <memory>
#include <vector>

class SummonCardItem;
class SummonDraw;

/// Plays a draw: lightning over the tavern, then the cards fly in and turn one after another, and every hero
/// among them is revealed before the next card turns.
class SummonSequence : public Node {
public:
    void play(std::shared_ptr<SummonDraw> draw, bool isTop);
    /// Takes the cards away.
    void clear();
    void stopLightning();

    Signal<> heroSeen;  ///< the player has closed a hero's reveal
    Signal<> ended;

private:
    void flash();
    void addSummonResult();
    void moveNextOne(std::size_t card);
    void touchNextOne(std::size_t card);
    void onTurned(std::size_t card);
    void reveal(std::size_t card);

    std::shared_ptr<SummonDraw> draw_;
    std::vector<SummonCardItem*> cards_;
    bool isTop_ = false;
};
