/*
 * Builds the reward centre's page for the `server_start` rewards and registers its tab. The page
 * first asks `ServerStartMgr` for its data and makes the rows only when the answer is there. From
 * then on the manager's `changed` signal runs `refresh`, which alters the rows that stand there
 * and makes no new ones. A press on a row's button goes to the manager and changes nothing here by
 * itself.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/text/RichText.h"
#include "game/activity/welfare/views/RewardCentreTabs.h"
#include "game/gifts/serverstart/ServerStartMgr.h"
#include "game/gifts/serverstart/ServerStartTable.h"
#include "game/update/Updater.h"
#include "ui/lists/ListInArea.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/widgets/CaptionedLine.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

/// The server's time of day, which runs on until the end of its day.
void showServerClock(Layout& page, double dayEnd) {
    // The date is taken once and captured, while the time is worked out at each call: 3600 seconds
    // before `dayEnd` it is 86400 - 3600 = 82800 seconds into the day. Once `dayEnd` is reached
    // the line keeps its last text, since the captured date would no longer fit.
    const auto show = [&page, dayEnd, date = getTimeString(getServerTime(), TimeForm::Date)] {
        constexpr double day = 86400;
        const double left = dayEnd - getServerTime();
        if (left > 0) showLine(page, "clock", "server_time", text::of(date, ' ', getTimeString(day - left)));
    };
    show();
    page.every(1, show);
}

/// The rewards of the server's first days, each with its day and how far it is.
class ServerStartView : public Node {
public:
    explicit ServerStartView(Size room) : page_(&add(Layout::load("serverStart.layout"))) {
        setSize(room);
        page_->part("content").setVisible(false);
        gServerStartMgr->getUserData({scope(), [this] { build(); }});
    }

private:
    void build() {
        page_->part("content").setVisible(true);
        page_->part("banner").setVisible(!gUpdater->isNeedDownloadPackage());
        Node& place = page_->part("description");
        auto& description = place.make<RichText>(
            RichTextOptions{.size = 16, .color = QVColor::ricewhite, .width = place.size().width});
        description.setMarkup(_T("NewserverEvent_6").text);
        description.align(anchor::leftTop, {0, place.size().height});
        page_->part<Label>("serverDay").setText(_T("NewserverEvent_3", ServerStartMgr::today()));
        showServerClock(*page_, gServerStartMgr->info().dayEnd);

        QVScrollList& list = addListIn(page_->part("list"), {0, 2});
        // The table's keys are texts, but the manager counts in whole numbers; a key that isn't a
        // number would become 0.
        for (const auto& [number, reward] : server_start)
            addRow(list, text::toWhole(number).value_or(0), reward);
        list.layout();
        // Connected only now, as `refresh` walks over the rows made above; the direct call then
        // gives them their first state.
        gServerStartMgr->changed.connect(scope(), [this] { refresh(); });
        refresh();
    }

    void addRow(QVScrollList& list, int number, const ServerStartRow& row) {
        auto cell = Layout::load("serverStartRow.layout");
        cell->setName(text::of("reward", number));
        cell->part<Label>("day").setText(_T("NewserverEvent_4", row.day));
        // A copy, since the table is constant; the stable sort keeps the table's order among items
        // of equal `sort`.
        Amounts<double> rewards = row.reward;
        std::ranges::stable_sort(rewards, {}, [](const auto& reward) { return items[reward.first].sort; });
        cell->part("rewards").add(createRewardIcons(rewards, {.iconSize = 70, .gap = 20, .inList = true}));
        cell->part<QVButton>("button").onClicked([number] { gServerStartMgr->getReward(number); });
        // Taken before the move below, which hands the cell to the list; the map only points to
        // it.
        rows_[number] = cell.get();
        list.addBindNode(text::of(number), std::move(cell));
    }

    void refresh() {
        using enum ServerStartState;
        const ServerStartInfo& info = gServerStartMgr->info();
        for (const auto& [number, row] : rows_) {
            row->part("offer").setVisible(info.list.has_value());
            // A reward that the list doesn't name counts as not yet reached, and so does each one
            // while there is no list.
            const auto state = info.list && info.list->contains(number) ? info.list->at(number) : NotYet;
            row->part("button").setVisible(state == NotYet || state == Claimable);
            row->part<QVButton>("button").setIsEnabled(state == Claimable);
            row->part("today").setVisible(state == Claimable);
            if (state == Claimable) countDownTo(row->part<Label>("timeLeft"), info.dayEnd);
            row->part("taken").setVisible(state == Taken);
            row->part("expired").setVisible(state == Expired);
        }
    }

    Layout* page_;
    std::map<int, Layout*> rows_;  ///< by the rewards' numbers
};

// The tab's condition: the 30th day is still in, the 31st is out.
bool isServerNew() {
    constexpr int lastDay = 30;
    return ServerStartMgr::today() <= lastDay;
}
const RewardCentreTabs::Entry tab{"SERVER_START",
                                  {"word_SERVER_START_MB", createCentrePage<ServerStartView>,
                                   []() -> RedTip& { return gServerStartMgr->waiting; }, isServerNew}};

}  // namespace
