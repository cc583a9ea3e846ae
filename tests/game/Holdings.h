#pragma once

#include "game/TestGame.h"

#include <map>
#include <string>

/// What the player who has logged in owns: currencies, items, his lord's level and equipment, heroes,
/// soldiers and power. By name, with the value in words: "D" "120", "H21" "lv 3 …". What he has none of is
/// left out.
using Holdings = std::map<std::string, std::string>;

Holdings holdingsOfClient();
Holdings holdingsOfServer(TestGame& game);

/// "" for equal ones, else a line for each that differs.
std::string differenceOf(const Holdings& one, const Holdings& other);

/// The client books much by itself, without being told by the server. Both must come to the same.
///
///     game.tap("btnBuy");
///     game.pass(1s);
///     expectClientEqualsServer(game);
void expectClientEqualsServer(TestGame& game);
