#pragma once

#include <string>

// What the bag's items do for the lord. He sends the request and takes the items out of the bag.

struct UseLordExpItems {
    std::string item_id;
    int item_num = 1;
};
struct DrinkPotions {
    std::string item_id;
    int item_num = 1;
};

struct StaminaOfLord {
    struct Answer {
        int power = 0;
        int day_power = 0;  ///< what items have given today
    };
};

/// Each potion of an item that is bought on a day makes the next one dearer.
struct PotionsBoughtToday {
    std::string item_id;
    using Answer = int;
};
/// Potions were bought into the bag. They count among the day's purchases like those that he drinks at once.
struct PotionsBought {
    std::string item_id;
    int count = 0;
};
