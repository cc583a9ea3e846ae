/*
 * Runs the wheel of the theme's lottery. The constructor fills the slots from the config; btnSpin
 * asks the manager for a spin, and its answer goes to begin, which stores it and starts turn. Each
 * call of turn moves the light by one slot and sets a timer for the next, until the light has
 * reached the slot from the answer and showPrize opens the reward. The light only plays out a
 * result that is already known.
 */
#include "core/language/LangManager.h"
#include "core/tables/Counts.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/activity/theme/ThemeActivityMgr.h"
#include "game/activity/theme/views/ThemeHead.h"
#include "game/activity/theme/views/ThemePages.h"
#include "ui/icons/QVIcons.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

/// A wheel with up to eight prizes. The server has drawn one when the light begins to run towards it.
class ThemeLotteryPage : public Node {
public:
    ThemeLotteryPage()
        : coin_(theme::coinOf(gThemeActivityMgr->info().state.coins)),
          page_(add(Layout::load("themeLottery.layout"))) {
        for (const auto& [place, prize] : gThemeActivityMgr->config().getLotteryData()) {
            // The layout's slots end at eight, so further rows of the table are left out.
            if (slots_.size() == most) break;
            auto& slot = page_.part<Layout>("slot" + place);
            slot.setVisible(true);
            for (const auto& [code, count] : prize.reward)
                slot.part("icon")
                    .add(createIcon({.id = code, .num = count}, {.tips = ShowTips{}}))
                    .align(anchor::centre, {});
            slots_.push_back(&slot);
        }
        page_.part<Label>("time.status").setText(_TC("dekaron_tips5"));
        countDownTo(page_.part<Label>("time.left"), gThemeActivityMgr->info().time_arr.reward_time,
                    {.days = CountDownDays::Always});
        page_.part<LayoutBox>("time").layOut();
        page_.part<QVButton>("btnSpin").onClicked([this] {
            // While the light runs, a tap is ignored; a new answer would replace spin_, from which
            // turn works out where to stop.
            if (!isTurning_)
                gThemeActivityMgr->getLotteryReward(
                    {scope(), [this](const ThemeSpin& spin) { begin(spin); }});
        });
        gThemeActivityMgr->changed.connect(scope(), [this] { refresh(); });
        refresh();
    }

private:
    static constexpr std::size_t most = 8;

    void refresh() {
        const ThemeCoins& coins = gThemeActivityMgr->info().state.coins;
        const auto own = coins.find(coin_);
        showThemeCount(page_, "own", _TC("word_CurrentOwned"), coin_, own == coins.end() ? 0 : own->second);
        for (const auto& [code, price] : gThemeActivityMgr->config().getLotteryData()[1].consume)
            if (code == coin_) showThemeCount(page_, "price", _TC("word_consumption"), code, price);
    }

    void begin(const ThemeSpin& spin) {
        // Kept as a member because the timed steps of turn and showPrize read it after this call
        // has returned.
        spin_ = spin;
        // Slots count from 1. An index of 0 or beyond the filled slots has no place to stop at, so
        // the prize is shown without a run.
        if (spin.index < 1 || spin.index > int(slots_.size())) return showPrize();
        isTurning_ = true;
        light("selected", 0);
        turn(0, 1);
    }

    /// Seven rounds and on to the prize: faster at first, slower over the last eight steps.
    void turn(int step, float wait) {
        constexpr float change = 1.5f, shortest = 0.05f, longest = 1;
        constexpr int rounds = 7, slowSteps = 8;
        // With eight slots and index 3, last is 59. Step 58 lights slot 58 % 8 + 1 = 3, so the
        // moving light already stands on the prize when step 59 marks it as selected.
        const int count = int(slots_.size()), last = rounds * count + spin_.index;
        if (step == last) {
            isTurning_ = false;
            light("selected", spin_.index);
            return showPrize();
        }
        // From the first wait of 1 the pauses shrink to 0.67, 0.44 and so on, down to 0.05 at the
        // eighth step. With last at 59, steps 51 to 58 grow again from 0.075 until the limit of 1
        // second.
        wait = std::clamp(step < last - slowSteps ? wait / change : wait * change, shortest, longest);
        light("moving", step % count + 1);
        after(wait, [this, step, wait] { turn(step + 1, wait); });
    }

    /// In one slot only; 0 is none.
    void light(const char* frame, int place) {
        for (std::size_t i = 0; i < slots_.size(); ++i)
            slots_[i]->part(frame).setVisible(int(i) + 1 == place);
    }

    void showPrize() { gThemeActivityMgr->openView(GainReward{countsOf(spin_.reward_list)}); }

    const std::string coin_;
    Layout& page_;
    std::vector<Layout*> slots_;
    ThemeSpin spin_;
    bool isTurning_ = false;
};

}  // namespace

std::unique_ptr<Node> createThemeLotteryPage() { return std::make_unique<ThemeLotteryPage>(); }
