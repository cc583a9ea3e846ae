#include "game/world/map/views/objects/TilePictures.h"

#include "engine/drawing/Pictures.h"
#include "game/world/map/MapGeometry.h"

namespace {

/// In the order of their numbers. Each holds 4 columns and 8 rows.
constexpr std::string_view tilesets[] = {"grass_soil", "water_snow", "mountain",
                                         "wood",       "Resources",  "castle"};
constexpr int columns = 4, tilesInSet = 32;

constexpr int firstOf(std::string_view tileset) {
    return int(std::find(std::begin(tilesets), std::end(tilesets), tileset) - std::begin(tilesets)) *
               tilesInSet +
           1;
}

}  // namespace

std::string_view tilesetOf(int tile) {
    const int set = (tile - 1) / tilesInSet;
    return tile > 0 && set < int(std::size(tilesets)) ? tilesets[set] : "";
}

Picture tilePicture(int tile) {
    const Picture sheet = engine().pictures().get(text::of(tilesetOf(tile), ".png"));
    const int index = (tile - 1) % tilesInSet;
    return sheet.cut({float(index % columns) * mapTileSize.width,
                      sheet.size.height - float(index / columns + 1) * mapTileSize.height, mapTileSize.width,
                      mapTileSize.height});
}

int getCastleImageIndex(int level) { return firstOf("castle") + 1 + std::clamp(level / 10, 0, 3); }
int getCampImageIndex() { return firstOf("castle"); }
int getResourceImageIndex(const std::string& resType) {
    const bool isKnown = resType.size() == 1 && resType >= ResType::Foodstuff && resType <= ResType::Gold;
    return isKnown ? firstOf("Resources") + resType[0] - ResType::Foodstuff[0] : 0;
}
int getNestImageIndex() { return firstOf("Resources") + tilesInSet - 1; }
