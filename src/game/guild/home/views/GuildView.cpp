/*
 * Draws the guild's frame with its tab buttons and opens the page behind the chosen one by
 * message, since each page is a screen of its own. One table ties a button to the counters of its
 * badge and to the messages that show and remove its page. Clicks, the first opening and requests
 * for the rallies from elsewhere all go through select, which compares with current_ and then
 * tells each page to come or go.
 */
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "game/guild/GuildMassMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/views/GuildScreen.h"
#include "game/redtips/RedTips.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <array>

namespace {

// Gives a message type a plain function without arguments, so that the table can hold the sending
// as a pointer.
template <class Code>
void send() {
    _GSN(Code{});
}

struct Tab {
    const char* button;
    std::vector<RedTip GuildTips::*> waiting;  ///< what the badge counts
    void (*show)();
    void (*remove)();

    // The table keeps member pointers; they are resolved against gRedTips at each call, not when
    // the table is built.
    std::vector<RedTip*> tips() const {
        std::vector<RedTip*> found;
        for (const auto tip : waiting) found.push_back(&(gRedTips->guild.*tip));
        return found;
    }
    bool hasWaiting() const {
        return std::ranges::any_of(tips(), [](const RedTip* tip) { return tip->get() > 0; });
    }
};

// Indices into tabs(), so the order here and there must agree.
enum { Main, Mass, Help };

const std::array<Tab, 3>& tabs() {
    using Tips = GuildTips;
    static const std::array<Tab, 3> all{{
        {"btnMain",
         {&Tips::msgNums, &Tips::applyNums, &Tips::giftNums},
         send<SHOW_GUILD_MAIN_VIEW>,
         send<REMOVE_GUILD_MAIN_VIEW>},
        {"btnMass",
         {&Tips::massAttack, &Tips::massDefense},
         send<SHOW_GUILD_MASS_VIEW>,
         send<REMOVE_GUILD_MASS_VIEW>},
        {"btnHelp", {&Tips::helpNums}, send<SHOW_GUILD_HELP_VIEW>, send<REMOVE_GUILD_HELP_VIEW>},
    }};
    return all;
}

int tabToOpen() {
    // Tried in this order, not in that of the buttons: if help and a rally are both waiting, Help
    // opens.
    for (const int tab : {Main, Help, Mass})
        if (tabs()[tab].hasWaiting()) return tab;
    return Main;
}

}  // namespace

/// The home of the guild: a frame around the page of the selected tab, which is a screen of its own.
class GuildView : public GuildScreen<SHOW_GUILD_VIEW> {
public:
    void removeUI() override {
        if (!isShowUI()) return;
        // Removing the frame alone would not send the pages their messages, so every tab's page is
        // told to go, whichever is open.
        for (const Tab& tab : tabs()) tab.remove();
        UiBaseNode::removeUI();
    }

    void select(int tab) {
        if (tab == current_) return;
        // Set before anything is sent: showing the rallies sends SHOW_GUILD_MASS_VIEW, which the
        // mediator answers with select(Mass), and the check above ends that second call.
        current_ = tab;
        for (int i = 0; i < int(tabs().size()); ++i) {
            page_->part<QVButton>(tabs()[i].button).setIsEnabled(i != tab);
            i == tab ? tabs()[i].show() : tabs()[i].remove();
        }
    }

private:
    void build() override {
        constexpr int none = -1;
        setIsCloseInTouchOutView(false);
        page_ = &add(Layout::load("guildView.layout"));
        page_->part<QVButton>("btnClose").onClicked([this] { closeByButton(); });
        for (int i = 0; i < int(tabs().size()); ++i) {
            auto& button = page_->part<QVButton>(tabs()[i].button);
            button.onClicked([this, i] {
                _GSN(PLAY_DEFAULT_MUSIC{});
                select(i);
            });
            addBadge(button, {0.85f, 0.9f}, tabs()[i].tips());
        }
        // current_ starts as Main, so without this select(Main) would return at once and no page
        // would be shown.
        current_ = none;
        select(tabToOpen());
    }

    Layout* page_ = nullptr;
    int current_ = Main;
};

namespace {

class GuildMediator : public Mediator<GuildView, REMOVE_GUILD_VIEW> {
public:
    using Mediator::Mediator;
    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        // Others who want to see the rallies ask for their page, too.
        whileShown<SHOW_GUILD_MASS_VIEW>([this](const auto&) { getView().select(Mass); });
    }
};

const ScreenRow<GuildMediator> row{ScreenTable::Common, 33};

}  // namespace
