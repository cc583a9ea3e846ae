/*
 * Shows the titles with the lord's progress, a switch for the `show` flag and the way to the shop.
 * The rows are built at once from the table, and their progress is filled in when the server has
 * answered. From then on the view keeps its own copy of the standing, which both gains and the
 * switch change, each followed by redraw().
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/lord/FineryMessages.h"
#include "game/lord/peerage/PeerageMessages.h"
#include "game/lord/peerage/PeerageMgr.h"
#include "game/lord/peerage/PrestigeTables.h"
#include "game/lord/peerage/views/PeerageRow.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <optional>

namespace {

/// The titles of the peerage and how far the lord has come.
class PeerageView : public QVCommonFrame {
public:
    PeerageView() : QVCommonFrame({.title = "word_PRESTIGE", .style = FRAME_STYLE::eBig}) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("peerage.layout"));
        auto& titles = page_->part<ListView>("titles");
        int level = 1;
        // A level with a need of 0 gets no row, so positions and levels can differ: if only level
        // 1 needs 0, position 1 holds level 2.
        for (; prestigeTitles.find(text::of(level)); ++level)
            if (prestigeTitles[text::of(level)].prestige_need > 0)
                titles.addRow(std::make_unique<PeerageRow>(level));
        titles.scrollToTop();
        titles.clicked.connect(scope(), [this](Node&, int position) { select(position); });
        select(1);
        for (const char* part : {"switch", "switchLabel"}) page_->part(part).onTap([this] { switchShown(); });
        // Until the server has answered, the shop opens as for rank 1.
        page_->part<QVButton>("btnShop").onClicked(
            [this] { gPeerageMgr->openView(PeerageShop{nobility_ ? nobility_->lv : 1}); });
        gPeerageMgr->getNobilityView(scope(), [this](const Nobility& nobility) {
            nobility_ = nobility;
            redraw();
            // Connected only now, because follow() changes the standing and needs one to be there.
            gPeerageMgr->gained.connect(scope(), [this](const PrestigeGain& gain) { follow(gain); });
        });
    }

    PeerageRow& row(int position) const {
        // The cast holds because createBase() puts nothing but PeerageRow into this list.
        return static_cast<PeerageRow&>(page_->part<ListView>("titles").row(position));
    }
    int rowCount() const { return page_->part<ListView>("titles").rowCount(); }

    void select(int position) {
        for (int i = 1; i <= rowCount(); ++i) row(i).select(i == position);
    }

    void redraw() {
        for (int i = 1; i <= rowCount(); ++i) row(i).show(*nobility_);
        page_->part<Label>("total").setText(Finished{text::of(nobility_->exp)});
        page_->part<Sprite>("switch").setPicture(nobility_->show ? "button_groupbtn_pressed.png"
                                                                 : "button_groupbtn_normal.png");
    }

    void follow(const PrestigeGain& gain) {
        nobility_->exp += gain.addExp;
        nobility_->lv = gain.lv;
        redraw();
        // A new title moves the selection to the one after it: reaching 4 selects the row of level
        // 5. The search goes by level, since positions can differ from it. At the last title no
        // row fits, and the selection stays.
        for (int i = 1; gain.isNewTitle && i <= rowCount(); ++i)
            if (row(i).level() == gain.lv + 1) select(i);
    }

    void switchShown() {
        if (!nobility_) return;
        gPeerageMgr->showNobility(scope(), !nobility_->show, [this] {
            // The flag turns over in the answer and not at the tap, so a refusal leaves the switch
            // as it was.
            nobility_->show = !nobility_->show;
            redraw();
        });
    }

    Layout* page_ = nullptr;
    std::optional<Nobility> nobility_;  ///< nothing until the server has answered
};

const ViewRow<PeerageView> row{"app.View.Peerage.PeerageView", Peerage{}};

}  // namespace
