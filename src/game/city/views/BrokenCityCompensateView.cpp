/*
 * Shows the items a player gets after his city was taken, and lets him claim them. build lays out
 * the page, wires the buttons and asks the server for the list; the icons are drawn later in
 * refershUI, once that list has come. Confirming sends the claim and closes the screen without
 * waiting for the answer.
 */
#include "game/city/views/BrokenCityCompensateView.h"

#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "game/city/HCompensateCommand.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/icons/QVIcons.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

const ScreenRow<
    Mediator<BrokenCityCompensateView, REMOVE_BROKEN_CITY_COMPENSATE_VIEW, SC_BROKEN_CITY_COMPENSATE_DATA>>
    row{ScreenTable::City, 20};

}  // namespace

void BrokenCityCompensateView::build() {
    Layout& page = add(Layout::load("brokenCityCompensate.layout"));
    auto& close = page.part<FrameLayout>("panel").closeButton();
    close.setName("btnClose");
    close.onClicked([this] { removeUI(); });
    page.part<QVButton>("btnComfir").onClicked([this] {
        _GPHP<HCompensateProxy>()->requestGetBreakCityCompensate();
        removeUI();
    });
    // Must be set before the list is requested, since refershUI fills this node.
    items_ = page.part("items");
    _GPHP<HCompensateProxy>()->requestBreakCityCompensateItemList();
}

void BrokenCityCompensateView::refershUI() {
    // Old icons go first, so a second answer does not draw over them.
    items_->removeChildren();
    auto list = _GPHC<HCompensateCommand>()->item_list().entries();
    std::sort(list.begin(), list.end(),
              [](const auto& a, const auto& b) { return items[a.first].sort < items[b.first].sort; });
    // Centres the row on the node with 100 between icons: three items stand at -100, 0 and 100, a
    // single one at 0. An empty list draws nothing.
    float x = -50 * float(list.size() - 1);
    for (const auto& [id, count] : list) {
        items_->add(createIcon({.id = id, .num = count.number()}, {.tips = ShowTips{}})).setPosition({x, 0});
        x += 100;
    }
}
