#pragma once

#include "core/tables/GiftState.h"
#include "game/task/GoalEnums.h"

class Layout;
class Node;
class QVButton;

/// Shows what a goal offers, of the parts "btnGo", "btnClaim", "taken", "ended" and "allGone" of its row.
void showOffer(const Layout& row, GoalOffer offer);
/// Shows the button that takes a reward, or in its place the mark that it has been taken.
void showClaim(QVButton& button, Node& takenMark, GiftState state);
