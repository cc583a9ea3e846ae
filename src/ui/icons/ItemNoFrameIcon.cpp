/*
 * Draws an item as a bare picture with its count to the right. A helper picks the file: by the
 * kind of item where the kind shares pictures, else by the id. The constructor binds only the id
 * and the count, so the other fields of the data have no effect in this style.
 */
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "ui/icons/IconLayout.h"
#include "ui/icons/ItemLook.h"
#include "ui/widgets/QVButton.h"

#include <cmath>

namespace {

/// Levels and grades of one kind of item share a picture here, some by the last character of their id.
std::string pictureOf(const std::string& id) {
    struct Shared {
        ITEM_TYPE type;
        const char* picture;
        bool byLastCharacter = false;
    };
    static constexpr Shared shared[] = {
        {ITEM_TYPE::EXPL, "EXPL"},       {ITEM_TYPE::EXPH, "EXPH"},     {ITEM_TYPE::PW, "PW1"},
        {ITEM_TYPE::SPDB, "SPDB1"},      {ITEM_TYPE::EQG, "EQG", true}, {ITEM_TYPE::EQIT, "EQIT", true},
        {ITEM_TYPE::MRIT, "MRIT", true}, {ITEM_TYPE::P_G, "RES4"},      {ITEM_TYPE::P_W, "RES7"},
        {ITEM_TYPE::P_S, "RES10"},       {ITEM_TYPE::P_I, "RES13"},     {ITEM_TYPE::P_R, "RES1"},
    };
    const ItemRow* item = items.find(id);
    // An id without a table row is looked up as a complete file name, with no size ending added.
    if (!item) return engine().pictures().has(id) ? id : unknownItemPicture;
    // The last character is appended to the shared name: an EQG item whose id ends in 2 gets
    // "EQG2_80_80.png". The id can't be empty here, since showItem() returns early for one.
    for (const auto& [type, picture, byLastCharacter] : shared)
        if (item->type == type)
            return itemPicture(byLastCharacter ? picture + id.substr(id.size() - 1) : picture);
    return itemPicture(id);
}

/// Only the picture, and the count beside it: prices, and what flies over the screen.
class ItemNoFrameIcon : public IconLayout {
public:
    ItemNoFrameIcon(const IconOptions& options, const ItemIconData& data)
        : IconLayout(options),
          numFormat_(options.num_format),
          color_(options.font_color),
          fontSize_(options.font_size) {
        iconBg = &add(createButton({.images = unknownItemPicture}));
        iconBg->setPosition(size().at(anchor::centre));
        iconBg->setScale(zoom);

        data.id.draw(scope(), "", [this](const std::string& id) { showItem(id); });
        data.num.draw(scope(), -1, [this](double count) { showCount(count); });
    }

private:
    void showItem(const std::string& id) {
        // Keeps the former picture and `item`; on a new icon that is the unknown item's picture.
        if (id.empty() || id == "0") return;
        item = id;
        iconBg->setImage(PushButton::State::Normal, pictureOf(id));
    }

    void showCount(double count) {
        // No label is made until a count of 0 or more arrives. Unlike on the framed icon, 0 is
        // shown.
        if (count < 0) return;
        if (!numLabel) {
            numLabel = &add(createLabel({.size = fontSize_, .color = color_, .outline = QVColor::black}));
            // This is outside the icon's own square, so whoever lays icons out must leave room on
            // the right.
            numLabel->setPosition({size().width + 5, size().height / 2});
        }
        numLabel->setText(Finished{text::replaced(numFormat_, "%s", _N(count))});
    }

    // The look of the count is copied from the options, because the label may be created long
    // after the constructor has returned.
    std::string numFormat_;
    Color color_;
    float fontSize_;
};

const IconRow<ItemNoFrameIcon, ItemIconData> row{ICON_TYPE::ITEM_NO_RRAME};

}  // namespace
