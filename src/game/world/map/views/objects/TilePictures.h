#pragma once

#include "engine/drawing/Picture.h"

#include <string>
#include <string_view>

// The pictures of the map's tilesets, by the numbers that the land's data use. 0 is none.

/// The name of its tileset, which is that of a layer of the map; "" for an unknown number.
std::string_view tilesetOf(int tile);
Picture tilePicture(int tile);

int getCastleImageIndex(int level);
int getCampImageIndex();
/// 0 for an unknown kind.
int getResourceImageIndex(const std::string& resType);
int getNestImageIndex();
