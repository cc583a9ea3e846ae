/*
 * Shows the chat window, with a tab for the world and one for the guild, a list of lines and a
 * field to write in. The chosen channel and the draft are kept in SChatCommand, so they don't go
 * away with the view. Pressing a tab stores the channel first; then refershTab sets buttons, title
 * and badges, and refershUI clears that tab's counter and reloads the list. The mediator passes on
 * news of translations and unread counts while the window is shown.
 */
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/TextField.h"
#include "game/chat/SChatCommand.h"
#include "game/chat/views/ChatBoxCell.h"
#include "game/guild/HGuildCommand.h"
#include "game/redtips/RedTips.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "net/ProxyManager.h"
#include "net/gate/SLoginCommand.h"
#include "ui/lists/LongList.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

namespace {

struct Tab {
    int channel;
    const char* button;
    const char* title;
    // A pointer to a member, so the constant table can name a counter without needing the RedTips
    // object; it is applied to *gRedTips at each use.
    RedTip RedTips::*unread;
};
constexpr Tab tabs[] = {{SChatCommand::World, "tab1", "Maincity_1_28", &RedTips::worldChatNums},
                        {SChatCommand::Guild, "tab2", "Maincity_1_29", &RedTips::guildChatNums}};

SChatCommand& chat() { return *_GPSC<SChatCommand>(); }

/// What the world and the guild say, and a field to answer.
class ChatBoxView : public UiScreen<SHOW_CHATBOX_VIEW> {
public:
    void removeUI() override {
        // Sent before the base class takes the screen down, with the page that is really shown,
        // not just the stored choice.
        _GSN(CHANGE_CHAT_CHANNEL{currentPage()});
        UiScreen::removeUI();
    }
    /// What comes while its tab is open is read.
    void refershUI() override {
        for (const Tab& tab : tabs)
            if (tab.channel == currentPage()) ((*gRedTips).*tab.unread).set(0);
        showLines(LongList::Show::Bottom);
    }
    /// Rows that have changed stay in view.
    void redraw() { showLines(list_->isAtBottom() ? LongList::Show::Bottom : LongList::Show::Same); }
    /// Each tab counts what has come while the other one is open.
    void showBadges() {
        for (const Tab& tab : tabs) {
            const int unread = ((*gRedTips).*tab.unread).get();
            // The child gets its name in addTab, so that must have run for every tab before. A
            // child of another type would make the cast throw.
            auto& badge = dynamic_cast<RedTipNum&>(*page_->part(tab.button).child("badge"));
            badge.updateLabel(unread);
            // With 5 unread in the guild, the guild tab shows 5 while the world is open and hides
            // the badge once it is open itself.
            badge.setVisible(unread > 0 && tab.channel != currentPage());
        }
    }

private:
    void build() override {
        setIsCloseInTouchOutView(false);
        // Must come before anything that asks currentPage(), or the window would open on the
        // channel chosen earlier.
        if (options().page) chat().setSelectChanle(*options().page);
        page_ = &add(Layout::load("chatBg.layout"));
        Node& area = page_->part("list");
        list_ = &area.make<LongList>(LongListOptions{.size = area.size(), .gap = 6});
        // A text handed in replaces the stored draft; an empty one leaves the draft as it was.
        if (!options().msg.empty()) chat().draft = options().msg;
        auto& input = page_->part<TextField>("input");
        input.setText(chat().draft);
        input.changed.connect(contentScope(), [&input] { chat().draft = input.text(); });
        page_->part<QVButton>("btnSend").onClicked([this] {
            _GSN(PLAY_DEFAULT_MUSIC{});
            send();
        });
        page_->part<QVButton>("btnClose").onClicked([] {
            _GSN(PLAY_DEFAULT_MUSIC{});
            _GSN(REMOVE_CHATBOX_VIEW{});
        });
        // The badges are made here, and refershTab already looks for them, so this order matters.
        for (const Tab& tab : tabs) addTab(tab);
        refershTab();
        refershUI();
        every(30, [this] { redraw(); });  // each line tells how old it is
    }

    void addTab(const Tab& tab) {
        auto& button = page_->part<QVButton>(tab.button);
        button.onClicked([this, channel = tab.channel] {
            _GSN(PLAY_DEFAULT_MUSIC{});
            chat().setSelectChanle(channel);
            refershTab();
            refershUI();
        });
        addBadge(button, {0.95f, 0.85f}).setName("badge");
    }

    /// Without a guild there is the world alone.
    static int currentPage() {
        // The stored choice isn't changed: with the guild selected but no guild joined, the world
        // is shown, and the guild's page returns once there is one.
        return _GPHC<HGuildCommand>()->hasGuild() ? chat().getSelectChanle() : int(SChatCommand::World);
    }

    void refershTab() {
        page_->part("tab2").setVisible(_GPHC<HGuildCommand>()->hasGuild());
        for (const Tab& tab : tabs) {
            const bool isCurrent = tab.channel == currentPage();
            // The button of the open tab is disabled, so pressing it can't reload the same page.
            page_->part<QVButton>(tab.button).setIsEnabled(!isCurrent);
            if (isCurrent) page_->part<Label>("labelTitle").setText(tab.title);
        }
        showBadges();
    }

    void showLines(LongList::Show show) {
        // A reference to the channel's own lines, not a copy. The row maker reads them later, so
        // it is set anew at each call and follows a change of tab.
        const auto& lines = chat().messages(currentPage());
        // A lord who has just been blocked shortens the channel before the list hears of it.
        list_->onCreateRow([&lines](int index) {
            // If the list still counts 20 lines and the channel has shrunk to 18, rows 18 and 19
            // come back as null instead of reading past the end.
            return index < int(lines.size()) ? std::make_unique<ChatBoxCell>(lines[index]) : nullptr;
        });
        list_->reload(int(lines.size()), show);
    }

    void send() {
        // A reference into the command: clearing it below empties the stored draft too.
        std::string& draft = chat().draft;
        if (draft.empty()) return showMsg("msg_code_1104");
        // It tells him while the gate is away; the window closes when the gate is back.
        if (!checkCanEnterWorld()) return;
        // Sent before the draft is cleared. When the check above fails, the draft stays for
        // another try.
        _GPSP<SChatProxy>()->sendChatMsg(currentPage(), draft);
        draft.clear();
        page_->part<TextField>("input").setText(draft);
    }

    Layout* page_ = nullptr;
    LongList* list_ = nullptr;
};

class ChatBoxMediator : public Mediator<ChatBoxView, REMOVE_CHATBOX_VIEW, ADD_CHATBOX_MESSAGE> {
public:
    using Mediator::Mediator;
    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        // A translation can change a row's text and height, so the rows are built again; new
        // counts below touch the badges alone.
        whileShown<MSG_TRANSLATE>([this](const auto&) { getView().redraw(); });
        whileShown<REDTIP_CHAT_UNREAD_WORLD_CHAT_NUMS>([this](const auto&) { getView().showBadges(); });
        whileShown<REDTIP_CHAT_UNREAD_GUILD_CHAT_NUMS>([this](const auto&) { getView().showBadges(); });
    }
};

const ScreenRow<ChatBoxMediator> row{ScreenTable::Common, 65};

}  // namespace
