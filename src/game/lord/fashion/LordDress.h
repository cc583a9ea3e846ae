#pragma once

#include "base/Data.h"
#include "base/Scope.h"
#include "base/Signal.h"
#include "base/Undo.h"
#include "game/lord/LordRecords.h"
#include "game/lord/SaleTime.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

/// What strengthening a piece by one more level lacks.
enum class FashionStep { Nothing, Piece, HigherLimit, LordLevel, Stones };

/// The fashions that the lord owns and wears: "dress" and "dressOn" of his record, of which there is no copy.
/// Pieces and suits go by their numbers in `FashionTables.h`. Refusals show nothing, unless it says
/// otherwise.
class LordDress {
public:
    // --- His race, which is that of his clothes; 0 when the table doesn't know them
    int getLordFashionIndex() const;
    /// The id of his figure: "2001".
    std::string getLordFashion() const;
    int getLordDefaultSword() const;
    int getLordDefaultClothes() const;
    int getLordDefaultWing() const;
    /// The weapon that he shows until the guide's tasks are over.
    int getInitialLordDefaultSword() const;
    /// The weapon that the server has named with his record.
    int getLordWeapon() const;

    // --- What he wears, else his race's default
    int getLordFashionSword() const;
    int getLordFashionClothes() const;
    int getLordFashionWing() const;
    bool getFashionIsWear(int id) const;

    // --- What he owns
    /// By their sites, lowest first.
    std::vector<int> owned() const;
    bool bolHaveLordFashion(int id) const;
    /// 0 for a piece that he doesn't own.
    int getFashionStrengById(int id) const;
    int getFashionNum() const { return static_cast<int>(owned().size()); }
    /// The first piece of the lowest site; 0 when he owns none.
    int getLordFashionSmall() const;
    /// What his pieces, their levels and his complete suits add to his attributes.
    LordBonus getAllAttrByFashion() const;
    FashionStep getNextStep(int id) const;
    /// The bag holds the stones for the first piece that is below its limit.
    bool bolStrengFashion() const;

    /// Nothing for a piece that is always sold.
    static std::optional<SaleTime> saleOf(int id);

    // --- Suits
    /// How many of its pieces he owns; three complete it.
    int getOneSuitNum(int suit) const;
    bool bolHaveSuitFashion(int suit) const;
    /// The complete ones, ascending.
    std::vector<int> getFashionSuitNum() const;
    /// The first two of the edition, and each of which he owns a piece.
    std::vector<int> getUnlockSuitDress() const;
    /// These, the next one that his complete suits have earned, and the limited ones that are on sale now.
    std::vector<int> getHasAndUnlockSuit() const;

    // --- Requests
    /// A bought piece is worn at once, without a further request.
    void buyLordFashion(int id);
    /// A refusal is shown. `undo` is held until the answer.
    void setLordFashion(const std::vector<int>& ids, const std::optional<Undo>& undo = {});
    void intensifyFashion(int id);
    /// Wears one piece in the place of the one of its kind: through the server, or only here.
    void setFashionDressOnOnlyChangeLocal(int id, bool send);

    /// A new piece has completed a suit.
    Signal<> college_suit_fashion;
    /// This piece has gained a level.
    Signal<int> strengthened;

    // --- Booking what the server has done. The counts and "dress…" fields of the record follow each change.
    /// Sites for which the list has no piece go back to their defaults.
    void setFashionDressOn(const std::vector<int>& ids);
    void setFashionNewDress(int id);
    void setFashionStrengById(int id, int level);
    /// All pieces at once, in the form of the record.
    void takeDress(const Data& dress);
    void takeDressOn(const Data& dressOn);
    /// Takes the pieces of suits that this edition has switched off out of a record that has just come.
    static void dropSwitchedOffSuits(const Data& lord);
    void recount() const;

private:
    Scope scope_;
};
