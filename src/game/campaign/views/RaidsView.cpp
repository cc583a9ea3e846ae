/*
 * Sweeps a stage and shows the spoils of its battles row by row, with a total at the end. onRaids
 * checks, locks the controls and sends the request; the answer is turned into rows, which
 * doRaidsSequence appends one at a time before it unlocks the controls. The button runs the same
 * path again. Closing reports the end of the sweep and then lets the lord's new level be shown. A
 * session order lets other code close the dialog by message.
 */
#include "base/Undo.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "engine/layout/Layout.h"
#include "game/campaign/ChapterMessages.h"
#include "game/campaign/DungeonMgr.h"
#include "game/campaign/StageRuleTables.h"
#include "game/campaign/views/StageChecks.h"
#include "game/campaign/views/SweepList.h"
#include "game/lord/UserLordMgr.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/SceneMessages.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr float rowInterval = 0.3f;

/// One for each battle, and the total.
std::vector<SweepRow> rowsOf(const std::string& stage, const SweepResult& result) {
    const double heroExp = barrier_reward::getHeroExpById(stage) + result.vip_add_exp;
    std::vector<SweepRow> rows;
    std::map<std::string, double> total;
    for (const Amounts<double>& drops : result.item_list) {
        rows.push_back({.title = _T("copy_warDoor", rows.size() + 1), .heroExp = heroExp, .items = drops});
        for (const auto& [code, count] : drops) total[code] += count;
    }
    // The row is built before it is pushed, so the size still counts battles only: three battles
    // of 50 experience give 150.
    rows.push_back({.title = "copy_spoils",
                    .heroExp = heroExp * double(rows.size()),
                    .items = {total.begin(), total.end()}});
    return rows;
}

/// See `Raids`. It sweeps as it opens, and again with its button.
class RaidsView : public QVCommonFrame {
public:
    explicit RaidsView(Raids raids)
        : QVCommonFrame({.title = "word_sweep", .style = FRAME_STYLE::eMidEx1}), raids_(std::move(raids)) {
        registerViewType(MID_EXT_VIEW);
    }

    // The end is announced after the frame's own closing, and the new level comes last.
    void onClose() override {
        QVCommonFrame::onClose();
        gEvent->dispatchTaskEvent(RAIDS_END{raids_.stage_id});
        gLordMgr->showNewLevel();
    }

    /// The attempts that are left, and how many of them the largest sweep could use. No screen asks yet.
    std::pair<int, int> getCurBattleNum() const {
        const int left = gDungeonMgr->progress().getBattleCountByTypeAndSId(raids_.stage_id).retain();
        // With 4 attempts left and a largest sweep of 10 this gives 4 and 4; with 15 left it gives
        // 15 and 10.
        return {left, std::min(left, largeSweepOf(DUNGEON_TYPE::NOR))};
    }

private:
    void createBase() override {
        Layout& page = content().add(Layout::load("raids.layout"));
        Node& area = page.part("results");
        list_ = &area.make<SweepList>(area.size());
        again_ = &page.part<QVButton>("btnContinue").onClicked([this] { onRaids(); });
        after(0, [this] { onRaids(); });  // so that what the checks open lies above this dialog
    }

    void onNodeEvent(NodeEvent event) override {
        QVCommonFrame::onNodeEvent(event);
        // A dialog that goes away before its last row hasn't announced a found box yet, so it is
        // done here too.
        if (event == NodeEvent::Cleanup) showFoundBox();
    }

    static void showFoundBox() {
        if (gEvent) gEvent->dispatchTaskEvent(MisteryBoxObtained{});
    }

    void setOnRequest(bool isBusy) {
        again_->setIsEnabled(!isBusy);
        list_->setTouchEnabled(!isBusy);
    }

    void onRaids() {
        // If tickets are missing, the check keeps this method as its cue and runs it again after
        // the purchase. Nothing is locked yet, so a refusal needs no cleaning up.
        if (!checkCanRaids({raids_.stage_id, raids_.times}, {scope(), [this] { onRaids(); }})) return;
        setOnRequest(true);
        const Undo rest(scope(), [this] { setOnRequest(false); });
        // The answer carries the undo with it. Without a result it returns and leaves the
        // unlocking to the undo; with one it forgets the undo, because the controls must stay
        // locked until the last row is shown.
        const auto answered = [this, rest](const std::optional<SweepResult>& result) {
            if (!result) return;
            rest.forget();
            rows_ = rowsOf(raids_.stage_id, *result);
            // The old rows leave the list only now, so a sweep that fails keeps the earlier spoils
            // in view.
            list_->clear();
            doRaidsSequence(0);
        };
        gDungeonMgr->rushDungeon(raids_.stage_id, raids_.times, {scope(), answered});
    }

    // Calls itself through a timer. Three battles make four rows, at about 0, 0.3, 0.6 and 0.9
    // seconds, and the closing message follows at 1.2.
    void doRaidsSequence(std::size_t next) {
        if (next < rows_.size()) {
            list_->append(rows_[next]);
            after(rowInterval, [this, next] { doRaidsSequence(next + 1); });
            return;
        }
        showMsg(_T("word_completeSweep"));
        setOnRequest(false);
        showFoundBox();
    }

    const Raids raids_;
    std::vector<SweepRow> rows_;
    SweepList* list_ = nullptr;
    QVButton* again_ = nullptr;
};

const ViewRow<RaidsView> row{"app.View.dungeon.RaidsView", Raids{"BR1_1", 1}};

void closeRaids(const CloseRaids&) {
    // The cast relies on the row above, which ties Raids to RaidsView. Without an open view there
    // is nothing to do, and an open one closes by its own timer, not inside the message's handler.
    if (auto* view = static_cast<RaidsView*>(gSceneMgr->getScene().getViewEx<Raids>()))
        view->after(0, [view] { view->onClose(); });
}
const SessionStart orders("sweeps",
                          {[](const Scope& session) { gQuestions->obey<CloseRaids>(session, closeRaids); }});

}  // namespace
