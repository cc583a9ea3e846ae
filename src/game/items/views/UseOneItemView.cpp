/*
 * Shows an item with its picture, texts and held count, and uses it on a tap. `build` works out
 * the price of the missing ones once, and `use` checks the bag again when the button is tapped.
 * `send` picks the request that fits the item, and its answer decides whether the screen closes.
 */
#include "game/items/views/UseOneItemView.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/items/HItemsCommand.h"
#include "game/items/ItemRules.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/HLordCommand.h"
#include "game/shop/ItemSellTable.h"
#include "game/world/SWorldProxy.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/icons/ItemLook.h"
#include "ui/icons/ItemTexts.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

const ScreenRow<Mediator<UseOneItemView, REMOVE_USE_ONE_ITEM_VIEW>> row{
    ScreenTable::Common, 62, {.itemId = item::randomMove, .isDiamond = 2}};

constexpr int heldOnly = 1;  ///< `isDiamond` when nothing may be bought

/// False when nothing has left.
bool send(const SHOW_USE_ONE_ITEM_VIEW& use) {
    // Only the random move can answer false here. The other ways end in true, also when
    // `openNamingForCard` takes the item and no use is requested from here.
    if (use.itemId == item::randomMove) return _GPSP<SWorldProxy>()->requestDeliveryRandPos();
    if (use.itemId == "POISON") {
        _GPHP<HLordProxy>()->requestEatPoison();
    } else if (!openNamingForCard(use.itemId)) {
        const auto& [object, queue, timer_id] = use.target;
        _GPHP<HItemsProxy>()->requestUseItem(
            {use.itemId, use.itemNum, use.isDiamond, object, queue, timer_id});
    }
    return true;
}

}  // namespace

double UseOneItemView::missing() const {
    // Needing 5 with 2 in the bag gives 3; with 8 in the bag the difference of -3 becomes 0.
    return std::max(0.0, options().itemNum - gItemMgr->getItemById(options().itemId));
}

void UseOneItemView::build() {
    removeBgLayer();
    const std::string& id = options().itemId;
    Layout& page = add(Layout::load("itemBuy.layout"));
    auto& frame = page.part<FrameLayout>("frame");
    frame.closeButton().onClicked([] { _GSN(REMOVE_USE_ONE_ITEM_VIEW{}); });
    page.part<Sprite>("picture").setPicture(itemPicture(id));
    page.part<Label>("name").setText(item::getNameById(id));
    page.part<Label>("description").setText(describeItem(id));
    page.part<Label>("held").setText(_T("teleport_function_12", gItemMgr->getItemById(id)));

    // With 3 missing at a `D_purchase` of 10 the price is 30. It is 0 if nothing is missing or
    // nothing may be bought, and then the cost is hidden and the button has its other text.
    const double price = options().isDiamond == heldOnly ? 0 : itemSell[id].D_purchase * missing();
    page.part("cost").setVisible(price != 0);
    page.part<Label>("price").setText(Finished{text::of(price)});
    auto& button = page.part<QVButton>("btnUse");
    button.setText(price != 0 ? "teleport_function_17" : "teleport_function_16");
    button.onClicked([this] { use(); });
}

void UseOneItemView::use() {
    // When only held items may be used, a shortage ends in a message and nothing is sent.
    // Otherwise the request goes out with `isDiamond`, even if some are missing.
    if (options().isDiamond == heldOnly && missing() > 0) return showMsg("msg_code_9");
    // A request that hasn't left keeps the screen open, so the player can tap again.
    if (send(options())) _GSN(REMOVE_USE_ONE_ITEM_VIEW{});
}
