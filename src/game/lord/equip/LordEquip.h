#pragma once

#include "base/Data.h"
#include "base/Scope.h"
#include "base/Signal.h"
#include "game/lord/LordExperience.h"
#include "ui/rewards/RewardMessages.h"

#include <optional>
#include <string>
#include <vector>

struct GearEffectText;

/// Where a piece of equipment is.
enum class EquipPlace { Worn = 1, Bag = 2 };

/// A piece as it is at the moment of asking.
struct EquipPiece {
    std::string idu;  ///< tells it from other pieces of its kind
    std::string id;   ///< its kind, an item: "EQ3_2"
    int streng = 0;   ///< its strengthening level
    int gem_s = 0;    ///< its forging level
    EquipPlace place = EquipPlace::Bag;
};

/// What the lord wears at his positions 1 to 8, and the pieces in his bag. A piece is never in both.
class LordEquip {
public:
    // --- The live records, to bind to. A piece's record has `id`, `streng`, `gem_s` and its `gem`s by slot.
    /// By position; these records have `eq_idu` and `eq_pos` too.
    Data getLordEquip() const;
    /// By `idu`.
    Data getLordEquipInBag() const;
    /// Nothing when the piece isn't there.
    Data findEquipByIdu(const std::string& idu, EquipPlace place) const;

    // --- Pieces. One whose kind the item table lacks is logged and left out of `pieces` and
    // `getLordEquipByPos`.
    std::vector<EquipPiece> pieces(EquipPlace place) const;
    std::optional<EquipPiece> getLordEquipByPos(int position) const;
    /// Worn or in the bag.
    std::optional<EquipPiece> find(const std::string& idu) const;
    std::optional<std::string> findEquipIdByIdu(const std::string& idu, EquipPlace place) const;
    std::optional<int> getEquipStrengByIdu(const std::string& idu) const;
    std::optional<int> getEquipForgingLvByIdu(const std::string& idu) const;
    std::optional<EquipPlace> getEquipWhereByIdu(const std::string& idu) const;
    /// Of the first worn piece of this kind.
    std::optional<std::string> getEquipIduById(const std::string& id) const;
    int getLordEquipNum() const { return static_cast<int>(getLordEquip().size()); }

    // --- For tasks, hints and red tips
    std::optional<EquipPiece> getTopStrLvEq(EquipPlace place = EquipPlace::Worn) const;
    std::optional<EquipPiece> getTopQltEq(EquipPlace place = EquipPlace::Worn) const;
    int getTopStrLvInAllEq() const;  ///< 0 without equipment
    int getTopQltInAllEq() const;    ///< 1 without equipment
    GoalProgress bolLordEqLvMath(int level) const;
    GoalProgress bolLordEqQltMath(int quality) const;
    /// The bag holds a piece for an empty position, whatever level it needs.
    bool checkHaveEquipCanWear() const;
    /// He wears nothing and has something to wear.
    bool checkFirstEquip() const;

    // --- Wearing. The server's refusals show nothing.
    /// Puts a piece of the bag on, in the place of what is worn there. A lord below its level is told so.
    void wear(const std::string& idu);
    /// The request alone.
    void setLordEquipToServer(const SetLordEquip& change);
    void offLordEquipToServer(int position, const std::string& idu);

    /// The server has put a piece on; it has not moved yet.
    Signal<const SetLordEquip&> update_lord_left_wear_equip_fly;
    /// After every move by the server, in this order: for the worn pieces, the attributes and the bag.
    Signal<> update_lord_left_equip_item, update_lord_equip_node, update_lord_attr_node;
    /// Last, when a piece has come off: the piece and the effects that the lord loses with it.
    Signal<const EquipPiece&, const std::vector<GearEffectText>&> update_lord_left_out_equip_fly;

    // --- Booking what the server has done. `equipList` of the item manager follows the bag.
    /// Moves a piece onto the lord, whose piece at that position goes into the bag, or off him.
    void equipBetweenBag(const std::string& idu, EquipPlace to);
    enum class BagChange { Gained = 1, Lost = 2 };
    /// A gained piece starts without levels.
    void setLordEquipInBag(const std::string& idu, BagChange change, const std::string& equipId = {});
    /// Writes each worn piece's position into its record.
    void checkLordEquipOn() const;
    void updateEquipList() const;

private:
    void tellMove();

    Scope scope_;
};
