#pragma once

// The screen itself is opened by `Summon` of `HeroMessages.h`.

/// The dialog that lists what a kind of summon can give.
struct SummonCheckReward {
    int funct_id = 0;  ///< 1 is the normal summon and any other the top summon; 0 lists nothing
};

/// When a summon is free again, on the server's clock; 0 before the server has told.
struct FreeSummonTimes {
    struct Answer {
        double normal = 0, top = 0;
    };
};
