/*
 * Shows one seven-day event as a dialog: the time left, a score bar with reward boxes along it,
 * and a row of day tabs. The constructor settles the event's record and boxes; createBase then
 * makes the box nodes and the tab bar before the first refresh, which reads both. A change in the
 * task manager redraws the whole state, while its ticks redraw only the clock. A click on a tab
 * leads either to that day's view or to a passing notice that the day is not open yet.
 */
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/player/NewDay.h"
#include "engine/layout/Layout.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "game/task/TaskMessages.h"
#include "game/task/sevendays/SevenDayTaskMgr.h"
#include "game/task/sevendays/views/SevenDayTaskTabView.h"
#include "ui/dialogs/QVPanelBase.h"
#include "ui/prompts/Prompts.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVBeautifulLabel.h"
#include "ui/widgets/QVProgressBar.h"
#include "ui/widgets/QVTabBar.h"

#include <array>

namespace {

/// The content of 930 x 532, and above it room for the title, which sets the content 25 below the middle.
constexpr Size dialogSize{930, 582};
// The overlap is used twice: in the spacing of the buttons, and halved to centre each caption on
// the uncovered part of its button.
constexpr float tabOverlap = 21, tabBarGap = 2;
constexpr float noticeTime = 5;
// Marks the pending end of the notice, so that the next click on a tab can stop it.
constexpr int noticeTag = 1001;

/// One of a newcomer's two events: its count-down, its score with the boxes, and its seven days.
class SevenDayTaskView : public QVPanelBase {
public:
    // Without a wanted tab, the current day becomes a tab number by subtracting the day of tab 0.
    // dayOf reads record_, so record_ must stay declared before firstTab_, and before boxList_ as
    // well.
    explicit SevenDayTaskView(const SevenDayTaskList& wanted)
        : QVPanelBase({.size = dialogSize, .maskAlpha = 191.25f}),
          record_(gSevenDayTaskMgr->record(wanted.atvFlag)),
          boxList_(sevenDay::getBoxList(record_.flag)),
          firstTab_(wanted.tabIndex.value_or(record_.atv_day - dayOf(0))) {}

private:
    void createBase() override {
        page_ = &add(Layout::load("sevenDayTaskView.layout"));
        page_->part("title").make<Sprite>(_S("7_day_task_title_%s.png"));
        page_->part<QVButton>("btnClose").onClicked([this] { onClose(); });
        page_->part<QVButton>("btnRules").onClicked([this] { showRules(); });
        // The notice claims touches, so that the day it covers cannot be pressed through it.
        page_->part("notice").onTouch([](const Touch&) { return TouchAnswer::Claim; });
        for (int index = 1; index <= int(boxList_.list.size()); ++index) addBox(index);
        createTabBar();

        gSevenDayTaskMgr->changed.connect(scope(), [this] { refresh(); });
        gSevenDayTaskMgr->ticked.connect(scope(), [this] { showTimeLeft(); });
        // A new day can end the event while the dialog is open.
        gEvent->addTaskListener<NewDay>(scope(), [this](const auto&) {
            if (!record_.bolAtvExist()) onClose();
        });
        refresh();
        // The first day is shown through this selection, so the handler that createTabBar connects
        // has to be in place by now.
        tabBar_->setSelectIndex(firstTab_);
    }

    // Tabs count from 1 within this event; the record and the day's view are asked by the day
    // number instead.
    int dayOf(int tab) const { return sevenDay::dayOf(record_.flag, tab); }
    // Serves both the bar and the places of the boxes, so the bar reaches a box just when its
    // points are reached: 30 of 120 points give 0.25 for both. A maximum of 0 gives 0 instead of a
    // division by zero.
    float shareOfBar(int score) const {
        return boxList_.max_point > 0 ? float(score) / float(boxList_.max_point) : 0;
    }

    void refresh() {
        showTimeLeft();
        page_->part<QVProgressBar>("bar").updateSale(shareOfBar(record_.score));
        page_->part<Label>("score").setText(
            Finished{text::of(_TC("word_integral"), " ", record_.score, "/", boxList_.max_point)});
        // The record numbers the boxes from 1, the vector from 0.
        for (std::size_t i = 0; i < boxes_.size(); ++i) showBox(*boxes_[i], record_.boxState(int(i) + 1));
        for (int tab = 1; tab <= sevenDay::days; ++tab)
            tabBar_->getBtnByIndex(tab).child("dot")->setVisible(record_.getDayNum(dayOf(tab)) > 0);
    }

    // --- The top band

    void showTimeLeft() {
        // The clock counts resideTime while any is left, and closeTime after that.
        const double left = record_.resideTime() > 0 ? record_.resideTime() : record_.closeTime();
        page_->part<Label>("timeLeft").setText(Finished{getAtvTimerStr(left)});
    }

    void showRules() const {
        const std::string rules =
            text::replaced(text::replaced(_T("Sdaytask_rule_tips"), "<br/>", "\n"), "<br>", "\n");
        gTips->show({.data = LabelTips{Finished{rules}}, .obj = page_->part("btnRules")});
    }

