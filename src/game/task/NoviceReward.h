#pragma once

/// Queues the pop-up of the tutorial's reward and adds the reward to the player's own counts. No request is
/// sent: the server has booked it with the last task of the tutorial.
void grantNoviceReward();
/// Switches the client from the tutorial to normal play.
void leaveTutorial();
