#pragma once

#include "base/Record.h"
#include "engine/Geometry.h"

// Lengths and colours in JSON: [x, y] or {"x": x, "y": y}, [width, height], [x, y, width, height], "#f66b06"
// or "ricewhite".

bool readValue(Vec2& value, const Data& data, Reading& reading);
bool readValue(Size& value, const Data& data, Reading& reading);
bool readValue(Rect& value, const Data& data, Reading& reading);
bool readValue(Color& value, const Data& data, Reading& reading);
