/*
 * Builds a window with a strip of tabs and one page below a chosen tab. The tab keys are fixed at
 * construction, and tabs_ is filled in the same order, so one index serves keys_, tabs_ and
 * shown_. createBase makes the tabs first and then opens the page asked for, or else the first
 * with a waiting dot. Taps go through show, while pages chosen by the code go through open, which
 * also scrolls the strip. asked_ remembers an explicit wish, so that onScaleOver doesn't replace
 * it with a page chosen by its dot.
 */
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/player/FunctionUnlock.h"
#include "core/player/NewDay.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ScrollView.h"
#include "game/activity/ActivityMessages.h"
#include "game/activity/welfare/views/RewardCentreTabs.h"
#include "game/gifts/serverstart/ServerStartMgr.h"
#include "game/redtips/RedTip.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <optional>
#include <vector>

namespace {

constexpr float tabWidth = 130;
constexpr int tabsInSight = 6;
constexpr float scrollSeconds = 0.2f;

/// The functions whose pages this player has, in their order.
std::vector<std::string> findTabs() {
    std::vector<std::string> keys = functions::getActivtySetsIcon();
    // A key without an entry in RewardCentreTabs is dropped first, because the lines below use the
    // result of find without a test. A page without isWanted stays. The later lookups by key rely
    // on this filter as well.
    std::erase_if(keys, [](const std::string& key) {
        if (!RewardCentreTabs::has(key)) return true;
        const auto isWanted = RewardCentreTabs::find(key)->isWanted;
        return isWanted && !isWanted();
    });
    return keys;
}

// The match is exact: any other language code leaves the caption of the tabs as the layout has it.
bool hasTabTexts() {
    constexpr std::string_view languages[] = {"zh", "zh_tw", "en"};
    return std::ranges::count(languages, gLanguage->getNowLang()) > 0;
}

/// The reward centre: a strip of tabs, and the page of the chosen one.
class ActivitySetsView : public QVCommonFrame {
public:
    // A key that has no tab leaves asked_ empty, as if nobody had asked, and the dots decide.
    explicit ActivitySetsView(const ActivitySets& options)
        : QVCommonFrame({.title = "word_reward", .style = FRAME_STYLE::eBig, .hasBackground = false}),
          keys_(findTabs()) {
        if (options.tabIndex) asked_ = indexOf(*options.tabIndex);
    }

    /// Who leads to a page means that one, also while another is shown.
    void onOpenedAgain(const ViewArguments& arguments) override {
        const auto& key = arguments.as<ActivitySets>().tabIndex;
        const auto index = key ? indexOf(*key) : std::nullopt;
        // An unknown key changes nothing, not even an earlier wish. For the page already shown
        // only asked_ is set, so that the page isn't built again and keeps its state.
        if (!index) return;
        asked_ = index;
        if (*index != shown_) open(*index);
    }

private:
    void createBase() override {
        frame_ = &content().add(Layout::load("rewardCentre.layout"));
        strip_ = &frame_->part<ScrollView>("strip");
        // The content is as wide as all tabs together, so 8 tabs make 8 * 130 = 1040.
        strip_->content().setSize({tabWidth * float(keys_.size()), strip_->view().height});
        // The tabs must exist before open, since show switches their rings and a tab added later
        // would miss that.
        for (const std::string& key : keys_) addTab(key);
        arrow("btnLeft", tabWidth);
        arrow("btnRight", -tabWidth);
        strip_->moved.connect(scope(), [this] { checkBoarder(); });
        // Without tabs no page opens and shown_ stays -1. The test also protects getOpenViewByRd,
        // whose 0 would be no valid index then.
        if (!keys_.empty()) open(asked_.value_or(getOpenViewByRd()));
        // Gives the arrows their first state, also when nothing has opened or scrolled.
        checkBoarder();
        gServerStartMgr->getUserData({}, false);
        // A page asks for its record when it is made.
        gEvent->addTaskListener<NewDay>(scope(), [this](const auto&) {
            // Building the shown page again makes it fetch the new day's record. With no tabs
            // shown_ is -1, which must not reach keys_.
            if (shown_ >= 0) show(shown_);
        });
    }

    /// Counts may have come while the centre opened.
    void onScaleOver() override {
        // The dots are read a second time, and the page changes if another tab comes first now. A
        // page that somebody asked for stays.
        if (!asked_ && !keys_.empty() && getOpenViewByRd() != shown_) open(getOpenViewByRd());
    }

