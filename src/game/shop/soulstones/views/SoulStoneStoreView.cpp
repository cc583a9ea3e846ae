/*
 * Shows the cards of the soul-stone store with a countdown and a paid reset. The first request,
 * the one at the end of the countdown and the reset all pass their answer to show, which replaces
 * the cards and starts the clock again. resets_ comes from the latest answer and decides the price
 * of the next reset.
 */
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "game/shop/Purchase.h"
#include "game/shop/soulstones/SoulStoneMgr.h"
#include "game/shop/soulstones/SoulStoneTables.h"
#include "game/shop/soulstones/views/SoulStoneCard.h"
#include "game/shop/stores/views/GoodsClock.h"
#include "game/shop/stores/views/StorePages.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/QVButton.h"

/// The soul stones of three heroes.
class SoulStoneStoreView : public Node {
public:
    SoulStoneStoreView() : page_(add(Layout::load("soulStoneStore.layout"))) {
        // Loaded before the cards are made, as each of them plays the animation of this name.
        engine().pictures().loadSheet("soul_stone_store");
        setSize(page_.size());
        page_.part<QVButton>("btnReset").onClicked([this] { askToReset(); });
        refreshView();
    }

private:
    SoulStoneMgr::StoreArrived shows() {
        return {scope(), [this](const SoulStoneStore& store) { show(store); }};
    }
    void refreshView() { gSoulStoneMgr->getSoulStoneStoreView(shows()); }

    void show(const SoulStoneStore& store) {
        resets_ = store.reset;
        page_.part("header").setVisible(true);
        auto& time = page_.part<Label>("timeLeft");
        time.setVisible(true);
        clock_.start(time, store.next_ref_time, {scope(), [this, &time] {
                                                     time.setVisible(false);
                                                     refreshView();
                                                 }});
        Node& cards = page_.part("cards");
        cards.removeChildren();
        float x = 0;
        for (const SoulStoneSlot& slot : store.slots) {
            // Slots that would start at or beyond the right edge are dropped: with a width of 900
            // and cards of 300, x reaches 900 after three.
            if (x >= cards.size().width) break;
            auto& card = cards.make<SoulStoneCard>(slot);
            card.setPosition({x, 0});
            x += card.size().width;
        }
    }

    void askToReset() {
        // After 2 resets this is the price of the third. No price means that the last one is used
        // up, and only a message is shown.
        const auto price = soulStoneResetPrice(resets_ + 1);
        if (!price) return showMsg("msg_code_1293");
        purchase(scope(), {.price = {{"D", *price}}, .promptKey = "soul_stone_refresh_promt_key"},
                 [this] { gSoulStoneMgr->refreshSoulStone(shows()); });
    }

    Layout& page_;
    GoodsClock clock_;
    int resets_ = 0;
};

static const StorePageRow<SoulStoneStoreView> row{"STONESTORE"};
