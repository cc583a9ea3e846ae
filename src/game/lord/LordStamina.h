#pragma once

#include "base/Scope.h"

#include <string>

/// The lord's stamina, "power" of his record. The server counts it; while it comes back by itself the client
/// asks for it five minutes after its last change.
class LordStamina {
public:
    int getLordPower() const;
    void setLordPower(int stamina);
    bool isPowerEnough(int stamina) const { return stamina <= getLordPower(); }
    /// Up to the table's hard limit, without asking the server.
    void addLordPower(int stamina);
    void startTimerForPower();

    enum class Potion { FromBag = 0, Bought = 1 };
    /// Drinks potions. The server's refusal is shown.
    void addLordStamina(const std::string& itemId, Potion kind, int count = 1);
    /// Stamina from items today.
    int getLordDayPower() const;
    /// Potions bought today.
    int getLordUsePowerPotionNum() const;
    /// Adds those that were bought into the bag.
    void countBoughtPotions(int count);

private:
    void reflashLordStamina();

    Scope scope_;
};
