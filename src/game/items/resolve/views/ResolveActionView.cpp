/*
 * Puts a tab bar above the pages on which items are sold and switches between these pages. A page
 * is built when it is first asked for and afterwards only hidden, so its picks are still there
 * when it is shown again.
 */
#include "game/items/resolve/views/ResolveActionView.h"

#include "core/language/LangManager.h"
#include "core/language/Languages.h"
#include "game/items/ItemsMessages.h"
#include "game/items/resolve/views/ResolvePage.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVTabBar.h"

namespace {

const ViewRow<ResolveActionView> row{"app.View.Bag.ResolveActionView", ResolveAction{}};

constexpr float tabHeight = 40, tabMargin = 13;

}  // namespace

ResolveActionView::ResolveActionView()
    : QVCommonFrame({.title = "word_sell", .style = FRAME_STYLE::eBig, .subContSize = {0, tabHeight}}) {}

void ResolveActionView::createBase() {
    const bool isChinese = gLanguage->bolMatchCurLang({LANG_CONFIG::ZH, LANG_CONFIG::TW});
    const LabelOptions caption{.text = "word_rankEq",
                               .size = isChinese ? QVFont::qv_20 : QVFont::qv_18,
                               .color = QVColor::ricewhite};
    const Size room = content().size();
    // The margin is left free on both sides: a room 800 wide gives tabs of 774.
    auto& tabs = content().add(
        createTabBar<QVTabBarEx>({.data = {{caption}}, .size = {room.width - 2 * tabMargin, tabHeight}}));
    tabs.align(anchor::leftTop, {tabMargin, room.height});
    // Connected before the first selection, which may already call it. Tab numbers are used as
    // Page values, so they have to agree with the enum.
    tabs.tabClicked.connect(scope(), [this](int tab) { createTabView(Page(tab)); });
    tabs.setSelectIndex(militaryEquip);
}

void ResolveActionView::createTabView(Page page) {
    if (!pages_.contains(page))
        pages_[page] =
            &content().make<ResolvePage>(page == militaryEquip ? rankEquipResolve : lordEquipResolve);
    for (const auto& [number, node] : pages_) node->setVisible(number == page);
}
