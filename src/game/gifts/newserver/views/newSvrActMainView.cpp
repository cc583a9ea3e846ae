/*
 * Opens the window of the new server's events, with a list of tabs and the page of the chosen one.
 * Both signals of the manager lead to refresh(), which compares the names from listTabs() with
 * those on the screen, rebuilds the list if they differ and then calls select(). That marks the
 * tab and replaces the page only when another one is chosen, so an open page survives new data and
 * updates itself.
 */
#include "engine/layout/Layout.h"
#include "game/activity/ActivityMessages.h"
#include "game/gifts/invitations/views/InviteFriendView.h"
#include "game/gifts/newserver/newServerActivityMgr.h"
#include "game/gifts/newserver/views/CodePage.h"
#include "game/gifts/newserver/views/GoalsPage.h"
#include "game/gifts/newserver/views/SingleMonthCard.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Views.h"

#include <algorithm>

namespace {

constexpr const char *monthCard = "month_card", *codes = "activation_code", *friends = "Invitation_tips4";

/// The month card, then all that the server tells of, in its order, and last the invitations.
std::vector<std::string> listTabs() {
    std::vector<std::pair<int, std::string>> goals;
    for (const auto& [kind, record] : gNewServerActivityMgr->getData()) goals.emplace_back(record.i, kind);
    // Sorted by the record's i alone; kinds with the same i keep the order in which getData()
    // lists them.
    std::ranges::stable_sort(goals, {}, &std::pair<int, std::string>::first);
    std::vector<std::string> tabs{monthCard};
    for (const auto& [place, kind] : goals)
        if (kind != monthCard && kind != friends) tabs.push_back(kind);  // these have records of their own
    // Without a record of the invitations there is no tab for them.
    if (gNewServerActivityMgr->invitations.record()) tabs.push_back(friends);
    return tabs;
}

/// The events of a new server, on the left, and the page of the chosen one.
class newSvrActMainView : public QVCommonFrame {
public:
    newSvrActMainView()
        : QVCommonFrame({.title = "word_newServer", .style = FRAME_STYLE::eBig, .hasBackground = false}) {}

private:
    void createBase() override {
        // Frame and list must exist before the first refresh(), and the signals must be connected
        // before updateAll() asks for new data.
        frame_ = &content().add(Layout::load("themeActivity.layout"));
        list_ = &addListIn(frame_->part("entries"), {0, 5});
        gNewServerActivityMgr->changed.connect(scope(), [this] { refresh(); });
        gNewServerActivityMgr->invitations.changed.connect(scope(), [this] { refresh(); });
        refresh();
        gNewServerActivityMgr->updateAll();
    }

    void refresh() {
        if (const auto tabs = listTabs(); tabs != tabs_) {
            tabs_ = tabs;
            list_->initWithArray(tabs_, [this](const std::string& tab) { return createTab(tab); });
        }
        // Keeps the chosen tab if it is still there. Otherwise, as on opening, the month card is
        // shown, which listTabs() puts first in any case.
        select(std::ranges::count(tabs_, shown_) ? shown_ : monthCard);
    }

    std::unique_ptr<Layout> createTab(const std::string& tab) {
        auto cell = Layout::load("exchangeShopEntry.layout");
        cell->setName("tab_" + tab);
        cell->part<Label>("name").setText(Words::key(tab == monthCard ? "word_card" : tab));
        cell->onTap([this, tab] { select(tab); });
        return cell;
    }

    void select(const std::string& tab) {
        // The marks are set before the check below, because a rebuilt list needs them even when
        // the tab is the same. The cast holds since createTab() makes a Layout for each entry.
        for (const auto& item : list_->getAllBindItems())
            static_cast<Layout*>(item.node)->part("selected").setVisible(item.node->name() == "tab_" + tab);
        if (tab == shown_) return;
        shown_ = tab;
        Node& area = frame_->part("page");
        area.removeChildren();
        area.add(createPage(tab));
    }

    std::unique_ptr<Node> createPage(const std::string& tab) {
        if (tab == monthCard) return createSingleMonthCard();
        if (tab == friends) return std::make_unique<InviteFriendView>(frame_->part("page").size());
        if (tab == codes) return createCodeArea("newServerCodes.layout");
        // Looks the record up on each call instead of keeping a pointer, as the manager's data can
        // change under an open page. A kind that has gone gives null, and the page then leaves its
        // contents alone. The name is captured by value because the parameter ends with this call.
        const auto goals = [tab]() -> const NewServerGoals* {
            const auto& all = gNewServerActivityMgr->getData();
            const auto found = all.find(tab);
            return found == all.end() ? nullptr : &found->second;
        };
        return std::make_unique<GoalsPage>(GoalsPageOptions{.layout = "newServerGoals.layout",
                                                            .goalLayout = "newServerGoal.layout",
                                                            .kind = tab,
                                                            .banner = "new_server_banner_" + tab + ".png",
                                                            .goals = goals,
                                                            .close = [this] { onClose(); }});
    }

    Layout* frame_ = nullptr;
    QVScrollList* list_ = nullptr;
    std::vector<std::string> tabs_;
    std::string shown_;
};

const ViewRow<newSvrActMainView> row{"app.newServerActivity.view.newSvrActMainView", NewSvrActMain{}};

}  // namespace
