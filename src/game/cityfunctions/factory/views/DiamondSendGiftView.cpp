/*
 * Lets the player pick friends and send gifts to them. The choice object holds who is ticked and
 * which friends are listed; the boxes, the search field and the remove buttons change that object
 * and then call one refresh, which draws both lists from it. The panels are made once the
 * manager's data has arrived. Sending hands the chosen ids to the manager, and its answer ends the
 * search display and shows a message.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/TextField.h"
#include "game/cityfunctions/factory/DiamondFactoryMgr.h"
#include "game/cityfunctions/factory/FactoryMessages.h"
#include "game/cityfunctions/factory/GiftChoice.h"
#include "game/cityfunctions/factory/views/FactoryParts.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/lists/QVScrollList.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

/// Sends gifts: all friends with a box to tick on the left, the chosen ones on the right.
class DiamondSendGiftView : public QVCommonFrame {
public:
    DiamondSendGiftView() : QVCommonFrame({.title = "DF_tips1", .style = FRAME_STYLE::eBig}) {}

private:
    void createBase() override {
        gDiamondFactoryMgr->updateData({scope(), [this] { createPanels(); }});
    }

    void createPanels() {
        page_ = &content().add(Layout::load("factorySendGift.layout"));
        // Both lists have to exist before the first refresh, which fills them without a check.
        createLeftNode();
        chosen_ = &addFactoryList(page_->part("chosen"));
        gDiamondFactoryMgr->changed.connect(scope(), [this] { refresh(); });
        refresh();
    }

    void createLeftNode() {
        friends_ = &addFactoryList(page_->part("friends"));
        addRuleText(page_->part("rules"), "DF_rule_tips2");
        page_->part<CheckBox>("all").changed.connect(scope(), [this](bool ticked) {
            // The choice changes first and the refresh follows, as in the other handlers. In the
            // reverse order the lists would show the state before the tick.
            choice_.chooseAll(ticked);
            refresh();
        });
        auto& field = page_->part<TextField>("search");
        field.changed.connect(scope(), [this, &field] {
            choice_.search(text::trimmed(field.text()));
            refresh();
        });
        // Ending the input shows the finds if some text is left after trimming. A field with just
        // spaces counts as empty and turns them off.
        field.ended.connect(scope(), [this, &field] { showFinds(!text::trimmed(field.text()).empty()); });
        page_->part<QVButton>("btnSendGifts").onClicked([this] {
            gDiamondFactoryMgr->sentGiftTo(choice_.chosen(), {scope(), [this] { onSent(); }});
        });
    }

    void onSent() {
        // This refreshes the lists too, so they are up to date when the message appears.
        showFinds(false);
        showMsg("M_box_tips10");
    }

    void showFinds(bool shown) {
        choice_.showFinds(shown);
        refresh();
    }

    void choose(const std::string& id, bool chosen) {
        choice_.choose(id, chosen);
        refresh();
    }

    void refresh() {
        // One copy of the chosen ids serves the whole refresh, so the ticks, the right list, the
        // count and the button agree.
        const std::set<std::string> chosen = choice_.chosen();
        showCells(*friends_, choice_.listed(), [this](const std::string& id) {
            auto row = createCell("factoryFriend.layout", id);
            // The id is captured by value, because the row outlives this call.
            row->part<CheckBox>("tick").changed.connect(scope(), [this, id](bool on) { choose(id, on); });
            return row;
        });
        // showCells leaves existing rows untouched, so their ticks are written here for old and
        // new rows alike. Removing a friend on the right thus unticks him on the left. The cast
        // holds because createCell makes every row of this list as a Layout.
        for (const QVScrollList::Item& row : friends_->getAllBindItems())
            static_cast<Layout*>(row.node)->part<CheckBox>("tick").setChecked(chosen.contains(row.key));
        showCells(*chosen_, chosen, [this](const std::string& id) {
            auto cell = createCell("factoryChosenFriend.layout", id);
            cell->part<QVButton>("btnRemove").onClicked([this, id] { choose(id, false); });
            return cell;
        });
        page_->part("noFriends").setVisible(gDiamondFactoryMgr->getFriendList().empty());
        page_->part<Label>("chosenCount")
            .setText(Finished{text::of(_TC("DF_tips2").text, " ", chosen.size())});
        // With nobody chosen there is nothing to send, so sentGiftTo isn't reached from the button
        // with an empty set.
        page_->part<QVButton>("btnSendGifts").setIsEnabled(!chosen.empty());
    }

    static std::unique_ptr<Layout> createCell(const char* file, const std::string& id) {
        // The id has to be in the friend list, since a map's at throws for a key that is missing.
        const FactoryFriend& lord = gDiamondFactoryMgr->getFriendList().at(id);
        return createLordCell(file, lord.fname, lord.img, lord.head);
    }

    GiftChoice choice_{gDiamondFactoryMgr->getFriendList()};
    Layout* page_ = nullptr;
    QVScrollList *friends_ = nullptr, *chosen_ = nullptr;
};

static const ViewRow<DiamondSendGiftView> row{"app.city.view.DiamondSendGiftView", DiamondSendGift{}};
