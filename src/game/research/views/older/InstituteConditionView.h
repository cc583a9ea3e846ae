#pragma once

#include "game/research/InstituteMessages.h"
#include "ui/dialogs/QVCommonFrame.h"

class Layout;
class ResearchNeeds;
struct TechnologyRow;

/// The older screen of one technology. Its buttons check nothing and leave the decision to the server.
class InstituteConditionView : public QVCommonFrame {
public:
    explicit InstituteConditionView(InstituteCondition technology);

    /// Studies at once for a confirmed price, or points out the first condition that is not met.
    void btnImmeFinish(double price);

private:
    void createBase() override;
    void refreshView();
    void showRunning();
    void showIdle(const TechnologyRow& next);
    void leadToInstitute();
    void showPrerequisite(const std::string& id);
    void studyAtOnce() const;

    InstituteCondition technology_;
    Weak<Layout> page_;
    Weak<ResearchNeeds> needs_;
};
