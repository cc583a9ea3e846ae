/*
 * Shows the prompts that end in a restart of the game. Each is found again by its node name, so a
 * scene holds one of a kind however many requests fail.
 */
#include "net/http/RestartPrompts.h"

#include "core/MyApp.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "engine/Engine.h"
#include "ui/dialogs/QVEnquireTipsView.h"
#include "ui/dialogs/QVMsgBox.h"

namespace {

constexpr const char* promptName = "restartPrompt";
constexpr const char* boxName = "fatalBox";
constexpr const char* chatNotice = "ChatNetErrorView";

void restart() { gApp->restart(); }

}  // namespace

void restartGame2(const Words& text) {
    Node* scene = engine().scene();
    if (!scene || scene->child(promptName) || scene->child(chatNotice)) return;
    createEnquiry(scene->scope(), {.text = text, .hasCancel = false, .level = SceneMgr::LOADING_LEVEL + 10},
                  [](bool) { restart(); })
        .setName(promptName);
}

void showFatalBox(const std::string& msg) {
    Node* scene = engine().scene();
    if (!scene || scene->child(boxName)) return;
    QVMsgBox& box = *createMsgBox(
        scene->scope(), {.text = Words::key(msg), .parent = scene, .zorder = SceneMgr::MAXIMUM_LEVEL},
        [](const MsgBoxAnswer&) { restart(); });
    box.setName(boxName);
    // Closing the box without an answer restarts the game as well.
    box.closed.connect(scene->scope(), restart);
}

void askForRestart(const Scope& session, const std::function<void()>& prompt) {
    prompt();
    // Every failed request adds a listener, which lasts as long as the session. Several may fire
    // in a new scene, and the name checks in the prompts keep the boxes from piling up.
    gEvent->addTaskListener<EnterScene>(session, [prompt](const EnterScene&) { prompt(); });
}
