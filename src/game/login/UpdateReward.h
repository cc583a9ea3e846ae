#pragma once

/// Claims what the player gets for an update that he has installed, if there is anything. What fails is tried
/// again the next time.
void getUpdateReward();
