#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/gifts/views/GuildGiftViewCell.h"
#include "game/guild/views/GuildFrame.h"
#include "game/shop/ShopMessages.h"
#include "ui/dialogs/RulesView.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <vector>

namespace {

/// See `GuildGift`.
class OldGuildGiftView : public GuildFrame {
public:
    OldGuildGiftView()
        : GuildFrame({.title = "union_gift", .style = FRAME_STYLE::eBig, .hasBackground = false}) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("oldGuildGift.layout"));
        page_->part<QVButton>("btnPay").onClicked([] { gGuildMgr->openView(ChargeMain{}); });
        page_->part<QVButton>("btnRules").onClicked([] {
            showRules({.data = {"union_gift_tips1", "union_gift_tips2", "union_gift_tips3"}});
        });
        page_->part<QVButton>("btnErase").onClicked([this] {
            if (guild().gifts().empty()) return showMsg("union_gift_tips11");
            gGuildMgr->help.cleanAllGift(whileOpen([this] { showWhetherEmpty(); }));
        });
        guild().changed.connect(scope(), [this] { showList(); });
        gGuildMgr->help.gotGifts.connect(scope(), [](const auto&) { gGuildMgr->help.getGiftView(); });
        gGuildMgr->help.getGiftView(whileOpen([this] { showWhetherEmpty(); }));
    }

    /// Whoever clears the last boxes away one by one knows that there are none.
    void showWhetherEmpty() { page_->part("nothing").setVisible(guild().gifts().empty()); }

    /// Those that run out first stand first.
    void showList() {
        std::vector<GuildGiftDataStruct> gifts = guild().gifts();
        std::ranges::stable_sort(gifts, {}, &GuildGiftDataStruct::time);
        auto& list = page_->part<ListView>("list");
        list.removeRows();
        for (const GuildGiftDataStruct& gift : gifts) list.addRow(std::make_unique<GuildGiftViewCell>(gift));
        if (!gifts.empty()) page_->part("nothing").setVisible(false);
    }

    Layout* page_ = nullptr;
};

const ViewRow<OldGuildGiftView> row{"app.View.Guild.GuildGiftView", GuildGift{}};

}  // namespace
