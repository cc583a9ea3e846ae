/*
 * Offers the guild's functions in one of three panels, picked by the player's grade. One table
 * pairs button names with actions, and build() connects those that the chosen panel contains. Most
 * actions send a message that opens another screen, while a few call the guild's proxy directly.
 * Opening removes the guild's home, and removeUI() asks for it again if the player still has a
 * guild.
 */
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/views/GuildScreen.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

namespace {

const HGuildProxy& proxy() { return *_GPHP<HGuildProxy>(); }

/// The home comes back while the server thinks about it.
void quitGuild() {
    proxy().quitGuild();
    // The home has to go before this menu does: removing the menu can show the home again, and a
    // later removal would take that one away.
    _GSN(REMOVE_GUILD_MAIN_VIEW{});
    _GSN(REMOVE_GUILD_FUNC_VIEW{});
}

struct Entry {
    const char* button;
    // A plain function pointer, so the lambdas in the table cannot capture anything and must fetch
    // what they need when pressed.
    void (*act)();
};
/// Each grade's panel holds those of them that the grade may use.
constexpr Entry entries[] = {
    {"publicMsg", [] { proxy().requestPublicMsg(_GPHC<HGuildCommand>()->getGid()); }},
    {"leaveBtn", quitGuild},
    {"recruitSet", [] { _GSN(SHOW_GUILD_APPLY_VIEW{}); }},
    {"innerNotice", [] { _GSN(SHOW_GUILD_EDIT_MSG_VIEW{SHOW_GUILD_EDIT_MSG_VIEW::Inner}); }},
    {"outerNotice", [] { _GSN(SHOW_GUILD_EDIT_MSG_VIEW{SHOW_GUILD_EDIT_MSG_VIEW::Outer}); }},
    {"mainLanguage", [] { _GSN(SHOW_CHANGE_GUILD_LANGUAGE_VIEW{}); }},
    {"changeName", [] { _GSN(SHOW_GUILD_ITEM_USE_VIEW{.type = GuildNameKind::Full}); }},
    {"changeShortName", [] { _GSN(SHOW_GUILD_ITEM_USE_VIEW{.type = GuildNameKind::Short}); }},
    {"changeFlag", [] { _GSN(SHOW_CHANGE_GUILD_FLAG_VIEW{}); }},
    {"changeMaster", [] { _GSN(SHOW_GUILD_MEMBER_VIEW{G_M_V_Source::GMV_Transfer}); }},
    {"dismissBtn", [] { _GSN(SHOW_GUILD_DISSOLVE_VIEW{}); }},
};

// An unknown grade equals neither constant and so gets "Node3", the same as an ordinary member.
const char* panelOf(std::optional<G_M_Status> grade) {
    return grade == G_M_Status::Leader ? "Node1" : grade == G_M_Status::DeputyLeader ? "Node2" : "Node3";
}

}  // namespace

/// What a member can do about his guild, by his grade. It stands in place of the guild's home, which comes
/// back when it closes.
class GuildFuncsView : public GuildScreen<SHOW_GUILD_FUNC_VIEW> {
public:
    void removeUI() override {
        // Without this, removing a menu that is not shown would still open the guild's home.
        if (!isShowUI()) return;
        UiBaseNode::removeUI();
        if (_GPHC<HGuildCommand>()->hasGuild()) _GSN(SHOW_GUILD_VIEW{});
    }

private:
    /// The home would lie over the map.
    void closeForMap() override { UiBaseNode::removeUI(); }

    void build() override {
        _GSN(REMOVE_GUILD_MAIN_VIEW{});
        Layout& page = add(Layout::load("guildManageNode.layout"));
        onButton(page.part<FrameLayout>("frame").closeButton(), [] { _GSN(REMOVE_GUILD_FUNC_VIEW{}); });
        onButton(page.part<QVButton>("descBtn"), [] { _GSN(SHOW_GUILD_FUNCTION_TIPS_VIEW{}); });

        const char* panel = panelOf(_GPHC<HGuildCommand>()->status());
        page.part(panel).setVisible(true);
        // The panel is part of the name, so a leader's flag button is looked up as
        // "Node1.changeFlag". Entries that the panel lacks are skipped, so one table serves the
        // three panels.
        for (const auto& [button, act] : entries)
            if (const std::string name = text::of(panel, ".", button); page.find(name))
                onButton(page.part<QVButton>(name), act);
    }

    static void onButton(QVButton& button, void (*act)()) {
        button.onClicked([act] {
            act();
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
    }
};

static const ScreenRow<Mediator<GuildFuncsView, REMOVE_GUILD_FUNC_VIEW>> row{ScreenTable::Common, 35};