    std::optional<int> indexOf(const std::string& key) const {
        const auto found = std::ranges::find(keys_, key);
        return found == keys_.end() ? std::nullopt : std::optional(int(found - keys_.begin()));
    }

    /// The first tab on which something waits, or the first of all.
    int getOpenViewByRd() const {
        // A page without a dot function never counts as waiting.
        const auto waits = [](const std::string& key) {
            const auto dot = RewardCentreTabs::find(key)->dot;
            return dot && dot().get() != 0;
        };
        const auto found = std::ranges::find_if(keys_, waits);
        return found == keys_.end() ? 0 : int(found - keys_.begin());
    }

    void addTab(const std::string& key) {
        // Taken before the push_back below, so it is the tab's place in tabs_ and, as createBase
        // adds them in order, in keys_.
        const int index = int(tabs_.size());
        Layout& tab = strip_->content().add(Layout::load("rewardCentreTab.layout"));
        tab.setName("tab" + key);
        tab.setPosition({tabWidth * float(index), 0});
        tabs_.push_back(&tab);

        const FunctionRow& function = functions::getConfigById(key);
        auto& button = tab.part<QVButton>("button");
        button.setImage(PushButton::State::Normal, function.click_icon + "_normal.png");
        button.setImage(PushButton::State::Pressed, function.click_icon + "_press.png");
        if (hasTabTexts()) tab.part<Label>("name").setText(Words::key(function.name + "_MB"));
        if (const auto dot = RewardCentreTabs::find(key)->dot)
            tab.part("dot").make<RedTipPoint>().bind(dot());

        // The verdict is copied into the tap handler, so a function unlocked later stays closed
        // here until the view is made anew.
        const functions::Verdict lock = functions::bolUnlockEx(key);
        button.setIsEnabled(lock.isUnlocked);
        tab.part("lock").setVisible(!lock.isUnlocked);
        // Shared by the button and the whole tab. Should one tap reach both, the second call finds
        // index equal to shown_ and does nothing. A locked tab shows its reason, or nothing if
        // that has no text.
        const auto tapped = [this, index, lock] {
            if (lock.isUnlocked && index != shown_) show(index);
            if (!lock.isUnlocked && !lock.reason.text.empty()) showMsg(lock.reason);
        };
        button.onClicked(tapped);
        tab.onTap(tapped);  // on its caption, or on a closed one
    }

    /// A locked page opens, too, when it is asked for.
    void open(int index) {
        // No look at the lock here, unlike in the tap handler.
        show(index);
        // From the seventh tab on, the strip goes to its right end: with 8 tabs the offset is -130
        // * (8 - 6) = -260. Such an index implies at least 7 tabs, so the offset is below zero.
        if (index >= tabsInSight) strip_->setOffset({-tabWidth * float(keys_.size() - tabsInSight), 0});
    }

    // Needs a valid index into keys_. It replaces the page even if the same one is shown, which
    // the new day relies on; callers that don't want this compare with shown_ first.
    void show(int index) {
        shown_ = index;
        for (int i = 0; i < std::ssize(tabs_); ++i) tabs_[i]->part("ring").setVisible(i == index);
        Node& place = frame_->part("page");
        // The old page goes before the new one is created, so the two don't exist side by side in
        // this place.
        place.removeChildren();
        const RewardCentreTab* tab = RewardCentreTabs::find(keys_[index]);
        setTitleName(tab->title);
        place.add(tab->create({place.size(), [this] { onClose(); }}));
    }

    // Offsets fall below zero towards the right end, so the left arrow moves by +130 and the right
    // one by -130, one tab per tap.
    void arrow(const char* name, float way) {
        frame_->part<QVButton>(name).onClicked([this, way] { strip_->scrollBy({way, 0}, scrollSeconds); });
    }
    void checkBoarder() {
        frame_->part<QVButton>("btnLeft").setIsEnabled(!strip_->isAtLeft());
        frame_->part<QVButton>("btnRight").setIsEnabled(!strip_->isAtRight());
    }

    const std::vector<std::string> keys_;
    // Empty while nobody has asked for a certain page. Taps on tabs don't change it.
    std::optional<int> asked_;
    Layout* frame_ = nullptr;
    ScrollView* strip_ = nullptr;
    std::vector<Layout*> tabs_;
    // Index of the page on show, or -1 before the first one.
    int shown_ = -1;
};

const ViewRow<ActivitySetsView> row{"app.Activity.view.ActivitySetsView", ActivitySets{}};

}  // namespace
