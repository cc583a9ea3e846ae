/*
 * Translates between tile numbers, tilesets and pictures. Numbers within a tileset run on from its
 * firstgid, so the index functions add an offset to it.
 */
#include "game/world/map/views/objects/TilePictures.h"

#include "engine/drawing/Pictures.h"
#include "game/world/map/WorldData.h"

std::string_view tilesetOf(int tile) { return allTilesImageId[tile].tilesetName; }

Picture tilePicture(int tile) {
    const TileImage& image = allTilesImageId[tile];
    const Picture sheet = engine().pictures().get(image.image);
    const auto [x, y, width, height] = image.rect;
    // The table counts y from the top, the cut from the bottom: in a sheet 512 high, y 64 and
    // height 128 give 512 - 192 = 320.
    return sheet.cut({float(x), sheet.size.height - float(y + height), float(width), float(height)});
}

int getCastleImageIndex(int level) {
    // The camp has the first tile, so castles start one later: levels 0 to 9 add 1, 10 to 19 add
    // 2, 20 to 29 add 3, and higher ones 4.
    return getTileset("castle").firstgid + 1 + std::clamp(level / 10, 0, 3);
}
int getCampImageIndex() { return getTileset("castle").firstgid; }
int getResourceImageIndex(const std::string& resType) {
    // Text compares letter by letter, so without the length test a longer one could fall within
    // the range.
    const bool isKnown = resType.size() == 1 && resType >= ResType::Foodstuff && resType <= ResType::Gold;
    return isKnown ? getTileset("Resources").firstgid + resType[0] - ResType::Foodstuff[0] : 0;
}
int getNestImageIndex() {
    const auto [first, count] = getTileset("Resources");
    // The nest is the last tile of the set.
    return first + count - 1;
}
