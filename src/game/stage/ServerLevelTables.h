#pragma once

// A lord whose level lies far from that of the server gains more experience.

namespace server_lv_rule {

/// The lord level from which the bonus is shown.
int getUnlockLv();

}  // namespace server_lv_rule

namespace server_lv_bonus {

/// The share by which a lord's experience grows, 0.25 for 25 percent. `gap` is the distance between his
/// level and the server's; one that no row covers gives 0.
double getLordLvBonusDataByLv(int gap);

}  // namespace server_lv_bonus
