/*
 * Lists the tasks of the page in the order in which they came, none of them lit, and closes after
 * the first choice. The base class builds the rows and hands back the task that was tapped.
 */
#include "game/camelot/views/NpcTalkView.h"
#include "ui/screens/Views.h"

namespace {

/// The tasks of a person, one of which the player chooses.
class CamelotTaskView : public NpcTalkView {
public:
    explicit CamelotTaskView(const CamelotTask& talk) : NpcTalkView(talk.page) {}

private:
    void fill(Layout& parts) override {
        showTasks(parts, page_.tasks, Light::None, [this](const NpcTask& task) {
            // Called before close, with the copy of the task that its row holds.
            if (page_.onChosen) page_.onChosen(task);
            close();
        });
    }
};

const ViewRow<CamelotTaskView> row{
    "app.View.Camelot.CamelotTaskView",
    CamelotTask{
        {.npcId = "10001",
         .name = Finished{"Steward Aldous"},
         .img = "npc_bust_10001",
         .content = Finished{"Good day, my liege. There is work for you."},
         .tasks = {
             {.id = "MQ_210", .title = Finished{"[Main] More Timber"}, .titleColor = {255, 255, 255}},
             {.id = "BQ_30", .title = Finished{"[Branch] Trial of Arms"}, .titleColor = {255, 255, 255}}}}}};

}  // namespace
