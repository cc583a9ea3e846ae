#pragma once

#include "game/activity/hub/ActivityCard.h"
#include "game/activity/hub/views/ActivityWays.h"
#include "game/activity/hub/views/HubCard.h"

/// The card of a timed event: what state it is in and how long, and what it may bring.
class ActivityCardView : public HubCard {
public:
    /// `since` is when the server has sent the row. `close` closes the hub.
    ActivityCardView(const ActivityRow& row, double since, const ActivityWay& way,
                     std::function<void()> close);

    /// For the tutorial to point at.
    Node& goButton() const;

private:
    ActivityCard cardNow() const;
    void refresh();
    void showPhase(const ActivityCard& card);
    void startCountDowns();
    void showPoints();
    void showRewards(bool isOpen);

    const ActivityRow row_;
    const double since_;
    const ActivityWay& way_;
};
