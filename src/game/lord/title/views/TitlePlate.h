#pragma once

#include "engine/nodes/Sprite.h"

#include <string>

/// The picture of a lord's title with its name on it.
class TitlePlate : public Sprite {
public:
    /// A title that the lord lacks is grey.
    enum State { Won, Lacking };
    explicit TitlePlate(const std::string& title, State state = Won);

    static std::string pictureOf(const std::string& title) { return "lord_title_" + title + ".png"; }
};
