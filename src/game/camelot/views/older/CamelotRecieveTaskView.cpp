/*
 * Shows a single offered task, with its rewards and one answer, and closes as soon as that answer
 * is tapped. The rows come from the base class; only the reaction to the tap is decided here.
 */
#include "game/camelot/views/NpcTalkView.h"
#include "ui/screens/Views.h"

namespace {

/// A task on offer: what the person says of it, the one answer, and the reward.
class CamelotRecieveTaskView : public NpcTalkView {
public:
    explicit CamelotRecieveTaskView(const CamelotRecieveTask& talk) : NpcTalkView(talk.page) {}

private:
    void fill(Layout& parts) override {
        showRewards(parts);
        showReply(parts, [this] {
            // The callback is optional, and the talk closes with or without it. It runs first,
            // while the view is still in its scene.
            if (page_.onAnswered) page_.onAnswered();
            close();
        });
    }
};

const ViewRow<CamelotRecieveTaskView> row{
    "app.View.Camelot.CamelotRecieveTaskView",
    CamelotRecieveTask{{.npcId = "10002",
                        .name = Finished{"Marshal Brandt"},
                        .img = "npc_bust_10002",
                        .content = Finished{"My recruits drill in turns, because the yard holds only half."},
                        .task = Finished{"You shall have a larger one."},
                        .questReword = {.exp = 32, .res = Data::map({{"I", 1500}})}}}};

}  // namespace
