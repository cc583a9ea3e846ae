#pragma once

#include "engine/text/Label.h"
#include "game/gm/GmMessages.h"

/// White letters with a thin outline, filled with a golden picture. Stands by its middle.
class ArtTextView : public Label {
public:
    static constexpr int aboveAll = 999999;

    explicit ArtTextView(const ArtText& art);
};
