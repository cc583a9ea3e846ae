/*
 * Shows how many scrolls of both kinds and how many diamonds the player has, and holds the close
 * and return buttons, whose clicks the owner handles. A change in the bag or in the player's score
 * data leads to `refresh()`, which reads all three counts again. The bar slides between its home
 * at the origin and a place above it.
 */
#include "game/hero/summon/views/SummonTopBar.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/items/ItemAccessMessages.h"
#include "game/items/UserItemMgr.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr float slideSeconds = 0.7f;
constexpr int slideTag = 1;
// Each id names both the item in the bag and its counter in the layout, as in "CALL_REEL1.btnAdd",
// so the two must stay the same.
constexpr const char *normalScroll = "CALL_REEL1", *topScroll = "CALL_REEL2";

}  // namespace

SummonTopBar::SummonTopBar() : page_(add(Layout::load("summonTopBar.layout"))) {
    setName("topBar");
    for (const char* scroll : {normalScroll, topScroll})
        page_.part<QVButton>(text::of(scroll, ".btnAdd")).onClicked([scroll] {
            gItemMgr->openView(ItemAccess{.item = scroll});
        });
    page_.part<QVButton>("D.btnAdd").onClicked([] { gJumpEntryMgr->goTo("payDiamond"); });
    for (const Data& counts : {UserItemMgr::bag(), gUser->getUserInfo()["score"]}) {
        counts.bindUpdate(scope(), [this](const auto&, const auto&) { refresh(); });
        counts.bindUpdateTo(scope(), [this](const auto&, const auto&) { refresh(); });
    }
    refresh();
}

void SummonTopBar::refresh() {
    const auto show = [this](const char* counter, Finished count) {
        page_.part<Label>(text::of(counter, ".count")).setText(std::move(count));
        // A new count can be wider or narrower than the old one, so the counter is laid out again
        // after its text is set.
        page_.part<LayoutBox>(counter).layOut();
    };
    show(normalScroll, _N(gItemMgr->getItemById(normalScroll)));
    show(topScroll, {text::of(gItemMgr->getItemById(topScroll))});
    show("D", {text::of(gUser->getItem("D"))});
}

QVButton& SummonTopBar::closeButton() const { return page_.part<QVButton>("btnClose"); }

QVButton& SummonTopBar::returnButton() const { return page_.part<QVButton>("btnReturn"); }

void SummonTopBar::offerReturn(bool offers) {
    closeButton().setVisible(!offers);
    returnButton().setVisible(offers);
}

void SummonTopBar::slideOut() {
    returnButton().setIsEnabled(false);
    // The stripes give the distance: moving up by their height takes them just out of the place
    // they had.
    const float height = page_.part("stripes").size().height;
    run(act::sequence({act::moveTo(slideSeconds, {0, height}), act::hide()}), slideTag);
}

void SummonTopBar::slideIn(std::function<void()> arrived) {
    run(act::sequence(
            {act::show(), act::moveTo(slideSeconds, {}), act::call([this, arrived = std::move(arrived)] {
                 // The button comes on before the callback runs, so `arrived` finds the bar ready
                 // for use and may still switch the button off again.
                 returnButton().setIsEnabled(true);
                 arrived();
             })}),
        slideTag);
}
