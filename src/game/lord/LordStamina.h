#pragma once

#include "base/ByName.h"
#include "base/Data.h"
#include "base/Scope.h"

#include <string>

/// The lord's stamina, "power" of his record. The server counts it; while it comes back by itself the client
/// asks for it five minutes after its last change.
class LordStamina {
public:
    /// `special` has the potions bought today, by item.
    void onLogin(const Data& special);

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
    /// The same by item, for prices and limits. Several that are drunk in one request count as one.
    int boughtToday(std::string_view item) const;
    /// Adds those that were bought into the bag.
    void countBoughtPotions(const std::string& item, int count);

private:
    void reflashLordStamina();

    ByName<int> boughtToday_;
    Scope scope_;
};
