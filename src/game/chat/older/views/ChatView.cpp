/*
 * Shows the history of the chosen channel in a long list, with tabs above and a foot for writing.
 * A tab only tells gChatMgr which channel is wanted; the window redraws when channelChosen comes
 * back, so it follows a choice made elsewhere too. The list is given just the number of lines and
 * asks a callback for each row. The draft, the wait between messages and the translation state
 * also live in gChatMgr, so they outlast the window.
 */
#include "base/Undo.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/TextField.h"
#include "game/chat/ChatMessages.h"
#include "game/chat/older/ChatMgr.h"
#include "game/chat/older/views/ChatRow.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/lists/LongList.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

/// The window of the older chat: the world's lines and the guild's, and a field to write.
class ChatView : public QVCommonFrame {
public:
    ChatView() : QVCommonFrame({.title = "word_chat2", .style = FRAME_STYLE::eBig, .hasBackground = false}) {}

private:
    struct Tab {
        int channel;
        const char* button;
    };
    static constexpr Tab tabs[] = {{CHAT_CHANNEL_TYPE::WORLD, "tabWorld"},
                                   {CHAT_CHANNEL_TYPE::GUILD, "tabGuild"}};

    void createBase() override {
        gChatMgr->open();
        page_ = &content().add(Layout::load("olderChatWindow.layout"));
        Node& area = page_->part("lines");
        list_ = &area.make<LongList>(LongListOptions{.size = area.size(), .gap = 8, .usualHeight = 50});
        list_->onCreateRow([this](int index) {
            // The lines are looked up anew for each row, so the callback serves whichever channel
            // is chosen at that time. The index must lie within the count last given to reload().
            const auto& lines = gChatMgr->history.lines(gChatMgr->channelIndex());
            auto row = createChatRow(lines.at(index), list_->size().width);
            row->setName(text::of("line", index + 1));
            return row;
        });
        for (const Tab& tab : tabs)
            page_->part<QVButton>(tab.button).onClicked([channel = tab.channel] {
                gChatMgr->chooseChannel(channel);
            });
        gChatMgr->channelChosen.connect(scope(), [this] { showChannel(); });
        gChatMgr->history.changed.connect(scope(), [this](int channel) {
            // Changes in the other channel are skipped, as showChannel() reads them when that tab
            // is chosen. A reader at the bottom follows the new line, while one who has scrolled
            // up keeps their place.
            if (channel == gChatMgr->channelIndex())
                showLines(list_->isAtBottom() ? LongList::Show::Bottom : LongList::Show::Same);
        });
        // Comes after onCreateRow(), since filling the list needs the callback.
        showChannel();
        bindFoot();
    }

    void bindFoot() {
        auto& input = page_->part<TextField>("input");
        input.setText(gChatMgr->draft_msg);
        // Keeps what was typed, without the blanks around it, so that the next window can start
        // with it.
        input.ended.connect(scope(), [&input] { gChatMgr->draft_msg = text::trimmed(input.text()); });
        page_->part<QVButton>("btnSend").onClicked([this, &input] {
            // The field is emptied in the callback and not right after send(), so the words stay
            // until gChatMgr reports back. The scope ties that callback to this window, whose
            // field it touches.
            gChatMgr->send(gChatMgr->channelIndex(), input.text(),
                           {scope(), [&input] { input.setText(""); }});
        });
        gChatMgr->sendLimitChanged.connect(scope(), [this] { showSendLimit(); });
        showSendLimit();

        auto& translates = page_->part<CheckBox>("translates");
        const auto show = [&translates] {
            translates.setChecked(gChatMgr->getTranslateState() == TRANSLATE_STATE::OPEN);
        };
        // The box gets its first state before the listener is connected, so this can't be taken
        // for a choice of the player.
        show();
        translates.changed.connect(scope(), [this, show](bool on) {
            // `show` is handed over as the way back: it reads the state from gChatMgr again, so
            // the box returns to what really holds.
            gChatMgr->setTranslateState(on ? TRANSLATE_STATE::OPEN : TRANSLATE_STATE::CLOSE,
                                        Undo(scope(), show));
        });
    }

    void showChannel() {
        // The button of the chosen channel is disabled, which both marks it and stops a second
        // choice of the same channel.
        for (const Tab& tab : tabs)
            page_->part<QVButton>(tab.button).setIsEnabled(tab.channel != gChatMgr->channelIndex());
        showLines(LongList::Show::Bottom);
    }
    void showLines(LongList::Show show) {
        list_->reload(int(gChatMgr->history.lines(gChatMgr->channelIndex()).size()), show);
    }

    // While the wait lasts, the button is disabled and counts it down: 5 gives "5 s", and 0 brings
    // back the usual word.
    void showSendLimit() {
        const int seconds = gChatMgr->sendLimitSecond();
        auto& button = page_->part<QVButton>("btnSend");
        button.setIsEnabled(seconds == 0);
        button.setText(seconds == 0 ? Words("word_send") : Words(Finished{text::of(seconds, " s")}));
    }

    Layout* page_ = nullptr;
    LongList* list_ = nullptr;
};

const ViewRow<ChatView> row{"app.View.chat.ChatView", Chat{}};

}  // namespace
