/*
 * Provides the item layout for ICON_TYPE::SPRITE: a centred picture with a count at the lower
 * right. The constructor makes both parts first and then binds them to the id and num fields,
 * whose drawing functions fill them in.
 */
#include "core/language/LangManager.h"
#include "engine/nodes/Sprite.h"
#include "ui/icons/IconLayout.h"
#include "ui/icons/ItemLook.h"
#include "ui/widgets/QVLabel.h"

#include <cmath>

namespace {

/// The picture that all levels of an item share, and the count.
class SpriteIcon : public IconLayout {
public:
    SpriteIcon(const IconOptions& options, const ItemIconData& data) : IconLayout(options) {
        auto& picture = make<Sprite>(unknownItemPicture);
        icon = &picture;
        icon->setPosition(size().at(anchor::centre));
        icon->setScale(options.iconScale.value_or(zoom) * 0.94f);
        numLabel = &add(createLabel({.size = QVFont::qv_18,
                                     .color = QVColor::ricewhite,
                                     .outline = QVColor::black,
                                     .align = Align::Right}));
        numLabel->align(anchor::rightBottom, {options.size - 5, 0});

        // The full id is kept in item, which the tips use, while the picture takes the part before
        // the first underscore: "G_3" gives "G". An id without one is used whole.
        data.id.draw(scope(), "", [this, &picture](const std::string& id) {
            item = id;
            picture.setPicture(itemPicture(id.substr(0, id.find('_'))));
        });
        // A negative count leaves the label untouched, and exactly 0 shows Finished instead of a
        // number.
        data.num.draw(scope(), -1, [this](double count) {
            if (count >= 0) numLabel->setText(count > 0 ? _N(std::round(count)) : Finished{});
        });
    }
};

const IconRow<SpriteIcon, ItemIconData> row{ICON_TYPE::SPRITE};

}  // namespace
