#pragma once

#include <functional>
#include <string>
#include <vector>

class FashionPieceCell;

// What the tabs of the fashion screen have in common.

/// Weapon, clothes and wings of a suit for the lord's race.
std::vector<int> piecesOfSuit(int suit);
/// A tap calls back; a finger that rests for `hold` seconds opens the tip of the piece.
void onFashionTouch(FashionPieceCell& cell, float hold, std::function<void()> tapped);
/// Tells where an item is found. The way back from a stage leads to the strengthening of this piece, or to
/// the collection if the lord doesn't own it.
void openSourceOf(const std::string& item, int piece);
