#pragma once

#include "engine/standins/Sketch.h"

#include <string_view>

using Emblem = void (*)(Sketch& sketch, const Rect& square, Color color);

/// A small drawing of a thing that no font has as a sign, such as "chest". Nothing for other words.
Emblem findEmblem(std::string_view word);
