// The discount page and the rush-buy page, which buy by the same rule.

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Shapes.h"
#include "engine/text/RichText.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/shop/views/QVPurchaseMsgBox.h"
#include "game/task/sevendays/SevenDayTaskMgr.h"
#include "game/task/sevendays/views/SevenDayPages.h"
#include "ui/lists/ListInArea.h"
#include "ui/tips/QVIconTips.h"

#include <algorithm>

namespace {

// Each page passes its own key, so the two questions are told apart.
constexpr const char* discountPrompt = "promp_key_sday_diacount_purchase";
constexpr const char* rushBuyPrompt = "promp_key_sday_rushbuy_purchase";

// The day settles the event: an offer of day 10 is looked up in the record of flag 2.
const SevenDayRecord& recordOf(const SevenDayOfferRow& offer) {
    return gSevenDayTaskMgr->record(sevenDay::flagOf(offer.day));
}

// Asked when a button is clicked, and also for the text of the rush-buy button.
bool canPay(const SevenDayOfferRow& offer) { return gUser->checkItem("D", offer.cousume_diamond); }

/// Asks first; a player who is short of diamonds is led to the top-up.
void offerPurchase(const Scope& owner, const SevenDayOfferRow& offer, const char* prompt_key) {
    // Checked at the click rather than when the row was drawn, because the diamonds may have
    // changed since.
    if (!canPay(offer)) {
        createMsgBox(owner, {.text = "word_whetherRecharge"}, [](const MsgBoxAnswer& answer) {
            gJumpEntryMgr->goTo("payDiamond");
            answer.close();
        });
        // The top-up does not lead on to the purchase; the player has to press the button again.
        return;
    }
    const PurchaseOptions question{.box = {.text = "castle_upgradeImm", .prompt_key = prompt_key},
                                   .num = double(offer.cousume_diamond)};
    // Holds the offer by reference and is answered after this function has returned, so the offer
    // must be a row of the table and not a local copy.
    createPurchaseBox(owner, question, [&offer](const MsgBoxAnswer& answer) {
        gSevenDayTaskMgr->buy(offer);
        answer.close();
    });
}

/// Fills a line of caption, diamond and number.
void showPrice(Layout& page, const std::string& line, const Words& caption, int price) {
    page.part<Label>(line + ".caption").setText(caption);
    page.part<Label>(line + ".number").setText(Finished{text::of(price)});
    // After both texts are set, as their widths move the parts of the line.
    page.part<LayoutBox>(line).layOut();
}

/// Strikes a price line through twice, and `overhang` beyond its ends.
void addDiscountLine(Node& line, float overhang) {
    auto& strokes = line.add(std::make_unique<Shapes>(), 1);
    // Takes the size as it is now, so showPrice has to fill and lay out the line first. At 100 by
    // 20 with an overhang of 5, the strokes run from -5 to 105 at heights 8 and 12.
    const auto [width, height] = line.size();
    for (const float y : {height / 2 - 2, height / 2 + 2})
        strokes.line({-overhang, y}, {width + overhang, y}, QVColor::orange);
}

/// Draws now, and whenever the record changes.
void follow(Node& page, const std::function<void()>& draw) {
    // The page's scope owns the connection, which matters because `draw` refers to parts of that
    // page.
    gSevenDayTaskMgr->changed.connect(page.scope(), draw);
    // `changed` tells only of later changes, so the first state has to be drawn here.
    draw();
}

std::unique_ptr<Node> createDiscountRow(const SevenDayOfferRow* offer) {
    auto made = Layout::load("sevenDayDiscountRow.layout");
    // The callbacks keep this reference. It stays valid when `made` is returned, as only the
    // pointer moves and not the layout.
    Layout& row = *made;
    row.setName(offer->id);
    showSevenDayGoods(row, offer->item);
    auto& discount =
        row.part("discount").make<RichText>(RichTextOptions{.size = 18, .color = QVColor::orange});
    discount.setMarkup(_TM("Sdaytask_tips11", offer->discount()));
    discount.align({0, 0.5f}, {0, 0});
    showPrice(row, "formerPrice", _TC("Sdaytask_tips5"), offer->oringin_price);
    // Follows showPrice, which settles the width that is struck through.
    addDiscountLine(row.part("formerPrice"), 0);
    row.part<Label>("price").setText(Finished{text::of(offer->cousume_diamond)});
    row.part<QVButton>("btnBuy").onClicked(
        [&row, offer] { offerPurchase(row.scope(), *offer, discountPrompt); });

    follow(row, [&row, offer] {
        const SevenDayRecord& record = recordOf(*offer);
        // Keeps the count within the limit: 4 purchases with a limit of 3 read "3/3".
        const int bought = std::min(record.timesBought(*offer), offer->limit);
        row.part<Label>("bought").setText(
            Finished{text::of(_TC("word_purchaseTimes"), " ", bought, "/", offer->limit)});
        // The button and the sold-out mark take turns: the same test shows one and hides the
        // other.
        row.part("btnBuy").setVisible(!record.isSoldOut(*offer));
        row.part("soldOut").setVisible(record.isSoldOut(*offer));
    });
    return made;
}

}  // namespace

std::unique_ptr<Node> createSevenDayDiscountView(int day) {
    auto page = std::make_unique<Node>();
    page->setSize({sevenDayPageWidth, sevenDayPageHeight});
    // The rows come sorted by type and index and keep that order after a purchase, since each row
    // only redraws itself.
    addListIn(*page).initWithArray(sevenDay::getBuyCfgData(day, TAB_TYPE::DISCOUNT), createDiscountRow);
    return page;
}

std::unique_ptr<Node> createSevenDayRushBuyView(int day) {
    // The page shows the first offer only. A day without one throws here, so this page is for days
    // whose getPanels contains RUSH_BUY.
    const SevenDayOfferRow& offer = *sevenDay::getBuyCfgData(day, TAB_TYPE::RUSH_BUY).at(0);
    auto made = Layout::load("sevenDayRushBuy.layout");
    Layout& page = *made;
    QVButton& goods = page.part<QVButton>("btnGoods");
    // The offer is a row of the table, so the reference outlasts this function.
    goods.onClicked([&goods, &offer] {
        gTips->show({.data = DailyTaskTips{.reward = offer.item, .show = true}, .obj = goods});
    });
    showPrice(page, "formerPrice", _TC("Sdaytask_tips4"), offer.oringin_price);
    // Here the strokes reach 5 beyond each end of the line.
    addDiscountLine(page.part("formerPrice"), 5);
    showPrice(page, "price", _TC("Sdaytask_tips5"), offer.cousume_diamond);

    QVButton& buy = page.part<QVButton>("btnBuy");
    buy.onClicked([&page, &offer] { offerPurchase(page.scope(), offer, rushBuyPrompt); });
    follow(page, [&buy, &offer] {
        const bool isSoldOut = recordOf(offer).isSoldOut(offer);
        // A player short of diamonds gets the payment text, which fits the click: offerPurchase
        // then leads to the top-up. A sold-out offer keeps the buying text, whatever he owns.
        buy.setText(isSoldOut || canPay(offer) ? "word_buy" : "word_PAYMENT");
        // Being short of diamonds does not disable the button, or the way to the top-up would be
        // closed.
        buy.setIsEnabled(!isSoldOut);
    });
    return made;
}
