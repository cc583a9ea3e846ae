#pragma once

#include "game/lord/LordViewMessages.h"

/// A function of the unlock table as its announcement shows it: with the icon of its button, and the place
/// on the main screen where that button stands or is about to appear.
NewFunctions::Function newFunctionOf(const std::string& id);
