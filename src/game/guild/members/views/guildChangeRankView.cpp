/*
 * Lets the player tick one grade for a member and sends it to the server on confirmation. The
 * boxes act as radio buttons: each change goes through choose(), which stores the grade in chosen_
 * and redraws all boxes from it. The leader's grade has no box here, neither to show nor to
 * choose.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/CheckBox.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/views/GuildScreen.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <optional>

/// The choice of a new grade for a member. It closes when the server has agreed.
class guildChangeRankView : public GuildScreen<SHOW_GUILD_CHANGE_RANK_VIEW> {
    void build() override {
        removeBgLayer();
        page_ = &add(Layout::load("guildChangeRank.layout"));
        page_->part<FrameLayout>("frame").closeButton().onClicked([this] { removeUI(); });
        const GuildMemberDataStruct& member = options().member;
        // The leadership is handed over elsewhere.
        const bool isLeader = member.status == G_M_Status::Leader;
        // For a leader the grade's place in the text is filled with an empty string.
        page_->part<Label>("description")
            .setText(_T("Maincity_1_19", member.name, isLeader ? "" : guildGrade(member.status).code()));
        for (const GuildGrade& grade : guildGrades)
            if (grade.status != G_M_Status::Leader)
                boxOf(grade).changed.connect(contentScope(), [this, status = grade.status](bool) {
                    // The box's new state is ignored. A tap on the box already ticked would untick
                    // it, but choose() ticks it again, so one grade stays chosen.
                    choose(status);
                    _GSN(PLAY_DEFAULT_MUSIC{});
                });
        // A leader starts with no box ticked; chosen_ then stays empty until one is tapped, and
        // confirming passes that empty value on.
        choose(isLeader ? std::nullopt : std::optional(guildGrade(member.status).status));
        page_->part<QVButton>("btnConfirm").onClicked([this] {
            _GPHP<HGuildProxy>()->setMemberGrade(options().member.uid, chosen_);
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
    }

    // The name is put together from the grade's code, so the layout needs a box named this way for
    // each grade but the leader's.
    CheckBox& boxOf(const GuildGrade& grade) const { return page_->part<CheckBox>("box" + grade.code()); }

    void choose(std::optional<G_M_Status> status) {
        chosen_ = status;
        // An empty status equals no grade, so it clears all boxes.
        for (const GuildGrade& grade : guildGrades)
            if (grade.status != G_M_Status::Leader) boxOf(grade).setChecked(grade.status == status);
    }

    Layout* page_ = nullptr;
    std::optional<G_M_Status> chosen_;
};

static const ScreenRow<Mediator<guildChangeRankView, REMOVE_GUILD_CHANGE_RANK_VIEW>> row{
    ScreenTable::Common, 59, {{.uid = "u4", .name = "Maren", .status = G_M_Status::Elite}}};
