/*
 * Shows a guild's members by grade in a dialog, with a cell for each member that reports when it
 * is touched. build() sets up the frame and the empty list and then requests the members;
 * refershUI() fills the list from the stored guild data. The touched member is kept as a copy,
 * which openHelpAction() turns into a march when OPEN_HELP_ACTION_VIEW comes in.
 */
#include "core/messages/SoundMessages.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/members/views/GuildMemberCell.h"
#include "game/guild/members/views/GuildMemberList.h"
#include "game/guild/views/GuildScreen.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/dialogs/RulesView.h"
#include "ui/screens/Mediator.h"

#include <optional>
#include <vector>

namespace {

struct Texts {
    const char *title, *help;  ///< text keys
};
// The source of the opening picks the title and the help text together; a source without its own
// case gets the general member list's texts.
Texts textsFor(G_M_V_Source source) {
    switch (source) {
        case G_M_V_Source::GMV_Transport:
            return {"clan_function_67", "Maincity_1_44"};
        case G_M_V_Source::GMV_Reinforce:
            return {"clan_function_68", "Maincity_1_45"};
        case G_M_V_Source::GMV_Stationed:
            return {"clan_function_69", "Maincity_1_46"};
        default:
            return {"guild_title_6", "union_member_tips"};
    }
}

}  // namespace

/// The members of a guild by their grades, of which one at a time is unfolded. The opener says what the
/// button beside each member does.
class GuildMemberView : public GuildScreen<SHOW_GUILD_MEMBER_VIEW> {
public:
    void refershUI() override {
        std::vector<GuildMemberList::Group> groups;
        for (const GuildGrade& grade : guildGrades) {
            auto members = inOrder(_GPHC<HGuildCommand>()->membersData().at(grade.status));
            // Counted before the members are moved into the group, after which the vector could be
            // empty.
            const std::string count = text::of(members.size());
            groups.push_back({"grade_" + grade.code(), grade.icon(), grade.name, count, std::move(members)});
        }
        list_->show(std::move(groups));
    }

    /// Marches to the member whose row was touched last, also after the list has closed.
    void openHelpAction(int num) const {
        // Without a touched member there is no destination, so the message is ignored.
        if (!touched_) return;
        _GSN(SHOW_ACTIONVIEW{marchTo(*touched_, March_Type::MARCH_TP_HELP), num});
    }

private:
    // A given guild id means that somebody may look at a guild without belonging to it; an empty
    // id leaves the view to the own guild.
    bool isForAll(const SHOW_GUILD_MEMBER_VIEW& list) const override { return !list.guildId.empty(); }

    void build() override {
        removeBgLayer();
        // The cover is added before the page, so that it lies beneath the dialog and leaves its
        // buttons within reach.
        if (isForAll(options())) coverCard();
        // A touch from an earlier opening must not decide where the next march goes.
        touched_.reset();
        Layout& page = add(Layout::load("zintMiddleFrame.layout"));
        const Texts texts = textsFor(options().source);
        auto& frame = page.part<FrameLayout>("frame");
        frame.title().setText(texts.title);
        frame.closeButton().onClicked([this] { closeByButton(); });
        page.part<QVButton>("btnRules").onClicked([texts] {
            showRules({.data = {texts.help}, .textType = RulesTextType::eHtml});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        Node& place = page.part("list");
        list_ = &place.make<GuildMemberList>(place.size(), [this](const GuildMemberDataStruct& member) {
            // The cell's callback captures the member by value, since it may run after the list's
            // records have been replaced.
            return std::make_unique<GuildMemberCell>(member, options(),
                                                     [this, member] { touched_ = member; });
        });
        // An empty id is passed on as no id at all rather than as an empty string.
        const std::string& guild = options().guildId;
        _GPHP<HGuildProxy>()->requestGuildMember(guild.empty() ? std::nullopt : std::optional(guild));
    }

    /// The card of the guild is wider than the list: its cross would leave the list alone on the screen.
    void coverCard() {
        Node& cover = make<Node>();
        // It spans the whole screen, so taps beside the dialog land here too, where the empty
        // handler does nothing with them.
        cover.setSize(engine().screen());
        cover.onTap([] {});
    }

    GuildMemberList* list_ = nullptr;
    std::optional<GuildMemberDataStruct> touched_;
};

namespace {

class GuildMemberMediator
    : public Mediator<GuildMemberView, REMOVE_GUILD_MEMBER_VIEW, UPDATE_GUILD_MEMBER_VIEW> {
public:
    using Mediator::Mediator;
    void registerAllNotificationCode() override {
        // This override replaces the base's registration, so the base must be called as well, or
        // its own messages would go unregistered.
        Mediator::registerAllNotificationCode();
        registerNotificationCode<OPEN_HELP_ACTION_VIEW>(
            [this](const OPEN_HELP_ACTION_VIEW& help) { getView().openHelpAction(help.num); });
    }
};

const ScreenRow<GuildMemberMediator> row{ScreenTable::Common, 48};

}  // namespace
