/*
 * Leads the talk with a person of the city. greetingOf builds the first page with a choice of
 * tasks; the player's pick goes to begin, which chooses between the lines of an offer and those of
 * a return, and a TaskDialog shows them page by page. Once the lines are over, a request to the
 * server accepts the offered task or hands in the complete one.
 */
#include "game/task/TaskLogicControler.h"

#include "base/Log.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "game/task/TaskMgr.h"
#include "game/task/panel/TaskWays.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <memory>

namespace {

constexpr std::size_t mostOffered = 3;
constexpr int firstOfOffer = 1, firstOfReturn = 11;  ///< lines of a task's dialogue

// Fills up in the order complete, doing, offered: 2 complete tasks and 4 offers give both complete
// ones and the first offer.
std::vector<NpcTask> choose(const TasksOfNpc& tasks) {
    std::vector<NpcTask> chosen;
    for (const auto* list : {&tasks.complete, &tasks.doing, &tasks.offered})
        for (const NpcTask& task : *list)
            if (chosen.size() < mostOffered) chosen.push_back(task);
    return chosen;
}

NpcDialogPage pageOf(const std::string& npcId) {
    return {.npcId = npcId, .name = _T("npc_name_" + npcId), .img = "npc_bust_" + npcId};
}

/// The lines of one task: what the person says and what the player answers, by turns.
class TaskDialog : public std::enable_shared_from_this<TaskDialog> {
public:
    TaskDialog(std::string npcId, NpcTask task, int firstLine, std::function<void()> over)
        : npcId_(std::move(npcId)), task_(std::move(task)), line_(firstLine), over_(std::move(over)) {}

    void showPage() {
        // Happens just for a first line, since isLast looks ahead for later ones. A task without
        // lines goes straight to its end.
        if (!hasLine(line_)) {
            over_();
            return gSceneMgr->getScene().removeView<NpcDialogPage>();
        }
        NpcDialogPage page = pageOf(npcId_);
        page.contentKey = keyOf(line_);
        page.content = _T(page.contentKey);
        page.task = _T(keyOf(line_ + 1));
        page.isLast = !hasLine(line_ + 2);
        if (page.isLast) page.questReword = task_.reward;
        if (page.isLast && line_ >= firstOfReturn) gSceneMgr->getScene().removeView<CamelotRecieveTask>();
        // The page holds the dialog by self; nothing else keeps it alive between two pages.
        page.onAnswered = [self = shared_from_this(), isLast = page.isLast] {
            self->line_ += 2;
            isLast ? self->over_() : self->showPage();
        };
        // The next frame, since the page before is still being answered.
        gSceneMgr->performWithDelay([page] { tell(ShowNpcDialogPage{page}); }, 0);
    }

private:
    std::string keyOf(int line) const { return text::of("task_dialog_", task_.id, '_', line); }
    // trygetData gives back the key itself when the text is missing.
    bool hasLine(int line) const { return gLanguage->trygetData(keyOf(line)) != keyOf(line); }

    std::string npcId_;
    NpcTask task_;
    int line_;
    std::function<void()> over_;
};

/// A task of the story goes on at its stage.
void accept(const std::string& id) {
    const auto toBattle = [id](bool) {
        // The task is looked up again, since its state may have changed with the answer.
        const Task* task = gTaskMgr->find(id);
        if (task && task->state == TaskState::Accept && task->isStory()) taskWay::toStage(id);
    };
    gTaskMgr->requests.acceptTaskRequest(id, {gTaskMgr->scope(), toBattle}, true);
}

void begin(const std::string& npcId, const NpcTask& task,
           const std::function<void(const NpcTask&)>& onGetTask) {
    if (task.state == TaskState::Complete) {
        const auto complete = [id = task.id] { gTaskMgr->requests.getTaskRewardRequest(id, {}, true); };
        std::make_shared<TaskDialog>(npcId, task, firstOfReturn, complete)->showPage();
    } else if (task.state == TaskState::Get || task.state == TaskState::Accept) {
        // A task in progress has its offer told again but isn't accepted twice. onGetTask doesn't
        // wait for the server, and gets the task as it was when the greeting was built.
        const auto agree = [task, onGetTask] {
            if (task.state == TaskState::Get) accept(task.id);
            onGetTask(task);
        };
        std::make_shared<TaskDialog>(npcId, task, firstOfOffer, agree)->showPage();
    }
}

}  // namespace

void talk(const std::string& npcId, std::function<void(const NpcTask&)> onGetTask) {
    gSceneMgr->getScene().openView(greetingOf(npcId, std::move(onGetTask)));
}

NpcDialogPage greetingOf(const std::string& npcId, std::function<void(const NpcTask&)> onGetTask) {
    NpcDialogPage page = pageOf(npcId);
    page.contentKey = "npc_dialog_" + npcId;
    page.content = _T(page.contentKey);
    page.tasks = choose(gTaskMgr->getTasksOfNpc(npcId));
    page.onChosen = [npcId, onGetTask = std::move(onGetTask)](const NpcTask& task) {
        begin(npcId, task, onGetTask);
    };
    return page;
}

void showNPCDlg(const std::string& npcId) {
    talk(npcId, [](const NpcTask&) { log::info("TaskLogicControler:showNPCDlg onGetTask"); });
}
