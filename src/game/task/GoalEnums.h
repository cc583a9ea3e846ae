#pragma once

/// What a player can do about a goal, as the end of its row shows it.
enum class GoalOffer {
    None,
    Going,    ///< a button leads to where it is met
    Waiting,  ///< the button for the reward can't be pressed yet
    Claimable,
    Taken,
    Ended,   ///< the time is over
    AllGone  ///< others have been faster
};
