#include "game/update/views/UpdateNotice.h"

#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "ui/widgets/QVButton.h"

Node& showUpdateNotice(Node& scene, const UpdateNotice& notice) {
    auto& dialog = scene.add(Layout::load("UpdateNoticePanel.layout"));
    dialog.part<Label>("msgTf").setText(notice.message);
    const auto answerWith = [&dialog](const std::function<void()>& answer, bool staysOpen) {
        return [&dialog, answer, staysOpen] {
            if (!staysOpen) dialog.remove();
            answer();
        };
    };
    auto& confirm = dialog.part<QVButton>("confirmBtn");
    confirm.setText(notice.button);
    confirm.onClicked(answerWith(notice.onConfirm, notice.staysOpen));
    dialog.part<QVButton>("btnClose").onClicked(answerWith(notice.onClose, false));
    return dialog;
}
