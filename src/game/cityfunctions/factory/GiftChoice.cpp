/*
 * Stores the choice as a default, all_, and the ids that differ from it, so friends who join the
 * list later follow the default.
 */
#include "game/cityfunctions/factory/GiftChoice.h"

std::set<std::string> GiftChoice::chosen() const {
    std::set<std::string> ids;
    for (const auto& [id, record] : friends_)
        if (isChosen(id)) ids.insert(id);
    return ids;
}

void GiftChoice::choose(const std::string& id, bool chosen) {
    // With all_ true, choosing false for "7" inserts it and choosing true erases it; repeating
    // either changes nothing.
    if (chosen == all_)
        exceptions_.erase(id);
    else
        exceptions_.insert(id);
}

void GiftChoice::chooseAll(bool chosen) {
    all_ = chosen;
    exceptions_.clear();
    showsFinds_ = false;
}

void GiftChoice::search(std::string_view name) {
    for (const auto& [id, record] : friends_)
        if (!name.empty() && record.fname == name) finds_.insert(id);
}

std::set<std::string> GiftChoice::listed() const {
    std::set<std::string> ids;
    for (const auto& [id, record] : friends_)
        if (!showsFinds_ || finds_.contains(id)) ids.insert(id);
    return ids;
}