    void addBox(int index) {
        const int point = boxList_.list[index - 1].point;
        Node& track = page_->part("track");
        Layout& box = track.add(Layout::load("sevenDayBox.layout"));
        box.setName(text::of("box", index));
        box.align(anchor::centre, track.size().at({shareOfBar(point), 0.5f}));
        box.part<Label>("point").setText(Finished{text::of(point)});
        box.part<QVButton>("btnBox").onClicked([this, index] { onBoxClicked(index); });
        boxes_.push_back(&box);
    }

    static void showBox(Layout& box, GiftState state) {
        // Claimable and taken boxes share the light picture; the dot marks the first, the disabled
        // button the second.
        const char* ending = state == GiftState::NotReached ? ".png" : "_light.png";
        QVButton& button = box.part<QVButton>("btnBox");
        button.setImage(PushButton::State::Normal, text::of("UB13_close", ending));
        button.setImage(PushButton::State::Pressed, text::of("UB13_open", ending));
        button.setIsEnabled(state != GiftState::Taken);
        box.part("dot").setVisible(state == GiftState::Claimable);
    }

    void onBoxClicked(int index) {
        const SevenDayBoxRow& box = boxList_.list[index - 1];
        const DailyTaskTips tips{.reward = box.reward, .way = _T("Sdaytask_tips6", box.point)};
        gTips->show({.data = tips, .obj = boxes_[index - 1]->part("btnBox")});
        // The tip appears in either case. The state is asked again at the click, and only a
        // claimable box sends the request to open it.
        if (record_.boxState(index) == GiftState::Claimable)
            gSevenDayTaskMgr->openBox(record_.flag, index);
        else
            showMsg("msg_code_809");
    }

    // --- The days

    void createTabBar() {
        Node& area = page_->part("dayTabs");
        // The interval is negative, -21 - 2 = -23, which makes neighbouring buttons overlap.
        TabBarOptions options{.size = area.size(), .interval = -tabOverlap - tabBarGap, .zorderDir = -1};
        for (int tab = 1; tab <= sevenDay::days; ++tab) {
            const char* pressed =
                tab < sevenDay::days ? "btn_tab_sp1_pressed.png" : "btn_tab_sp2_pressed.png";
            options.data.push_back({.images = {"btn_tab_sp_normal.png", pressed}});
        }
        tabBar_ = &area.make<QVTabBar>(std::move(options));
        // The buttons exist only once the bar has been made, so captions and dots need a second
        // pass.
        for (int tab = 1; tab <= sevenDay::days; ++tab) labelTab(tab);
        tabBar_->tabClicked.connect(scope(), [this](int tab) { onTabBarClicked(tab); });
    }

    void labelTab(int tab) {
        Node& button = tabBar_->getBtnByIndex(tab);
        button.setName(text::of("day", tab));
        const BeautifulLabelOptions name{.text = _T("Artword_tips3", tab), .bold = true, .outlineSize = 2};
        // From the second tab on, 21 units at the left lie under the neighbour, so the caption
        // moves right by half of that, 10.5.
        const float hidden = tab > 1 ? tabOverlap : 0;
        button.add(std::make_unique<QVBeautifulLabel>(name), 2)
            .align(anchor::centre, button.size().at(anchor::centre) + Vec2{hidden / 2, 0});
        auto& dot = button.add(std::make_unique<RedTipPoint>(), 3);
        // refresh finds the dot by this name.
        dot.setName("dot");
        dot.setScale(0.7f);
        dot.setPosition(button.size().at({1, 1}) - Vec2{10, 10});
    }

    void onTabBarClicked(int tab) {
        // An earlier notice may still be waiting to end; left running, it would switch the
        // highlight away from the tab chosen now.
        stop(noticeTag);
        const bool isOpen = dayOf(tab) <= record_.atv_day;
        page_->part("notice").setVisible(!isOpen);
        isOpen ? showDay(tab) : showUnOpenTipNode(dayOf(tab));
    }

    void showDay(int tab) {
        // Set only for a day that is really shown, so the notice for a closed day knows where to
        // return.
        tab_index_ = tab;
        // A reference to the day's slot, so that a view made on the first visit is kept there for
        // the later ones.
        Node*& shown = dayViews_.at(tab - 1);
        if (!shown) shown = &page_->part("dayArea").make<SevenDayTaskTabView>(dayOf(tab));
        for (Node* view : dayViews_)
            if (view) view->setVisible(view == shown);
    }

    /// The notice covers the shown day for a while; then the highlight returns to that day's tab.
    void showUnOpenTipNode(int day) {
        page_->part<Label>("notice.text").setText(_T("activity_tips8", day));
        const auto hide = [this] {
            page_->part("notice").setVisible(false);
            tabBar_->setSelectIndex(tab_index_);
        };
        run(act::sequence({act::wait(noticeTime), act::call(hide)}), noticeTag);
    }

    // Bound to the manager's own record, so score and states are read live, while the box list is
    // a copy.
    const SevenDayRecord& record_;
    const SevenDayBoxList boxList_;
    const int firstTab_;
    int tab_index_ = 0;  ///< of the day that is shown; 0 for none
    Layout* page_ = nullptr;
    QVTabBar* tabBar_ = nullptr;
    std::vector<Layout*> boxes_;
    std::array<Node*, sevenDay::days> dayViews_{};
};

const ViewRow<SevenDayTaskView> row{"app.View.Task.sevenday.SevenDayTaskView", SevenDayTaskList{}};

}  // namespace
