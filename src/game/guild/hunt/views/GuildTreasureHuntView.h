#pragma once

#include "game/guild/hunt/TreasureHunt.h"

class Layout;

/// The wheel of the treasure hunt, with its price and the draws of the day.
class GuildTreasureHuntView : public Node {
public:
    GuildTreasureHuntView();

private:
    struct Place {
        Node *light, *frame;
    };
    void createWheel();
    void refresh();
    void startLotteryAction(const Lottery::Answer& draw);
    void spin(std::size_t move);
    void showWon();

    Layout& page_;
    std::vector<Place> places_;
    std::vector<float> waits_;
    Lottery::Answer draw_;
    bool isOnLottery_ = false;
};
