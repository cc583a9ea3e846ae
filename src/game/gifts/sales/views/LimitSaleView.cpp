/*
 * Shows the flash sale's single package with its count-down. load hides the page, asks the manager
 * and shows the page only when there is both an end and a package; otherwise the window closes. It
 * runs at the start and again when the count-down is up.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/gifts/sales/LimitSaleMgr.h"
#include "game/gifts/sales/views/SaleDialog.h"
#include "game/shop/ShopMessages.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

/// The flash sale. Only the dimmed screen shows until the server has told of it.
class LimitSaleView : public SaleDialog {
public:
    LimitSaleView() : SaleDialog(*gLimitSaleMgr, "limitSale.layout") {}

private:
    void load() override {
        // A reload hides the old offer too, until the reply shows the page and turns swallowing on
        // again.
        page().setVisible(false);
        swallow(false);
        page().part<Sprite>("title").setPicture(_S("flash_sale_title_%s.png"));
        page().part<Sprite>("description").setPicture(_S("flash_sale_desc_%s.png"));
        page().part<QVButton>("btnLater").onClicked([this] { onClose(); });
        // Clears what an earlier purchase has left behind; with canBuy_ still false, buy would
        // return without going to the store.
        gLimitSaleMgr->setCanBuy(true);
        gLimitSaleMgr->getDataHandle({scope(), [this](std::optional<double> end) {
                                          const auto package = gLimitSaleMgr->getItemData();
                                          // The server may offer a sale for which this edition has
                                          // no package, so both are checked before anything is
                                          // shown.
                                          if (!end || !package) return onClose();
                                          page().setVisible(true);
                                          swallow(true);
                                          showOffer(*package);
                                          showEnd(*end);
                                      }});
    }

    void onBought() override { onClose(); }
};

const ViewRow<LimitSaleView> row{"app.View.Sale.LimitSaleView", LimitSale{}};

}  // namespace
