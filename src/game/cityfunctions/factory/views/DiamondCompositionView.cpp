/*
 * Builds the page on which the player picks a recipe, starts a composition and collects its
 * diamonds. The constructor has DiamondFactoryMgr fetch the data and calls createBase() once it is
 * stored. After that the page is updated in two ways: the manager's changed signal redraws the
 * materials and the selected recipe, while takeComposition() copies the composition and restarts
 * the countdown. Both end in select(), which shows or hides parts by composition_, curIdx_ and
 * isFinished_.
 */
#include "game/cityfunctions/factory/views/DiamondCompositionView.h"

#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/cityfunctions/factory/DiamondFactoryMgr.h"
#include "game/cityfunctions/factory/FactoryMessages.h"
#include "game/cityfunctions/factory/FactoryTables.h"
#include "game/cityfunctions/factory/views/FactoryParts.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/QVScrollList.h"
#include "ui/widgets/QVAtlasNum.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr const char* timer = "DIAMOND_TIMER";

int recipeCount() { return static_cast<int>(factoryRecipes.size()); }

/// A material of a recipe, with the count held in red when it is short.
std::unique_ptr<Node> createNeed(const std::string& id, int need) {
    auto cell = Layout::load("factoryNeed.layout");
    cell->setName(id);
    cell->part("icon").add(createIcon({.id = id}, {.tips = ShowTips{}})).align(anchor::centre, {});
    // With 3 held of 5 needed the cell reads "3/" and "5"; with 5 or more held only the "5" is
    // left.
    const int held = gDiamondFactoryMgr->countOf(id);
    cell->part<Label>("held").setText(Finished{text::of(held, "/")});
    cell->part("held").setVisible(held < need);
    cell->part<Label>("need").setText(Finished{text::of(need)});
    cell->part<LayoutBox>("counts").layOut();
    return cell;
}

}  // namespace

DiamondCompositionView::DiamondCompositionView() {
    onEvent([](NodeEvent event) {
        // Each tick writes into page_, so the countdown must not go on after the page has left.
        if (event == NodeEvent::Exit) gTimer->stop(timer);
    });
    gDiamondFactoryMgr->updateData({scope(), [this] { createBase(); }});
}

void DiamondCompositionView::createBase() {
    page_ = &add(Layout::load("factoryComposition.layout"));
    createLeftNode();
    createRightNode();
    showMaterials();
    takeComposition();
    // Connected last, because the handler needs the finished page. The answer that led here has
    // already fired changed(), so it does not draw the page twice.
    gDiamondFactoryMgr->changed.connect(scope(), [this] {
        // The flag is only raised here, when the manager sees the composition end;
        // takeComposition() alone can lower it.
        isFinished_ = isFinished_ || gDiamondFactoryMgr->hasDiamondsWaiting();
        showMaterials();
        select(curIdx_);
    });
}

void DiamondCompositionView::createLeftNode() {
    page_->part<Label>("materialsTitle").setText(_TC("DF_tips3"));
    materials_ = &addFactoryList(page_->part("materials"));
    addRuleText(page_->part("noMaterials"), "DF_rule_tips2");
    addRuleText(page_->part("rules"), "DF_rule_tips1");
    page_->part<QVButton>("btnSend").onClicked([] { gDiamondFactoryMgr->openView(DiamondSendGift{}); });
}

void DiamondCompositionView::createRightNode() {
    page_->part<Label>("recipesTitle").setText(_TC("DF_tips5"));
    page_->part<Label>("progress").setText(Finished{_T("word_InSynthesis").text + "..."});
    auto& cards = page_->part<LayoutBox>("recipes");
    // Counts on recipes numbered from 1 without gaps. select() finds the cards again by the names
    // given here, such as "recipe2".
    for (int recipe = 1; recipe <= recipeCount(); ++recipe) {
        Layout& card = cards.add(Layout::load("factoryRecipe.layout"));
        card.setName(text::of("recipe", recipe));
        auto& amount = card.part<LayoutBox>("amount");
        amount.add(createAtlasNum({.cfgId = 3, .num = double(factoryRecipes[recipe].d)}));
        amount.layOut();
        card.onTap([this, recipe] { select(recipe); });
    }
    cards.layOut();
    // Both requests call this after the manager has stored the outcome, so takeComposition()
    // copies the new state. A request that fails leaves the page as it is.
    const Scoped<> take{scope(), [this] { takeComposition(); }};
    page_->part<QVButton>("btnCompose").onClicked([this, take] {
        gDiamondFactoryMgr->compositionDiamond(curIdx_, take);
    });
    page_->part<QVButton>("btnCollect").onClicked([take] {
        gDiamondFactoryMgr->getCompositionDiamond(take);
    });
}

