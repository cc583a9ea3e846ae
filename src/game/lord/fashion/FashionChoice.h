#pragma once

#include "base/Signal.h"

#include <map>
#include <vector>

/// What the player has chosen on the screen of the collection, whose tabs share it. He may try on what the
/// lord doesn't own.
class FashionChoice {
public:
    /// Begins with what the lord wears. Until the game's full package is there, that is the defaults.
    FashionChoice();

    /// At a place of `fashionSite`; 0 for no wings.
    int at(int site) const { return chosen_.at(site); }
    bool isChosen(int piece) const;
    /// Puts a piece on; one that is on gives way to his race's default.
    void tap(int piece);
    /// The piece that was tapped last, whose price is shown; 0 at first.
    int last() const { return last_; }
    /// The choice differs from what the lord wears, and he may wear all of it.
    bool canSave() const;
    /// Without the defaults.
    std::vector<int> toSave() const;
    Signal<> changed;

    /// The piece to be strengthened; 0 for none.
    int toStrengthen() const { return toStrengthen_; }
    void chooseToStrengthen(int piece);
    Signal<> strengthenChanged;

private:
    std::map<int, int> chosen_;  ///< by site
    int last_ = 0;
    int toStrengthen_ = 0;
};
