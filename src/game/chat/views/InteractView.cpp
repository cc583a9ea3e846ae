/*
 * Shows what the player can do with another lord: block him and, if he is a loaded member of the
 * same guild, send him transport, reinforcements or a garrison. The table `marches` ties button
 * names to methods and drives both the binding and the visibility. The guild command holds the
 * members; each of its changes runs refershUI again, so the buttons can appear after the screen
 * has opened.
 */
#include "engine/layout/Layout.h"
#include "game/chat/ChatMessages.h"
#include "game/chat/InteractMessages.h"
#include "game/chat/views/BlockButton.h"
#include "game/city/CityMgr.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <optional>

namespace {

constexpr const char* embassy = "B18";

/// Nothing for who isn't among the loaded members of the player's guild, or has no castle in a kingdom.
std::optional<MarchTarget> findMember(const std::string& uid) {
    for (const auto& [status, members] : _GPHC<HGuildCommand>()->membersData())
        if (const auto found = members.find(uid); found != members.end() && found->second.kingdom > 0) {
            const GuildMemberDataStruct& member = found->second;
            // Copies the member's data instead of pointing to it, so the target doesn't depend on
            // the member list afterwards.
            return MarchTarget{
                {member.kingdom, member.meshId()}, {}, member.name, member.head, member.status};
        }
    return {};
}

/// What the player can do for another lord, or against him.
class InteractView : public UiScreen<SHOW_INTERACT_VIEW> {
    void build() override {
        page_ = &add(Layout::load("rank_interact_node.layout"));
        page_->part<QVButton>("btnClose").onClicked([] { _GSN(REMOVE_INTERACT_VIEW{}); });

        auto& block = page_->part<QVButton>("btnBlock");
        bindBlockButton(block, options().uid);
        // Remembered before refershUI can move the button, as this is the only record of its place
        // beside the marches.
        besideMarches_ = block.position();
        for (const auto& [name, act] : marches)
            page_->part<QVButton>(name).onClicked([this, act = act] { (this->*act)(); });
        // Connected before the members are requested, so that their arrival finds the screen
        // listening.
        _GPHC<HGuildCommand>()->changed.connect(contentScope(), [this] { refershUI(); });
        // Draws what is known now; until the members are loaded, the march buttons stay hidden and
        // the block button stands alone.
        refershUI();
        // Who comes here from a ranking or the chat has not seen his guild's members yet.
        if (isOfOwnGuild() && !findMember(options().uid)) _GPHP<HGuildProxy>()->requestGuildMember({});
    }

    /// Only members of the own guild are marched to.
    void refershUI() override {
        const bool isReached = isOfOwnGuild() && findMember(options().uid);
        for (const auto& [name, act] : marches) page_->part(name).setVisible(isReached);
        page_->part("btnBlock").setPosition(isReached ? besideMarches_ : page_->part("alone").position());
    }

    bool isOfOwnGuild() const {
        const auto& guild = *_GPHC<HGuildCommand>();
        // hasGuild() is asked first, so that two lords without a guild don't pass for fellows
        // because their ids are equal.
        return guild.hasGuild() && options().gid == guild.getGid();
    }

    void transport() {
        if (!gCityMgr->buildings.hasBuilding(embassy)) {
            createMsgBox({.text = "msg_code_219"});
        } else if (auto member = findMember(options().uid)) {
            member->marchType = March_Type::MARCH_TP_TRANSPORT;
            _GSN(SHOW_TRANSPORTVIEW{*member});
        }
    }
    void reinforce() {
        if (const auto member = findMember(options().uid))
            _GSN(SHOW_CHECK_GUILD_HELP_VIEW{member->kingdom, member->meshId, member->name, member->head,
                                            member->status});
    }
    void station() {
        auto member = findMember(options().uid);
        if (!member) return;
        // The lookup leaves the kind of march open, so it is set on this copy before the view gets
        // it.
        member->marchType = March_Type::MARCH_TP_GARRISON;
        _GSN(SHOW_ACTIONVIEW{*member});
    }

    // A new row needs a button of that name in the layout, because build and refershUI go through
    // the whole table.
    static constexpr std::pair<const char*, void (InteractView::*)()> marches[] = {
        {"btnTransport", &InteractView::transport},
        {"btnReinforce", &InteractView::reinforce},
        {"btnStation", &InteractView::station}};

    Layout* page_ = nullptr;
    Vec2 besideMarches_;  ///< the place of the button that blocks
};

const ScreenRow<Mediator<InteractView, REMOVE_INTERACT_VIEW>> row{ScreenTable::Common, 79, {"u2", "1"}};

}  // namespace
