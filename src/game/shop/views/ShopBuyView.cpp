/*
 * Opens the count panel for one row of the diamond shop, found by the id in the options.
 * Confirming sends the purchase request and closes the view; the close button only closes it.
 */
#include "core/messages/SoundMessages.h"
#include "core/player/User.h"
#include "game/items/views/ItemCountPanel.h"
#include "game/shop/HShopCommand.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/ShopTables.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

/// Asks how many of a good of the diamond shop to buy; at most as many as the player can pay.
class ShopBuyView : public UiScreen<SHOW_SHOP_BUY_VIEW> {
    void build() override {
        const DiamondShopRow& good = diamondShop()[options().id];
        // At least 1, so that the division below is never by zero.
        const double price = std::max(good.need_diamond, 1);
        // The most is rounded down: 250 diamonds at 100 each allow 2, and 50 allow 0.
        auto& panel =
            make<ItemCountPanel>("batch_buy_item.layout", good.item,
                                 ItemCountOptions{.least = 0,
                                                  .most = int(gUser->getItem("D") / price),
                                                  .priceOf = [price](int count) { return price * count; },
                                                  .showsTips = true,
                                                  .showsNumber = true,
                                                  .confirmsNone = true});
        panel.page().part("countLine").setVisible(false);
        // The panel may confirm 0; the view then closes without a request. The id is copied, as
        // this runs after build has returned.
        panel.confirmed.connect(contentScope(), [id = options().id](int count) {
            if (count > 0) _GPHP<HShopProxy>()->requestBuyItem(id, count);
            _GSN(REMOVE_SHOP_BUY_VIEW{});
            _GSN(PLAY_LVUP_MUSIC{});
        });
        panel.page().part<FrameLayout>("frame").closeButton().onClicked([] { _GSN(REMOVE_SHOP_BUY_VIEW{}); });
    }
};

static const ScreenRow<Mediator<ShopBuyView, REMOVE_SHOP_BUY_VIEW>> row{ScreenTable::Common, 76};
