/*
 * Shows the race as a strip of tabs with the goals of the chosen one below. open() replaces the
 * content and asks the server for the race; the answer calls refresh(), which writes the time and
 * builds the rows. Callbacks for a tab are bound to the scope of its content, so they end when
 * another tab takes its place. The goals are those that both the table and the server know.
 */
#include "base/Log.h"
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/activity/welfare/views/RewardCentreTabs.h"
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/gifts/race/NewServerTable.h"
#include "game/gifts/race/OpenServerMgr.h"
#include "game/gifts/race/views/RaceRow.h"
#include "ui/lists/ListInArea.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/CaptionedLine.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <utility>

namespace {

/// The kinds of goals as tabs, and under the chosen one its goals with their rewards.
class OpenActivityView : public Node {
public:
    explicit OpenActivityView(const RewardCentreRoom& room)
        : close_(room.close), page_(&add(Layout::load("race.layout"))) {
        setSize(room.size);
        constexpr float pitch = 233;
        Node& strip = page_->part<ScrollView>("strip").content();
        const auto infos = payment_server_new::getTabInfo();
        for (const NewServerTab& info : infos) {
            Layout& tab = strip.add(Layout::load("raceTab.layout"));
            tab.setName("race" + info.key);
            // The size of tabs_ is read before the tab is added, so the tabs stand at 0, 233, 466
            // and so on.
            tab.setPosition({pitch * float(tabs_.size()), 0});
            auto& name = tab.part<Label>("name");
            name.setText(Words::key("news_activity_type_" + info.key));
            // A name that wraps to more height than the tab is shrunk to fit: 60 in a tab of 40
            // gives a scale of about 0.67. Shorter names keep their size.
            name.setScale(std::min(1.0f, tab.size().height / name.size().height));
            tab.onTap([this, info] { open(info); });
            tabs_.push_back(&tab);
        }
        strip.setSize({pitch * float(tabs_.size()), strip.size().height});
        if (!infos.empty()) open(infos.front());
    }

private:
    /// The frame stands there at once, and the goals come with the answer.
    void open(const NewServerTab& tab) {
        // A key that isn't a whole number counts as 0, the value type_ has before the first tab
        // opens. Choosing the shown tab again does nothing, which saves a request.
        const int type = static_cast<int>(text::toWhole(tab.key).value_or(0));
        if (type == type_) return;
        type_ = type;
        for (Layout* other : tabs_) {
            const bool isChosen = other->name() == "race" + tab.key;
            other->part("pressed").setVisible(isChosen);
            if (isChosen) bringIntoSight(other->box());
        }
        Node& place = page_->part("content");
        place.removeChildren();
        content_ = &place.add(Layout::load("raceContent.layout"));
        auto& help = content_->part<QVButton>("tipsBtn");
        help.onClicked([&help] {
            gTips->show({.data = LabelTips{"news_activity_rule_2", true}, .obj = help});
        });
        list_ = &addListIn(content_->part("rows"), {0, 2});
        // The tab's name is the picture of its first row, the same field that isRanking() tests.
        if (tab.name == "dungeon_rank") showRank();
        // The manager emits changed before it calls this back. Connecting only here means that the
        // first answer refreshes once and not twice, while later changes still arrive.
        gOpenServerMgr->getData({content_->scope(), [this] {
                                     gOpenServerMgr->changed.connect(content_->scope(),
                                                                     [this] { refresh(); });
                                     refresh();
                                 }});
    }

    void bringIntoSight(const Rect& tab) {
        constexpr float seconds = 0.2f;
        auto& strip = page_->part<ScrollView>("strip");
        // Moves the strip no further than needed. For a tab from 699 to 932 in a view of 700 the
        // offset must lie between -699 and -232, so 0 becomes -232 and -300 stays. The tab mustn't
        // be wider than the view, or the bounds would cross.
        const float offset = std::clamp(strip.offset().x, -tab.x, strip.view().width - tab.right());
        strip.scrollTo({offset, 0}, seconds);
    }

    void showRank() {
        content_->part("rank").setVisible(true);
        auto& link = content_->part<Label>("rankLabel");
        link.setText(Finished{"[" + _T("function_desc_ISRANKING").text + "]"});
        link.onTap([] { gDungeonTowerMgr->openRanking(); });
        const auto show = [content = content_](int rank) {
            showLine(*content, "rank", "island_myRank",
                     rank > 0 ? text::of(rank) : _T("rankingList_tips2").text);
        };
        // Rank 0 shows the text for a player without a rank until the answer comes, and it remains
        // if the answer has no rank either.
        show(0);
        gDungeonTowerMgr->requestRanking(
            {}, {content_->scope(), [show](const TowerRanking& ranking) { show(ranking.my_rank); }});
    }

    void refresh() {
        const RaceGoals* goals = gOpenServerMgr->find(type_);
        // The server may hold no race of this type; the content then stays as open() left it.
        if (!goals) return;
        const auto& rows = payment_server_new::getDataById(text::of(type_));
        // front() needs a row, and there is one: the manager drops types that have none in the
        // table.
        showTime(*goals, isRanking(rows.front()));

        std::vector<std::pair<bool, int>> order;  // those that are taken stand last
        for (int number = 1; number <= std::ssize(rows); ++number) {
            const auto state = goals->list.find(number);
            if (state != goals->list.end())
                order.emplace_back(state->second.fn == GiftState::Taken, number);
            else
                log::warn("the server tells nothing of goal ", number, " of ", type_);
        }
        // Pairs sort by the flag first and then by number: with goal 1 of three taken, the order
        // is 2, 3, 1.
        std::ranges::sort(order);
        list_->clearBindItem();
        // The rows are made anew on each change, and Stay asks the list not to jump meanwhile.
        for (const auto& [isTaken, number] : order)
            list_->addBindNode(text::of(number), createRaceRow({type_, number}, close_));
        list_->layout(QVScrollList::Then::Stay);
    }

    void showTime(const RaceGoals& goals, bool isRanking) {
        const double now = getServerTime();
        // The race itself comes first, counting down to last_time. After it only a ranking has a
        // second stage, up to close_time; other goals are over at once.
        if (goals.last_time > now)
            return showTime(isRanking ? "arena_rkSett" : "dekaron_tips5", goals.last_time);
        if (isRanking && goals.close_time > now) return showTime("activity_tips1", goals.close_time);
        showTime("activity_alreadyEnd");
    }
    void showTime(const char* caption, std::optional<double> end = {}) {
        content_->part("time").setVisible(true);
        content_->part<Label>("time.caption").setText(caption);
        // Without an end only the caption remains, and the box is laid out again for what is
        // visible.
        for (const char* part : {"time.clock", "time.left"}) content_->part(part).setVisible(end.has_value());
        if (end) countDownTo(content_->part<Label>("time.left"), *end, {.days = CountDownDays::Always});
        content_->part<LayoutBox>("time").layOut();
    }

    const std::function<void()> close_;
    Layout* page_;
    std::vector<Layout*> tabs_;
    int type_ = 0;  ///< of the shown tab's goals
    Layout* content_ = nullptr;
    QVScrollList* list_ = nullptr;
};

std::unique_ptr<Node> createPage(const RewardCentreRoom& room) {
    return std::make_unique<OpenActivityView>(room);
}
// The tab is wanted as long as one type of the race has its close_time ahead, which includes the
// stage after a ranking has ended.
const RewardCentreTabs::Entry tab{"NEW_SERVER",
                                  {.title = "word_NEW_SERVER", .create = createPage, .isWanted = [] {
                                       return gOpenServerMgr->isOpenActivity();
                                   }}};

}  // namespace
