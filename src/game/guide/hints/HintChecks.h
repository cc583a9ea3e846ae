#pragma once

#include <string_view>

class GuideWeakHelp;
struct HintRow;

/// Whether the player is in the state that a hint is about.
using HintCheck = bool (*)(const HintRow& hint, GuideWeakHelp& help);

/// By a row's `checkMethod`; null for an unknown name.
HintCheck findHintCheck(std::string_view name);
