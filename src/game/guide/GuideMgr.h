#pragma once

#include "core/player/User.h"
#include "game/guide/GuideGraph.h"
#include "game/guide/GuideStatisticsMgr.h"

/// The strong tutorial: runs the steps of `GuideStepConfig` from the login on, and keeps the player's
/// progress on the server. Whom a missing gate has left under the mask begins his task anew in the city; whom
/// a failed step has left there is offered a restart.
///
///     gGuideMgr->gotoStep("G120");
class GuideMgr : public ModuleBase, public GuideGraph {
public:
    void init() override;
    void onLogin(const LoginData& login, Done done) override;

    /// Starts the steps of the table at which the player stands.
    void startSteps();
    /// The same for a player without a lord, who is led through the intro story.
    void prepareStory();
    /// The story is over: drops its steps and the graph.
    void forgetSteps();

    /// Whether scenes get their guide mask: in the story, and while a step of a later group runs. Otherwise
    /// nothing would ever open it.
    bool leadsThePlayer() const;
    GuideProgress progress() const override;
    /// Lets the record ride on the next request.
    void storeRecord(const std::string& recordId) const;

    /// A click action's mask is up, so that of the next one waits a frame.
    bool isMaskShowing = false;
    /// Counts the openings in the guide mask, so that a `GuideHole` knows whether it is the latest.
    int holesOpened = 0;

private:
    void onStepStart(const GuideStep& step) override;
    void record(const GuideStep& step) override;
    void afterStep(const GuideStep& step) override;
    void watchPlayer();

    GuideStatisticsMgr statistics_;
    bool isInStory_ = false;
    bool hasLackedGate_ = false;  ///< at some time since the last step of the record
    int secondsShutOut_ = 0;
};

inline constexpr Module<GuideMgr> gGuideMgr;
