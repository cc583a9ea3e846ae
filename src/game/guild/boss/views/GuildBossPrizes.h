#pragma once

class Layout;

/// Fills the boxes "fightPrizes" and "killPrizes" of a page with what the boss of this floor brings.
void showGuildBossPrizes(const Layout& page, int level);
/// What a place by damage brings there; 4 stands for the places 4 to 10.
void openGuildBossRankReward(int level, int rank);
