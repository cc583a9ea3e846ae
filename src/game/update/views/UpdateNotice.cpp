/*
 * Fills a dialog from its layout with a message and two buttons, each of which runs an answer of
 * the caller's.
 */
#include "game/update/views/UpdateNotice.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "ui/widgets/QVButton.h"

Finished tellNewApp(const std::string& version) {
    return {text::of("V", version, " ", _T("toUpdate_tips2"))};
}

Node& showUpdateNotice(Node& scene, const UpdateNotice& notice) {
    auto& dialog = scene.add(Layout::load("UpdateNoticePanel.layout"));
    dialog.part<Label>("msgTf").setText(notice.message);
    // The answer is copied into the handler, since the notice may be a temporary that is gone by
    // the time of the click.
    const auto answerWith = [&dialog](const std::function<void()>& answer, bool staysOpen) {
        return [&dialog, answer, staysOpen] {
            if (!staysOpen) dialog.remove();
            answer();
        };
    };
    auto& confirm = dialog.part<QVButton>("confirmBtn");
    confirm.setText(notice.button);
    confirm.onClicked(answerWith(notice.onConfirm, notice.staysOpen));
    // Closing takes the box away in any case; `staysOpen` only holds for the other button.
    dialog.part<QVButton>("btnClose").onClicked(answerWith(notice.onClose, false));
    return dialog;
}
