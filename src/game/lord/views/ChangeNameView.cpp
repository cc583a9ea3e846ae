#include "engine/layout/Layout.h"
#include "game/items/ItemsMessages.h"
#include "game/lord/LordViewMessages.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

namespace {

/// Offers to change the lord's name or his nickname. The dialog for the card decides how it is paid for.
class ChangeNameView : public UiScreen<SHOW_CHANGENAMEVIEW> {
    void build() override {
        auto& page = add(Layout::load("change_name_view.layout"));
        page.part("frame").onTap([] {});  // only a tap outside closes the screen
        page.part<QVButton>("btnClose").onClicked([] { _GSN(REMOVE_CHANGENAMEVIEW{}); });
        page.part<QVButton>("btnName").onClicked([this] { useCard("CN1"); });
        page.part<QVButton>("btnNickName").onClicked([this] { useCard("CN2"); });
    }

    void useCard(const char* card) {
        _GSN(SHOW_USE_ONE_ITEM_VIEW{.itemId = card, .itemNum = 1, .isDiamond = 2});
        removeUI();
    }
};

const ScreenRow<Mediator<ChangeNameView, REMOVE_CHANGENAMEVIEW>> row{ScreenTable::Common, 80};

}  // namespace
