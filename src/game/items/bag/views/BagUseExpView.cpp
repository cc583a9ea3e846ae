/*
 * Builds a list with one cell per hero the player has and lets each be fed with `item_`.
 * `createBase` takes the heroes from the store in sorted order; `createCell` gives each cell a
 * tap, which opens the amount dialog, and a hold, which feeds through `gHeroMgr`. Both ways are
 * handed the same `redraw` callback, by which a `HeroExpUsed` comes back to the cell as a new
 * level and bar. The cells keep their order when levels change.
 */
#include "game/items/bag/views/BagUseExpView.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/hero/HeroAttributes.h"
#include "game/hero/HeroMgr.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "ui/icons/QVCommonIcon.h"
#include "ui/lists/QVScrollList.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/ExpBar.h"
#include "ui/widgets/Hold.h"
#include "ui/widgets/QVProgressBar.h"

#include <algorithm>

namespace {

const ViewRow<BagUseExpView> row{"app.View.Bag.BagUseExpView", BagUseExp{"EXPH3"}};

/// A hero's portrait with his level, and the bar of his experience inside that level.
class HeroExpCell : public Node {
public:
    explicit HeroExpCell(const HeroRecord& hero) {
        Layout& page = add(Layout::load("bagUseExpCell.layout"));
        setSize(page.size());
        setName(hero.id);
        portrait_ =
            &page.part("portrait")
                 .add(createCommonIcon({.icon = "avatar_" + hero.id + ".png", .hero = {{.lv = hero.lv}}}));
        page.part<Label>("name").setText(_T("hero_name_" + hero.id));
        page.part<Sprite>("expIcon").setPicture(expIconImage());
        bar_ = &page.part<QVProgressBar>("bar");
        showExp(hero, false);
    }

    void callBackHeroLvUpByItem(const HeroExpUsed& used) {
        portrait_->setHeroLv(used.lv);
        // The bar needs only level and experience, so a partial record will do; an `lvUpNum` of 1
        // or more marks a new level.
        showExp({.lv = used.lv, .exp = used.exp}, used.lvUpNum > 0);
    }

private:
    void showExp(const HeroRecord& hero, bool isNewLevel) {
        const auto [exp, span] = hero::getLvExpRate(hero);
        showLevelExp(*bar_, exp, span, isNewLevel);
    }

    QVCommonIcon* portrait_;
    QVProgressBar* bar_;
};

}  // namespace

void BagUseExpView::createBase() {
    Layout& page = content().add(Layout::load("bagUseExp.layout"));
    page.part<Label>("cap").setText(Finished{text::of(_TC("word_heroLvCap"), " ", gLordMgr->getLordLv())});
    page.part<Label>("hint").setText(_TC("practice_longPress"));

    std::vector<const HeroRecord*> byLevel = gHeroMgr->store.getSortHeroData().had;
    page.part("list")
        .make<QVScrollList>(ScrollListOptions{.viewSize = {720, 318}, .gridSpace = {2, 2}})
        .initWithArray(byLevel, [this](const HeroRecord* hero) { return createCell(*hero); });
}

std::unique_ptr<Node> BagUseExpView::createCell(const HeroRecord& hero) const {
    auto cell = std::make_unique<HeroExpCell>(hero);
    // Bound to the cell's scope, because the answer may come when the list and its cells are gone.
    const Scoped<const HeroExpUsed&> redraw(
        cell->scope(), [cell = cell.get()](const HeroExpUsed& used) { cell->callBackHeroLvUpByItem(used); });
    const auto askCount = [this, id = hero.id, redraw] {
        // The count is read at the tap, as earlier feeding may have used the last one.
        if (gItemMgr->getItemById(item_) < 1) return showMsg("buy_this");
        // The hero is looked up afresh by id, so that the cap is worked out from his present
        // record and not from the one the list was built with.
        if (const HeroRecord* present = gHeroMgr->store.find(id))
            gHeroMgr->openView(HeroUseExp2{item_, id, hero::getCapCount(*present, item_), redraw});
    };
    onClick(*cell, askCount,
            [this, id = hero.id, redraw](int count) { gHeroMgr->actions.feed(id, item_, count, redraw); });
    return cell;
}
