#pragma once

#include "base/Words.h"
#include "game/activity/hub/views/HubCard.h"
#include "game/redtips/RedTips.h"

#include <array>
#include <string_view>
#include <vector>

/// One way to a stronger lord.
struct StrengthenWay {
    const char* config;  ///< the function
    const char* img;
    const char* name;                  ///< a text key; null: that of the function
    std::array<const char*, 3> rules;  ///< text keys, one to a line
    RedTip EnhanceTips::*tip;
    /// Leads there and closes the hub, or tells why not.
    void (*go)(const std::function<void()>& close);
};

/// Those of this edition, by their weights.
std::vector<const StrengthenWay*> strengthenWays();
bool checkActivityOpen(std::string_view function);

class StrengthenCard : public HubCard {
public:
    StrengthenCard(const StrengthenWay& way, const std::function<void()>& close);

    Signal<Node&, const Finished&> asked;  ///< for the rules, by this button
};
