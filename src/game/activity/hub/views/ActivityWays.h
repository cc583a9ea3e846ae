#pragma once

#include <string_view>

/// A timed event that has a card in the activity hub, and where that leads.
struct ActivityWay {
    std::string_view key;
    const char* title;
    const char* countDown;  ///< what ends with the time on the card
    void (*go)();
    void (*fight)() = nullptr;  ///< goes straight to a boss who can be fought
};

/// Null for an event without a card.
const ActivityWay* findActivityWay(std::string_view key);
