#pragma once

// The screen itself is opened by `Summon` of `HeroMessages.h`.

/// The dialog that lists what a kind of summon can give.
struct SummonCheckReward {
    int funct_id = 0;  ///< 1 is the normal summon and any other the top summon; 0 lists nothing
};
