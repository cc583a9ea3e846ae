#pragma once

#include "engine/nodes/Sprite.h"

#include <string>

/// The picture of a lord's title with its name on it.
class TitlePlate : public Sprite {
public:
    explicit TitlePlate(const std::string& title);
};
