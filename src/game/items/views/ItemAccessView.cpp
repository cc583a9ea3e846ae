/*
 * Builds a dialog with an item's icon, its name, the count in the bag and, below a line, the ways
 * to get it. `createBase` adds the fixed parts and leaves the count to `followCount`, which keeps
 * the label in step with the bag data. The list gets a callback to `onClose`, so a route picked
 * there can take the dialog away.
 */
#include "game/items/views/ItemAccessView.h"

#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "game/items/views/ItemWayList.h"
#include "ui/icons/QVCommonIcon.h"
#include "ui/icons/QVIcons.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVLabel.h"

static const ViewRow<ItemAccessView> row{"app.hero.view.ItemAccessView",
                                         ItemAccess{.item = "H1S", .isSoul = true}};

ItemAccessView::ItemAccessView(ItemAccess access)
    : QVCommonFrame({.title = "bk_access", .style = FRAME_STYLE::eMidEx1}), access_(std::move(access)) {}

void ItemAccessView::onClose() { gSceneMgr->getScene().removeView(*this); }

void ItemAccessView::createBase() {
    createItem();
    const auto [width, height] = content().size();
    content().add(createWayLine()).setPosition({width / 2, height - 100});
    content()
        .add(createLabel({.text = "bk_access", .color = QVColor::yellowbrown}))
        .align(anchor::leftTop, {15, height - 108});
    setScrollList();
}

void ItemAccessView::createItem() {
    const std::string& id = access_.item;
    const float top = content().size().height;
    if (access_.isSoul) {
        // Drops the last character of a soul's id to find the hero: "H1S" becomes "H1" and the
        // icon "avatar_H1.png". The size of an empty id is unsigned and would wrap if 1 were taken
        // from it.
        const std::string hero = id.substr(0, id.size() - (id.empty() ? 0 : 1));
        content()
            .add(createCommonIcon({.icon = text::of("avatar_", hero, ".png"), .soulStone = true}))
            .setPosition({12, top - 90});
    } else {
        content().add(createIcon({.id = id})).setPosition({52, top - 50});
    }
    content()
        .add(createLabel({.text = item::getNameById(id), .color = QVColor::orange}))
        .setPosition({110, top - 32});
    Label& count = content().add(createLabel({.color = QVColor::ricewhite}));
    count.setPosition({110, top - 66});
    count.setName("count");
    followCount(count);
}

/// The item may come into the bag, or leave it, while the dialog is open.
void ItemAccessView::followCount(Label& line) {
    // Reads the bag anew on each call, so the text comes from the current data and not from a
    // count kept here.
    const auto show = [this, &line] {
        const Data bag = gUser->getModuleData("bagItemList");
        line.setText(Finished{text::of(_T("castle_have"), " ", bag[access_.item].number())});
    };
    show();
    const Data bag = gUser->getModuleData("bagItemList");
    // Without bag data there is nothing to bind to, and the line keeps the text that it has just
    // got.
    if (!bag) return;
    // The callbacks hold a reference to the label, so they are bound in its scope and not in the
    // dialog's.
    bag.bindUpdate(line.scope(), [this, show](const std::string& id, const Data&) {
        if (id == access_.item) show();
    });
    bag.bindUpdateTo(line.scope(), [show](const std::string&, const Data&) { show(); });
}

void ItemAccessView::setScrollList() {
    // An item without ways gets no list, while the line and the caption above it stay.
    if (items[access_.item].get_way.empty()) return;
    const auto [width, height] = content().size();
    // The list is placed by its left edge, so 221, half of its width of 442, centres it. A change
    // of the width needs a change of both numbers.
    content()
        .make<ItemWayList>(ItemWayOptions{.item = access_.item,
                                          .size = {442, 375},
                                          .wayBack = {access_.typeId, access_.asker},
                                          .isClose = access_.isClose,
                                          .close = [this] { onClose(); }})
        .setPosition({width / 2 - 221, height - 140});
}