void DiamondCompositionView::showMaterials() {
    const auto& materials = gDiamondFactoryMgr->getMaterialList();
    std::set<std::string> held;
    for (const auto& [id, count] : materials)
        if (count > 0) held.insert(id);
    showCells(*materials_, held, [](const std::string& id) {
        return createIcon({.id = id},
                          {.style = ICON_TYPE::LIGHT_ITEM, .tips = ShowTips{}, .isBgNotSwallow = true});
    });
    // showCells() gets only ids, so the counts are written here on each call. at() throws for a
    // key that the materials lack, and the unchecked cast relies on the cells being the item icons
    // made above.
    for (const QVScrollList::Item& cell : materials_->getAllBindItems())
        static_cast<Icon<ItemIconData>*>(cell.node)->data().num = materials.at(cell.key);
    page_->part("noMaterials").setVisible(materials.empty());
}

void DiamondCompositionView::showNeeds() {
    auto& needs = page_->part<LayoutBox>("needs");
    needs.removeChildren();
    for (const auto& [id, need] : factoryRecipes[curIdx_].item) needs.add(createNeed(id, need));
    needs.layOut();
    // Sets only whether the button can be pressed; select() decides whether it is seen.
    page_->part<QVButton>("btnCompose").setIsEnabled(gDiamondFactoryMgr->hasMaterialsFor(curIdx_));
}

void DiamondCompositionView::takeComposition() {
    composition_ = gDiamondFactoryMgr->getCompositionTime();
    // Part of a second counts as a whole one: an end at 1000 and a clock at 990.4 leave 10. An end
    // in the past gives 0, as does a time of 0, where isFinished_ turns true without effect
    // because select() treats the page as idle.
    const double left = std::max(0.0, std::ceil(composition_.time - getServerTime()));
    isFinished_ = left == 0;
    const auto showLeft = [this](double seconds) {
        page_->part<Label>("countDown").setText(Finished{getTimeString(seconds)});
    };
    // Sets the label at once, so it does not keep an old value until the first tick.
    showLeft(left);
    gTimer->start(timer, {.count = left, .endsAtZero = true}, scope(),
                  [showLeft](const Timer::Tick& tick) { showLeft(tick.counts); });
    // A composition brings its own recipe to the front; without one the player's selection stays.
    select(composition_.time > 0 ? composition_.type : curIdx_);
}

/// While there is a composition, only its own recipe shows a state.
void DiamondCompositionView::select(int recipe) {
    curIdx_ = recipe;
    for (int card = 1; card <= recipeCount(); ++card)
        page_->part(text::of("recipe", card, ".highlight")).setVisible(card == recipe);
    page_->part<Label>("duration").setText(Finished{getTimeString(factoryRecipes[recipe].time)});
    showNeeds();

    // When idle, a card shows the clock, its duration and btnCompose. With a composition of type
    // 2, selecting 2 shows the clock, the countdown and either progress or btnCollect, while
    // selecting 3 hides all six parts.
    const bool isIdle = composition_.time == 0, isOwn = !isIdle && composition_.type == recipe;
    const std::pair<const char*, bool> parts[] = {{"clock", isIdle || isOwn},
                                                  {"duration", isIdle},
                                                  {"btnCompose", isIdle},
                                                  {"countDown", isOwn},
                                                  {"progress", isOwn && !isFinished_},
                                                  {"btnCollect", isOwn && isFinished_}};
    for (const auto& [name, shown] : parts) page_->part(name).setVisible(shown);
}
