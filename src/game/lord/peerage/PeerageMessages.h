#pragma once

/// Where goods are sold to lords of rank. `Peerage` opens the screen that leads there.
struct PeerageShop {
    int lv = 1;  ///< the lord's rank in the peerage; the shop doesn't follow it
};

/// Tells of prestige that the lord has gained.
struct AddPeerageValue {
    int lv = 1;  ///< his rank
    double addExp = 0;
    bool isNewTitle = false;
};
