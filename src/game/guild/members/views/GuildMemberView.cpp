#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/members/views/GuildMemberCell.h"
#include "game/guild/members/views/GuildMemberClass.h"
#include "game/guild/views/GuildScreen.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/dialogs/RulesView.h"
#include "ui/screens/Mediator.h"

#include <functional>
#include <optional>
#include <vector>

namespace {

struct Texts {
    const char *title, *help;  ///< text keys
};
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
        std::vector<std::function<std::unique_ptr<Node>()>> rows;
        const HGuildCommand::Members& all = _GPHC<HGuildCommand>()->membersData();
        for (const GuildGrade& grade : guildGrades) {
            const auto members = inOrder(all.at(grade.status));
            rows.push_back([this, &grade, count = members.size()] { return createHeader(grade, count); });
            if (openGrade_ != grade.status) continue;
            for (const GuildMemberDataStruct& member : members)
                rows.push_back([this, member] { return createRow(member); });
        }
        const int count = static_cast<int>(rows.size());
        page_->part<ListView>("list").fill(
            count, [rows = std::move(rows)](int position) { return rows[std::size_t(position - 1)](); });
    }

    /// Marches to the member whose row was touched last, also after the list has closed.
    void openHelpAction(int num) const {
        if (!touched_) return;
        _GSN(SHOW_ACTIONVIEW{marchTo(*touched_, March_Type::MARCH_TP_HELP), num});
    }

private:
    bool isForAll(const SHOW_GUILD_MEMBER_VIEW& list) const override { return !list.guildId.empty(); }

    void build() override {
        removeBgLayer();
        openGrade_.reset();
        touched_.reset();
        page_ = &add(Layout::load("zintMiddleFrame.layout"));
        const Texts texts = textsFor(options().source);
        auto& frame = page_->part<FrameLayout>("frame");
        frame.title().setText(texts.title);
        frame.closeButton().onClicked([this] {
            removeUI();
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        page_->part<QVButton>("btnRules").onClicked([texts] {
            showRules({.data = {texts.help}, .textType = RulesTextType::eHtml});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        const std::string& guild = options().guildId;
        _GPHP<HGuildProxy>()->requestGuildMember(guild.empty() ? std::nullopt : std::optional(guild));
    }

    std::unique_ptr<Node> createHeader(const GuildGrade& grade, std::size_t count) {
        auto header = std::make_unique<GuildMemberClass>(GuildMemberClass::Options{
            grade.icon(), grade.name, text::of(count), [this, status = grade.status](bool open) {
                openGrade_ = open ? std::optional(status) : std::nullopt;
                _GSN(PLAY_DEFAULT_MUSIC{});
                refershUI();
            }});
        header->setName("grade_" + grade.code());
        header->setState(openGrade_ == grade.status);
        return header;
    }
    std::unique_ptr<Node> createRow(const GuildMemberDataStruct& member) {
        return std::make_unique<GuildMemberCell>(member, options(), [this, member] { touched_ = member; });
    }

    Layout* page_ = nullptr;
    std::optional<G_M_Status> openGrade_;
    std::optional<GuildMemberDataStruct> touched_;
};

namespace {

class GuildMemberMediator
    : public Mediator<GuildMemberView, REMOVE_GUILD_MEMBER_VIEW, UPDATE_GUILD_MEMBER_VIEW> {
public:
    using Mediator::Mediator;
    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        registerNotificationCode<OPEN_HELP_ACTION_VIEW>(
            [this](const OPEN_HELP_ACTION_VIEW& help) { getView().openHelpAction(help.num); });
    }
};

const ScreenRow<GuildMemberMediator> row{ScreenTable::Common, 48};

}  // namespace
