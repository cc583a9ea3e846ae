#pragma once

#include "base/Data.h"
#include "base/Scoped.h"
#include "core/player/ModuleBase.h"
#include "core/player/User.h"

#include <memory>
#include <string>

class SummonDraw;

/// What the tavern offers, and when the next hero is free. The player's record "summonInfo" holds it, for
/// screens that follow it: `free_normal` and `free_top` have the number left and, as `endTime`, the moment
/// on the server's clock at which there is one more. `start_time` and `end_time` of the offer are on it, too.
class SummonRecord : public ModuleBase {
public:
    enum class Type { One = 1, Ten = 2, OneTop = 3, TenTop = 4 };
    static bool bolTopSummon(Type type) { return type == Type::OneTop || type == Type::TenTop; }

    /// What a summon takes at this moment.
    struct Terms {
        std::string scroll;
        int price = 0;  ///< in scrolls, also while the summon is free
        bool isFree = false;
        int lacking = 0;   ///< scrolls that the player must get first; 0 when it is free or he can pay
        int freeLeft = 0;  ///< free summons, as the server last told
        double wait = 0;   ///< whole seconds until the next free one; 0 when none is to come
    };
    static Terms termsOf(Type type);

    /// Asks the server once a day, since each brings free summons; otherwise the answer is there at once. A
    /// refusal calls nobody as long as nothing is known.
    void requestSummonView(Scoped<const Data&> known);
    /// `done` gets the cards, or null when the summon was refused. If the asker has gone they are booked at
    /// once.
    void requestSummon(Type type, Scoped<std::shared_ptr<SummonDraw>> done);

    /// When the next free one comes, of "free_normal" or "free_top"; 0 before the server has been asked.
    static double endOf(const char* kind);

private:
    double day_ = 0;  ///< the end of that on which the server has told the record
};

inline constexpr Module<SummonRecord> gSummons;
