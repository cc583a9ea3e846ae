#pragma once

#include "engine/nodes/Sprite.h"

/// The frame around the cell that the player has touched. Its corner stands where that of a tile does.
class TileSelectedSprite : public Sprite {
public:
    TileSelectedSprite() : Sprite("tile_selected.png") {
        setAnchor(anchor::leftBottom);
        setVisible(false);
    }

    void show(Vec2 position) {
        hide();
        setPosition(position);
        setOpacity(255);
        setVisible(true);
        run(act::forever(act::sequence({act::fadeTo(0.6f, 110), act::fadeTo(0.6f, 255)})));
    }
    void hide() {
        stopActions();
        setVisible(false);
    }
};
