/*
 * Runs a talk whose pages are sent from outside: a ShowNpcDialogPage order replaces the stored
 * page and has it drawn anew. Choosing a task or tapping the answer calls the page's own callbacks
 * and, if the page has a content key, also sends a message about the click. The view closes itself
 * after the answer to the last page or when the player leaves through an entrance.
 */
#include "core/messages/Questions.h"
#include "game/camelot/views/NpcEntrances.h"
#include "game/camelot/views/NpcTalkView.h"
#include "game/guide/GuideTaskMessages.h"
#include "ui/icons/Busts.h"
#include "ui/screens/Views.h"

#include <algorithm>

namespace {

/// The talk with a person of the city: a greeting with tasks to choose from, then the lines of that task,
/// page by page. `talk` opens it and turns the pages.
class CamelotDlgView : public NpcTalkView {
public:
    using NpcTalkView::NpcTalkView;

    void init() override {
        NpcTalkView::init();
        gQuestions->obey<ShowNpcDialogPage>(scope(), [this](const auto& order) {
            page_ = order.page;
            refresh();
        });
    }

private:
    std::unique_ptr<Node> createBust() const override {
        return createSkeletonById(page_.npcId, "npc_name_" + page_.npcId);
    }

    void fill(Layout& parts) override {
        addEntrances(parts, page_.npcId, [this] { close(); });
        showRewards(parts);
        // Sorted in a copy, which leaves the page as it came. The sort puts equal kinds side by
        // side and keeps their given order; showTasks then lights the kind that comes first.
        std::vector<NpcTask> tasks = page_.tasks;
        std::ranges::stable_sort(tasks, {}, &NpcTask::kind);
        showTasks(parts, tasks, Light::LeadingKind, [this](const NpcTask& task) { choose(task); });
        if (!page_.task.text.empty()) showReply(parts, [this] { answer(); });
    }

    void choose(const NpcTask& task) {
        if (page_.onChosen) page_.onChosen(task);
        // Without a content key the choice ends with the callback, and no message is sent.
        if (page_.contentKey.empty()) return;
        const TaskStep step{task.id, int(task.state)};
        // Only a task in state Get is accepted; every other state takes the path of completion.
        task.state == TaskState::Get ? tell(ClickMainTaskAcceptDialog{step})
                                     : tell(ClickMainTaskCompleteDialog{step});
    }

    void answer() {
        if (!page_.contentKey.empty()) tell(ClickMainTaskDialog{page_.contentKey});
        if (page_.onAnswered) page_.onAnswered();
        // On any other page the view stays open, waiting for the next order to turn the page.
        if (page_.isLast) close();
    }
};

const ViewRow<CamelotDlgView> row{
    "app.View.Camelot.CamelotDlgView",
    NpcDialogPage{
        .npcId = "10008",
        .name = Finished{"Smith Garrick"},
        .content = Finished{"My best iron lies in the open yard, where any raider can pick it up."},
        .task = Finished{"You shall have a warehouse with thicker walls."},
        .questReword = {.item = Data::map({{"PW1", 2}}), .exp = 120, .res = Data::map({{"W", 1500}})},
        .isLast = true}};

}  // namespace
