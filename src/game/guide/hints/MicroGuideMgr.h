#pragma once

#include "core/player/User.h"
#include "game/guide/hints/GuideWeakHelp.h"
#include "game/guide/hints/PendingHints.h"

#include <functional>
#include <memory>

class MicroGuideStep;

/// Weak hints: after the tutorial an arrow or a few lines point at what is new, one at a time, until the lord
/// has followed them. They never keep him from doing something else.
class MicroGuideMgr : public ModuleBase {
public:
    PendingHints pending;

    void onLogin(const LoginData& login, Done done) override;

    /// The id of the running hint; empty without one.
    std::string getCurGId() const { return running_ ? running_->id : ""; }
    /// Whether the lord has the level for a hint, and its check holds.
    bool checkCondition(const HintRow& hint);
    /// The hint about the lord's screen that is due: "MG2" for his first piece of equipment, else "MG5".
    std::string getLordCurGId();

private:
    struct ViewEvent {
        Weak<ViewNode> view;
        std::optional<int> index;
        std::string h_id;
    };
    enum class End {
        Finished,
        Quit,     ///< its moment has passed; it stays pending
        Aborted,  ///< its root is no longer pending
    };

    void doRegisterListener();
    void registerListener();
    void onSceneChanged();
    void delayTriggerEnterScene();
    void onEnterScene();
    void delayTriggerEnterView(const ViewEvent& event);
    void onEnterView(const ViewEvent& event);
    void onExitView();
    void onActivityStateChange();
    void onUserStateChange(const UserStateChange& change);

    /// Queues a hint whose condition is met, and starts it if none runs.
    bool doCheckCondition(const HintRow& hint);
    void goToStep();
    /// How the running hint must end; unset if it may go on.
    std::optional<End> reCheckCondition();
    /// `action` runs after the pause, before the next hint.
    void onStepOver(End end, std::function<void()> action = {});
    void dropStep();

    GuideWeakHelp help_;
    HintList runList_;  ///< with the running hint
    const HintRow* running_ = nullptr;
    std::shared_ptr<MicroGuideStep> guideStep_;
    bool isRegistered_ = false;
    Scope untilLogin_, untilWindow_, untilLimitLv_, continuation_;
};

inline constexpr Module<MicroGuideMgr> gMicroGuideMgr;
