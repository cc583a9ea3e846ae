#pragma once

#include "engine/Colors.h"

#include <string>
#include <vector>

/// Something that the panel gives: an item, a currency or a kind of soldier.
struct GmGift {
    std::string id;
    std::string name;  ///< a text key
    Color color;
};
struct GmGroup {
    const char* title;
    std::vector<GmGift> gifts;
};

enum class GmPage { Hero = 1, Lord, Item, Soldier };
std::vector<GmGroup> giftsOn(GmPage page);

/// Gives what the id names, soldiers or anything else, and tells when it is there. What is typed as the count
/// goes to the server as a number, which is 0 for other texts.
void giveTyped(const std::string& id, const std::string& count);
