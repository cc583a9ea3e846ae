/*
 * Runs a sweep and plays its result back in steps. One request brings all entries;
 * `doRaidsSequence` then moves `position_` on by one at a time, adds rows, and calls itself again
 * by a timer. A box interrupts this until the player opens it or the countdown does, and `openBox`
 * resumes the sequence. At the end the caller is told first, and then the dialog closes.
 */
#include "core/language/LangManager.h"
#include "core/tables/Counts.h"
#include "engine/layout/Layout.h"
#include "game/campaign/DropItems.h"
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/campaign/tower/TowerViewMessages.h"
#include "game/campaign/tower/views/TowerParts.h"
#include "game/campaign/views/SweepList.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/GetItemActionFactory.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr float secondsOfARow = 0.3f;
constexpr int secondsOfABox = 3;

/// Sweeps the run up to the best floor, then shows what that has brought: floor by floor, with a halt at each
/// box.
class DungeonRaidsView : public QVCommonFrame {
public:
    explicit DungeonRaidsView(const DungeonRaids& options)
        : QVCommonFrame(
              {.title = "word_sweep", .style = FRAME_STYLE::eBig, .dialog = {.closesOutside = false}}),
          onMopOver_(options.onMopOver) {}

private:
    // Runs from Idle through GetData to MopUp, which alternates with OpenBox for each box; a
    // failed request leads back to Idle.
    enum class State { Idle, GetData, MopUp, OpenBox };

    void createBase() override {
        page_ = &content().add(Layout::load("towerSweep.layout"));
        const int best = gDungeonTowerMgr->run().max_lv;
        addMarkup(page_->part("header"), _TM("dungeons_tips30", best, best));
        Node& area = page_->part("rows");
        list_ = &area.make<SweepList>(area.size());
        page_->part<QVButton>("btnStart").onClicked([this] { requestDataFromServer(); });
        page_->part<QVButton>("btnOpen").onClicked([this] { openBox(); });
        show(State::Idle);
    }

    void show(State state) {
        auto& start = page_->part<QVButton>("btnStart");
        start.setVisible(state != State::OpenBox);
        // Enabled in Idle alone, so a second tap cannot send another request while the first is
        // under way.
        start.setIsEnabled(state == State::Idle);
        page_->part("box").setVisible(state == State::OpenBox);
        // Hidden during the playback, so that this button cannot cut off the remaining rewards and
        // the final callback.
        closeButton().setVisible(state == State::Idle || state == State::GetData);
    }

    void requestDataFromServer() {
        show(State::GetData);
        gDungeonTowerMgr->rushDnf({scope(), [this](const std::optional<TowerSweep>& sweep) {
                                       // No result means that nothing is played; the start button
                                       // becomes usable again for another try.
                                       if (!sweep) return show(State::Idle);
                                       entries_ = sweep->entries;
                                       doRaidsSequence();
                                   }});
    }

    /// One step follows the last entry, so that a last box gets its row.
    void doRaidsSequence() {
        // With a floor and then a box, step 1 lists the floor, step 2 halts at the box, step 3
        // lists the box and step 4 finishes. An empty result passes one step without a row and
        // then finishes.
        if (++position_ > entries_.size() + 1) return finish();
        if (position_ <= entries_.size() && entries_[position_ - 1].isBox) {
            show(State::OpenBox);
            return countDown(secondsOfABox);
        }
        // `listed_` falls behind at a box, whose row waits until it is opened. The loop catches
        // up, and `min` keeps the extra last step within the entries.
        for (; listed_ < std::min(position_, entries_.size()); ++listed_) {
            const SweepEntry& entry = entries_[listed_];
            list_->append({.title = entry.isBox ? _T("dungeons_tips43") : _T("word_theNumber", entry.floor),
                           .isBanner = entry.isBox,
                           .items = entry.item});
        }
        show(State::MopUp);
        after(secondsOfARow, [this] { doRaidsSequence(); });
    }

    void countDown(int seconds) {
        // From 3 the label shows 3, 2 and 1, a second each, and at 0 the box opens by itself.
        if (seconds == 0) return openBox();
        page_->part<Label>("countDown").setText(_T("dungeons_tips33", _T("word_timeTips5", seconds)));
        countDown_ = after(1, [this, seconds] { countDown(seconds - 1); });
    }

    void openBox() {
        // After an early tap the countdown would otherwise go on and open a box a second time.
        cancel(countDown_);
        // `position_` counts from 1 and still stands at the box where the sequence halted.
        queueReward(countsOf(entries_[position_ - 1].item));
        doRaidsSequence();
    }

    void finish() {
        showMsg("word_completeSweep");
        onMopOver_();
        onClose();
    }

    const Scoped<> onMopOver_;
    Layout* page_ = nullptr;
    SweepList* list_ = nullptr;
    std::vector<SweepEntry> entries_;
    std::size_t position_ = 0;  ///< of the playback, from 1
    std::size_t listed_ = 0;    ///< entries that have their row
    TimerId countDown_ = 0;
};

const ViewRow<DungeonRaidsView> row{"app.dungeon.view.DungeonRaidsView", DungeonRaids{}};

}  // namespace
