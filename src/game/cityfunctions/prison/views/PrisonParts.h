#pragma once

#include "base/Words.h"
#include "game/city/CityRecords.h"

#include <functional>
#include <string>

class Layout;

/// "Prison Lv.3"
Finished prisonTitle();
/// The click sound follows the action.
void onPrisonButton(const Layout& page, const char* button, std::function<void()> action);
/// Counts down what the prisoner waits for, in the label and the bar of this part.
void showPhase(const Layout& page, const std::string& part, const PrisonCellDataStrcut& prisoner);
