/*
 * Lists the goods of the prestige shop as cards and sends the purchases. The lord's rank comes
 * with the message that opens the view and stays fixed, so each card's lock is settled when the
 * card is made. The button of a locked card just names the title that is needed; otherwise the
 * purchase goes through gPeerageMgr, and what it brings is shown as a reward.
 */
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "game/lord/peerage/PeerageMessages.h"
#include "game/lord/peerage/PeerageMgr.h"
#include "game/lord/peerage/PrestigeTables.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/QVScrollList.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/screens/Views.h"
#include "ui/widgets/PriceButton.h"

namespace {

Finished neededTitle(const PrestigeGoodRow& good) {
    return _T("prestige_tips7", _T(text::of("prestige_name_", good.prestige_title_lv)));
}

/// Goods for lords of rank.
class PeerageShopView : public QVCommonFrame {
public:
    explicit PeerageShopView(const PeerageShop& shop)
        : QVCommonFrame({.title = Finished{text::of(_T("word_PRESTIGE"), " ", _T("word_Shop"))},
                         .style = FRAME_STYLE::eBig}),
          rank_(shop.lv) {}

private:
    void createBase() override {
        const Size size = content().size();
        auto& goods = content().make<QVScrollList>(
            ScrollListOptions{.viewSize = {size.width, size.height - 8}, .gridSpace = {4, 6}});
        goods.align(anchor::leftTop, {0, size.height - 4});
        // The first number without a row ends the list, so a gap in the table would hide the goods
        // behind it.
        for (int number = 1; const PrestigeGoodRow* good = prestigeGoods.find(text::of(number)); ++number)
            goods.addBindNode(text::of("good", number), createCard(number, *good));
        goods.layout();
    }

    std::unique_ptr<Node> createCard(int number, const PrestigeGoodRow& good) {
        auto card = Layout::load("peerageGood.layout");
        card->setName(text::of("good", number));
        card->part("iconPlace")
            .add(createIcon({.id = good.item}, {.tips = ShowTips{}}))
            .align(anchor::centre, {});
        card->part<Label>("num").setText(Finished{text::of("×", good.num)});
        card->part<Label>("name").setText(item::getNameById(good.item));
        // A good that names no level has 0 here and is open to every rank. One that asks for 3 is
        // locked at rank 2 and open at rank 3.
        const bool isLocked = rank_ < good.prestige_title_lv;
        card->part("locked").setVisible(isLocked);
        card->part<Label>("locked").setText(neededTitle(good));
        auto& button = card->part<PriceButton>("btnBuy");
        button.setPrice({{good.god_type, good.price}});
        // The handler keeps its own copy of the row. The number goes along because the request
        // names a good by it, not by its item.
        button.onClicked([this, number, isLocked, good] {
            if (isLocked) return showMsg(neededTitle(good));
            gPeerageMgr->nobilityShop(scope(), number, [](const Data& bought) {
                if (bought.size()) gPeerageMgr->openView(GainReward{bought});
            });
        });
        return card;
    }

    const int rank_;
};

const ViewRow<PeerageShopView> row{"app.View.Peerage.PeerageShopView", PeerageShop{3}};

}  // namespace
