#pragma once

#include <string_view>

/// The stores of the store window, by the numbers that open them.
enum class StoreNumber { dailyShop = 1, heroShop, soulStore, misteryStone };

struct StoreKind {
    StoreNumber number;
    std::string_view key;  ///< names its page, its text "word_…" and the row of the function table
};
inline constexpr StoreKind storeKinds[] = {{StoreNumber::dailyShop, "DAILYSTORE"},
                                           {StoreNumber::heroShop, "HEROSTORE"},
                                           {StoreNumber::soulStore, "STONESTORE"},
                                           {StoreNumber::misteryStone, "MESTERYSTORE"}};

/// The store whose tab the window leaves out; empty when it shows all. One at most: the first that is closed.
std::string_view hiddenStore();

struct StoreGate {
    bool isOpen = false;
    int unlockLv = 0;  ///< the lord's level from which it is
};
/// Whether the ways that lead to a store are open.
StoreGate bolStoneOpen(std::string_view store);
