#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/chat/older/ChatServer.h"
#include "game/chat/older/OlderChatMessages.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

/// Tells once that the chat server can't be reached. While it is open, no question to restart comes.
class ChatNetErrorView : public QVCommonFrame {
public:
    ChatNetErrorView()
        : QVCommonFrame({.title = "word_prompt", .style = FRAME_STYLE::eMin, .hasBackground = false}) {}

private:
    void createBase() override {
        setName("ChatNetErrorView");
        auto& page = content().add(Layout::load("chatNetError.layout"));
        page.part<Label>("server").setText(_T("msg_error1", chatServer().port));
        page.part<QVButton>("btnOk").onClicked([this] { onClose(); });
    }
};

const ViewRow<ChatNetErrorView> row{"app.View.chat.ChatNetErrorView", ChatNetError{}};

}  // namespace
