#pragma once

#include <algorithm>
#include <map>
#include <string>

/// The heroes on the nine places of a test formation while it is edited.
class FormationGrid {
public:
    static constexpr int places = 9;

    /// Replaces the hero of a taken place. False for a seventh hero, and for one who is there already.
    bool place(int position, const std::string& hero) {
        constexpr int most = 6;
        const bool hasRoom = heroes_.size() < most || heroes_.contains(position);
        const bool isThere = std::any_of(heroes_.begin(), heroes_.end(),
                                         [&](const auto& taken) { return taken.second == hero; });
        if (!hasRoom || isThere) return false;
        heroes_[position] = hero;
        return true;
    }
    void clear(int position) { heroes_.erase(position); }
    /// Hero ids by position.
    const std::map<int, std::string>& heroes() const { return heroes_; }

private:
    std::map<int, std::string> heroes_;
};
