/*
 * Asks for the edition's access code and, once it is right, runs the callback that it was opened
 * with and closes. An empty or wrong code only brings a message, and the dialog stays open for
 * another try.
 */
#include "engine/layout/Layout.h"
#include "engine/widgets/TextField.h"
#include "game/gm/GmMessages.h"
#include "game/gm/OpenTool.h"
#include "game/gm/panel/GmGate.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

/// Asks for the access code, as often as it takes.
class GMControlView : public QVCommonFrame {
public:
    explicit GMControlView(GmAccess access)
        : QVCommonFrame({.title = "GM验证", .style = FRAME_STYLE::eMin}), access_(std::move(access)) {}

private:
    void createBase() override {
        auto& page = content().add(Layout::load("gmAccess.layout"));
        code_ = &page.part<TextField>("code");
        page.part<QVButton>("btnOk").onClicked([this] { check(); });
        page.part<QVButton>("btnCancel").onClicked([this] { onClose(); });
    }

    void check() {
        if (code_->text().empty()) return showMsg("请输入验证密码", toolLevel);
        if (!isAccessCode(code_->text(), access_.ignoresCase))
            return showMsg("输入的验证码不正确", toolLevel);
        // An empty `std::function` throws when it is called, and the `GmAccess{}` of the row below
        // has none set.
        if (!access_.then) return;
        // The callback is a member of this view, so it runs before the view closes.
        access_.then();
        onClose();
    }

    const GmAccess access_;
    TextField* code_ = nullptr;
};
const ViewRow<GMControlView> row{"app.View.GM.GMControlView", GmAccess{}};

}  // namespace
