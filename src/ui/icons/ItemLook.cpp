#include "ui/icons/ItemLook.h"

#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "core/tables/ItemTable.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"

#include <iterator>

std::string itemPicture(const std::string& name) {
    std::string picture = name + "_80_80.png";
    return engine().pictures().has(picture) ? picture : unknownItemPicture;
}

std::string getItemIconPath(const std::string& id, int size) {
    const std::string ending = text::of('_', size, '_', size, ".png");
    return items.find(id) && engine().pictures().has(id + ending) ? id + ending : "DEF" + ending;
}

std::string qualityPicture(int quality) {
    static constexpr const char* colours[] = {"white", "green", "blue", "violet", "orange", "red"};
    // Quality 3 takes index 2, "blue"; 0 and 7 give an empty name.
    return quality >= 1 && quality <= std::ssize(colours) ? text::of(colours[quality - 1], "_80_80.png") : "";
}

ItemLook lookOf(const std::string& id) {
    if (id.empty() || id == "0") return {};
    const ItemRow& item = items[id];
    // It shows the mount that it buys.
    const bool isMountFragment = item.type == ITEM_TYPE::MTIT2 && id != "MTIT2";
    // A mount fragment borrows only the mount's picture; its frame still follows the fragment's
    // own quality.
    return {
        .picture =
            itemPicture(isMountFragment ? ask(MountOfFragment{id}).value_or("") : item::getItemImgName(id)),
        .frame = qualityPicture(item.quality),
        .hasRankStone = item.type == ITEM_TYPE::MRIT || isMountFragment,
    };
}
