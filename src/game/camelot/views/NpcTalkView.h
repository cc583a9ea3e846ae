#pragma once

#include "engine/layout/Layout.h"
#include "game/camelot/CamelotMessages.h"
#include "ui/screens/BaseView.h"

/// The base of the talks with a person of the city: the frame, his figure, his name and what he says. Under
/// that a talk shows what the player can answer.
class NpcTalkView : public BaseView {
public:
    explicit NpcTalkView(NpcDialogPage page) : page_(std::move(page)) {}

    void init() override;

protected:
    /// Draws the present page anew.
    void refresh();
    virtual void fill(Layout& parts) = 0;
    /// The older talks show a picture.
    virtual std::unique_ptr<Node> createBust() const;
    void close();

    // --- Rows for the parts of the page. The tutorial finds the tasks and the answer by "btn_task_1" etc.
    enum class Light { None, LeadingKind };
    void showTasks(Layout& parts, const std::vector<NpcTask>& tasks, Light light,
                   std::function<void(const NpcTask&)> chosen) const;
    void showReply(Layout& parts, std::function<void()> answered) const;
    void showRewards(Layout& parts) const;

    NpcDialogPage page_;

private:
    void onEnter() override { refresh(); }

    Node* container_ = nullptr;
};
