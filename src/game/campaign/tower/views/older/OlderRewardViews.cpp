// The tower's daily reward and its target rewards. No screen opens these dialogs.

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/campaign/tower/TowerViewMessages.h"
#include "game/campaign/tower/views/TowerParts.h"
#include "game/task/views/GoalOffers.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/lists/ListInArea.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

using enum GiftState;

// Writes a number with one picture for each digit: 12 becomes Dungeon1.png followed by
// Dungeon2.png.
void showProgress(const Layout& page, int floor) {
    auto& digits = page.part<LayoutBox>("digits");
    for (const char digit : text::of(floor)) digits.make<Sprite>(text::of("Dungeon", digit, ".png"));
    digits.layOut();
}

class DungeonDailyRewardView : public QVCommonFrame {
public:
    explicit DungeonDailyRewardView(const DungeonDailyReward& options)
        : QVCommonFrame({.title = "word_dailyReward"}), daily_(options) {}

private:
    void createBase() override {
        Layout& page = content().add(Layout::load("towerDailyReward.layout"));
        showProgress(page, tower::numberOf(daily_.lv));
        showRewards(page, "rewards", daily_.reward);
        addMarkup(page.part("hint"), _TM("dungeons_tips19"));
        auto& take = page.part<QVButton>("btnTake");
        take.setText(daily_.fn == Claimable ? "word_receive" : "word_aReceive");
        // Any state but Claimable gets the other caption and a dead button, so getDailyReward
        // cannot be called from here.
        take.setIsEnabled(daily_.fn == Claimable);
        // The dialog closes right after the request and does not wait for an answer.
        take.onClicked([this] {
            gDungeonTowerMgr->getDailyReward();
            onClose();
        });
    }

    const DungeonDailyReward daily_;
};

class DungeonTargetRewardView : public QVCommonFrame {
public:
    explicit DungeonTargetRewardView(const DungeonTargetReward& options)
        : QVCommonFrame({.title = "word_targetReward", .style = FRAME_STYLE::eBig}),
          progress_(tower::numberOf(options.lv)) {
        // The codes become numbers so that the map is in the order of the floors. Sorted as text,
        // DG10 would stand before DG5, and the search for the next target would go wrong.
        for (const auto& [key, target] : options.reward) targets_[tower::numberOf(key)] = target;
    }

private:
    void createBase() override {
        // A target with this number or a higher one is not announced as the next; the label then
        // reads as if none were left.
        constexpr int beyondAllTargets = 100000;
        Layout& page = content().add(Layout::load("towerTargets.layout"));
        showProgress(page, progress_);
        // The first target strictly above the progress. With progress 12 and targets 5, 10 and 15
        // this is 15, and the label is given 15 - 12 = 3. A target equal to the progress is
        // already behind the player.
        const auto next = targets_.upper_bound(progress_);
        const bool hasNext = next != targets_.end() && next->first < beyondAllTargets;
        page.part<Label>("next").setText(hasNext ? _T("dungeons_tips3", next->first - progress_)
                                                 : _T("dungeons_tips17"));
        addListIn(page.part("targets"), {0, 4}).initWithArray(targets_, [this](const auto& target) {
            return createRow(target.first);
        });
    }

    std::unique_ptr<Node> createRow(int number) {
        auto cell = Layout::load("towerTargetRow.layout");
        cell->setName(text::of("target", number));
        cell->part<Label>("floor").setText(_T("word_theNumber", number));
        showRewards(*cell, "rewards", targets_[number].reward);
        showState(*cell, targets_[number].fn);
        // The lambda refers to the node itself and not to the local pointer, so the reference
        // still holds after the pointer has been returned and the list owns the row.
        cell->part<QVButton>("btnTake").onClicked([this, number, &cell = *cell] { take(number, cell); });
        return cell;
    }

    // Serves both a new row and one whose reward has just been taken, so the two cannot look
    // different.
    static void showState(const Layout& cell, GiftState state) {
        cell.part("ready").setVisible(state == Claimable);
        showClaim(cell.part<QVButton>("btnTake"), cell.part("taken"), state);
    }

    void take(int number, const Layout& cell) {
        const auto onTaken = [this, number, &cell](GiftState state) {
            targets_[number].fn = state;
            showState(cell, state);
            // Targets not reached yet do not count here. With DG5 taken and DG15 not reached,
            // taking DG10 leaves nothing to claim, and the manager is told to clear.
            if (std::ranges::none_of(targets_,
                                     [](const auto& target) { return target.second.fn == Claimable; }))
                gDungeonTowerMgr->clearTargetReward();
        };
        // The row changes only when the answer comes. The scope ties that answer to this dialog,
        // because onTaken uses its targets and the row.
        gDungeonTowerMgr->getTargetReward(tower::difficultyId(number), {scope(), onTaken});
    }

    const int progress_;
    // By floor number. The state in it is kept up to date by `take`.
    std::map<int, DungeonTargetReward::Target> targets_;
};

const Amounts<double> sample = {{"D", 100}, {"DSC", 200}};
const ViewRow<DungeonDailyRewardView> dailyRow{"app.dungeon.view.DungeonDailyRewardView",
                                               DungeonDailyReward{sample, Claimable, "DG12"}};
const ViewRow<DungeonTargetRewardView> targetRow{
    "app.dungeon.view.DungeonTargetRewardView",
    DungeonTargetReward{
        "DG12", {{"DG5", {sample, Taken}}, {"DG10", {sample, Claimable}}, {"DG15", {sample, NotReached}}}}};

}  // namespace
