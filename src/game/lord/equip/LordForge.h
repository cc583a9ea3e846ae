#pragma once

#include "base/Scope.h"
#include "base/Signal.h"
#include "core/tables/Cost.h"
#include "game/lord/equip/EquipMessages.h"
#include "game/lord/equip/LordEquip.h"

#include <string>

struct ForgeAnswer;

/// Strengthens and advances the lord's equipment. Each strengthening adds to one cool-down; when that passes
/// its limit the forge is locked until it runs out or is cleared for diamonds. Refusals show nothing.
/// `nextStrengthenStep` and `equipAdvances` of `EquipTables.h` tell the costs.
class LordForge {
public:
    /// Asks for the cool-down; the answer opens `ForgingHouse`.
    void forgingView(const std::string& idu, ForgeType tab);
    /// `in_up` pays diamonds for the materials that an advance lacks.
    void doForging(const std::string& idu, ForgeType type, bool in_up = false);
    /// Clears the cool-down. `price` is what the player has agreed to.
    void delForgingCd(double price);

    // --- What the player could do
    /// The first of these materials of which the bag holds too few.
    static std::optional<std::string> firstLacking(const Amounts<int>& needed);
    /// Materials, limit and gold allow the next level; materials and the lord's level allow the advance.
    /// Judges a special piece by the costs of the ordinary ones.
    bool canLvUpOrStreng(ForgeType type, const EquipPiece& piece) const;
    /// The same for strengthening, and the lord has the function: a worn piece gets its green arrow.
    bool canStrengthen(const EquipPiece& piece) const;
    /// The first piece that could be advanced, or "".
    std::string advanceablePiece() const;
    bool checkEquipCanAdvance() const { return !advanceablePiece().empty(); }

    // --- The cool-down. A VIP privilege hides it: then it reads 0 and never locks.
    struct CoolDown {
        int time = 0;        ///< seconds left
        int time_limit = 0;  ///< of the level last reached
        bool clean = false;  ///< locked; the server may say so with no time left
    };
    CoolDown getForgingStCd() const;
    /// One diamond for each minute begun, at least one.
    int clearingPrice() const;
    /// Takes the server's word.
    void setCoolDown(double seconds, bool clean);
    /// Each second while it runs, and with every other change.
    Signal<> coolDownChanged;

    // --- After an answer; the piece, the bag and the cool-down are the new ones by then
    struct Strengthened {
        int time = 0;  ///< seconds that the level has added; 0 with the VIP privilege
        int time_limit = 0;
        int new_streng = 0;
    };
    Signal<const Strengthened&> forging_finish_streng;
    Signal<bool> forging_clean_time;
    Signal<> del_forging_time;
    /// Last, after a strengthening or an advance of this piece.
    Signal<ForgeType, const std::string&> createAnimateStreng;
    /// `EQ_STRENG_LVUP` and `EQ_QUALITY_LVUP` on `gEvent` follow these.
    Signal<> eqStrengLvUp, eqQualityLvUp;

private:
    void strengthen(const EquipPiece& piece, const ForgeAnswer& answer);
    void advance(const EquipPiece& piece);
    double secondsLeft() const;

    double endTime_ = 0;  ///< on the server's clock
    int timeLimit_ = 0;
    bool isLocked_ = false;
    Scope scope_;
};
