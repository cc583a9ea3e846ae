/*
 * Builds the update questions from one helper that pairs a box with a handler for each button. The
 * handlers are made by small wrappers that remove the box, run the caller's answer if there is
 * one, and clean up afterwards where an update is taken or forced.
 */
#include "game/update/views/older/UpdateSceneMgr.h"

#include "base/Files.h"
#include "engine/Engine.h"
#include "ui/dialogs/QVMsgBox.h"

namespace {

using Answer = UpdateSceneMgr::Answer;
using Button = std::function<void(QVMsgBox& box)>;

constexpr const char *upd_srcPath = "upd/src", *upd_resPath = "upd/res";  ///< below the writable folder

/// `closed` is for the close button and the tap beside the box, not for a button that removes it.
void ask(MsgBoxOptions options, std::vector<Button> buttons, Answer closed = {}) {
    QVMsgBox& box = showDialog(std::make_unique<QVMsgBox>(std::move(options)));
    box.answered.connect(box.scope(), [buttons = std::move(buttons)](const MsgBoxAnswer& given) {
        // Tags count from 1 and the list from 0, so the button with tag 2 runs the second handler.
        // The handlers must stand in the order of the box's buttons; `at` throws for a tag beyond
        // them.
        buttons.at(given.btnTag - 1)(*given.box);
    });
    if (closed) box.closed.connect(box.scope(), std::move(closed));
}

Button leaveWith(Answer answer) {
    return [answer = std::move(answer)](QVMsgBox& box) {
        box.remove();
        if (answer) answer();
    };
}

// The caller's answer runs before the folders are deleted, and they are deleted even if the answer
// is empty.
Answer thenClean(Answer answer) {
    return [answer = std::move(answer)] {
        if (answer) answer();
        UpdateSceneMgr::cleanData();
    };
}

}  // namespace

void UpdateSceneMgr::cleanData() {
    for (const char* folder : {upd_srcPath, upd_resPath})
        files::removeTree(engine().writableFolder(), folder);
}

void UpdateSceneMgr::openForceUpdateView(const Words& text, Rewards rewards, Answer onClose,
                                         Answer onConfirm) {
    ask({.text = text, .type = MsgBoxType::eUpdateForce, .reward_list = std::move(rewards)},
        {leaveWith(thenClean(std::move(onConfirm)))}, thenClean(std::move(onClose)));
}

void UpdateSceneMgr::openNormalUpdateView(const Words& text, Rewards rewards, Answer onContinue,
                                          Answer onUpdate) {
    // The first box stays below the second question, so declining there leads back to it. It is
    // held weakly because it may be gone by the time the player confirms.
    const Button skip = [](QVMsgBox& box) {
        openNormalUpdateViewTips("toUpdate_tips2", [box = Weak<QVMsgBox>(box)] {
            if (box) box->onClose();
        });
    };
    ask({.text = text, .type = MsgBoxType::eUpdateNormal, .reward_list = std::move(rewards)},
        {skip, leaveWith(thenClean(std::move(onUpdate)))}, std::move(onContinue));
}

void UpdateSceneMgr::openNormalUpdateViewTips(const Words& text, Answer onConfirm) {
    ask({.text = text, .type = MsgBoxType::eQuery}, {leaveWith(std::move(onConfirm)), leaveWith({})});
}

void UpdateSceneMgr::openNonWifiViewTips(const Words& text, Answer onLeave, Answer onUpdate) {
    // `onLeave` is copied, not moved, because it serves both the first button and the closing of
    // the box.
    ask({.text = text, .type = MsgBoxType::eNonWifi}, {leaveWith(onLeave), leaveWith(std::move(onUpdate))},
        onLeave);
}
