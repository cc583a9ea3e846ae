#pragma once

#include "game/cityfunctions/factory/FactoryRecords.h"

#include <set>
#include <string>
#include <string_view>

/// Which friends are to get a gift, and which of them the player has searched for. At first all are chosen.
class GiftChoice {
public:
    /// The list may change while the choice lives.
    explicit GiftChoice(const FactoryFriends& friends) : friends_(friends) {}

    bool isChosen(const std::string& id) const { return all_ != exceptions_.contains(id); }
    std::set<std::string> chosen() const;
    void choose(const std::string& id, bool chosen);
    void chooseAll(bool chosen);

    /// Adds those who have exactly this name to the earlier finds.
    void search(std::string_view name);
    void showFinds(bool shown) { showsFinds_ = shown; }
    /// All friends, or those who were found.
    std::set<std::string> listed() const;

private:
    const FactoryFriends& friends_;
    std::set<std::string> exceptions_;  ///< from `all_`
    std::set<std::string> finds_;
    bool all_ = true;
    bool showsFinds_ = false;
};
