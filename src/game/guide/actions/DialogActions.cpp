// The actions that speak to the player, or ask for the lord's name.

#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "game/guide/Conversation.h"
#include "game/guide/GuideAction.h"
#include "game/guide/GuideMgr.h"
#include "game/lord/LordViewMessages.h"
#include "game/stage/BattleScreenMessages.h"
#include "net/http/GameNetwork.h"
#include "ui/dialogs/QVPanelBase.h"
#include "ui/scenes/BaseScene.h"

namespace {

using Lines = Several<SpokenLine>;

void pauseBattle() { gEvent->dispatchTaskEvent(BATTLE_PAUSE_EVENT{true}); }
void resumeBattle() { gEvent->dispatchTaskEvent(BATTLE_PAUSE_EVENT{false}); }

// Plays the lines and pauses the battle before each one, but resumes it only once, at the end.
// That end comes either from the last line or from a cut, and both must leave the interface shown
// and the battle running.
void speak(GuideStep& step, const Lines& lines, ConversationOptions::Style style) {
    // Only the battle style has to bring the interface back, because only showDlg hides it.
    const auto showInterface = [style] {
        if (style == ConversationOptions::Battle) tell(SetBattleUIVisible{true});
    };
    const auto close = playLines(step.scope(), lines.all, {.style = style, .beforeLine = pauseBattle},
                                 [&step, showInterface] {
                                     showInterface();
                                     // Resuming in afterDone keeps the battle still until the
                                     // children listen and the trigger's sender has been released.
                                     step.finish({.afterDone = resumeBattle});
                                 });
    // A cut sends no end of the conversation to this step, so everything is undone here, beginning
    // with the dialogue itself.
    step.whenCutShort([=] {
        close();
        showInterface();
        resumeBattle();
    });
}

void showGuideDlg(GuideStep& step, const Lines& lines) { speak(step, lines, ConversationOptions::Plot); }

void showDlg(GuideStep& step, const Lines& lines) {
    // Asked before anything is hidden, so a failure leaves the interface as it was.
    const auto isSkipped = ask(IsSkipPlot{});
    if (!isSkipped) return step.fail("BattleMainView");
    if (!*isSkipped) tell(SetBattleUIVisible{false});
    speak(step, lines, ConversationOptions::Battle);
}

void giveName(GuideStep& step) {
    const std::string& recordId = step.row().recordId;
    // The name's request has this field of its own, and must not meet another value.
    if (gNetwork->getExtendData("guide_id")) gGuideMgr->storeRecord(recordId);

    BaseScene& scene = gSceneMgr->getScene();
    auto* dialog = dynamic_cast<QVPanelBase*>(scene.openView(LordNaming{.guideId = recordId}, &scene));
    // Null also when the opened view is of another class; without the closed signal the step could
    // not end.
    if (!dialog) return step.fail("LordCreateName");
    dialog->setOrder(SceneMgr::GUIDE_LEVEL_2);
    // The step lasts until the dialog closes, and the guide rectangle is cleared before the
    // children start.
    dialog->closed.connect(step.scope(), [&step] {
        gSceneMgr->getScene().setGuideRect({}, {});
        step.finish();
    });
    // Captures nothing: the dialog is found again by its message type in the scene of that moment.
    step.whenCutShort([] { gSceneMgr->getScene().removeView<LordNaming>(); });
}

const GuideAction actions[] = {{"showGuideDlg", showGuideDlg}, {"showDlg", showDlg}, {"giveName", giveName}};

}  // namespace
