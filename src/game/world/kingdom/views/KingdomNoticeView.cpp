/*
 * Shows the king's notice, and to the king also a button that opens the editor. `build` sets up
 * the page and asks the server, then `refershUI` shows the text that `HKingCommand` already holds;
 * it can run again at any time to show a newer one.
 */
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// What the king has to say to his kingdom.
class KingdomNoticeView : public UiScreen<SHOW_KINGDOM_NOTICE_VIEW> {
    void build() override {
        // Must be set before `refershUI` runs, which uses `page_` without a test.
        page_ = &add(Layout::load("kingdomNotice.layout"));
        page_->part<QVButton>("btnClose").onClicked([this] { removeUI(); });
        auto& write = page_->part<QVButton>("btnWrite");
        write.setVisible(_GPHC<HKingCommand>()->isKing());
        write.onClicked([] { _GSN(SHOW_KINGDOM_SET_NOTICE_VIEW{}); });
        _GPHP<HKingProxy>()->requestGetKingNotice(options().kingdom);
        refershUI();
    }

public:
    void refershUI() override {
        const std::string& notice = _GPHC<HKingCommand>()->getData().noticeMessage;
        auto& list = page_->part<ListView>("text");
        // Drops the old text first, or each refresh would add another copy below it.
        list.removeRows();
        list.addRow(
            createLabel({.text = notice.empty() ? Words("kingdom_notice_none") : Words(Finished{notice}),
                         .size = QVFont::qv_22,
                         .color = QVColor::ricewhite,
                         .box = {list.size().width, 0}}));
    }

private:
    Layout* page_ = nullptr;
};

static const ScreenRow<Mediator<KingdomNoticeView, void, SC_READ_NOTICE_DATA>> row{ScreenTable::World, 21};
