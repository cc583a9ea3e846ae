/*
 * Fixes a tile's picture at construction, so each number needs its own pool.
 */
#include "game/world/map/views/objects/TileSprite.h"

#include "game/world/map/views/objects/TilePictures.h"

TileSprite::TileSprite(int tile) : MapObject(tilePicture(tile)) { setAnchor(anchor::leftBottom); }
