/*
 * Lets the king edit the notice, starting from the text that `HKingCommand` holds. Sending passes
 * the text to the proxy and closes the screen without waiting for an answer.
 */
#include "engine/layout/Layout.h"
#include "engine/widgets/TextField.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// The king writes his notice.
class KingdomSetNoticeView : public UiScreen<SHOW_KINGDOM_SET_NOTICE_VIEW> {
    void build() override {
        Layout& page = add(Layout::load("kingdomSetNotice.layout"));
        page.part<QVButton>("btnClose").onClicked([this] { removeUI(); });
        auto& notice = page.part<TextField>("notice");
        notice.setText(_GPHC<HKingCommand>()->getData().noticeMessage);
        page.part<QVButton>("btnSend").onClicked([this, &notice] {
            // The text is read before the screen closes, because the field belongs to it.
            _GPHP<HKingProxy>()->requestSetKingNotice(notice.text());
            removeUI();
        });
    }
};

static const ScreenRow<Mediator<KingdomSetNoticeView>> row{ScreenTable::World, 22};
