/*
 * Opens a frame with a chooser of flags and hands the chosen one to the guild's membership.
 */
#include "game/guild/GuildMgr.h"
#include "game/guild/GuildOlderMessages.h"
#include "game/guild/views/GuildFlagChooser.h"
#include "game/guild/views/GuildFrame.h"
#include "ui/screens/Views.h"

/// The older dialog in which the guild gets another flag.
class GuildFlagManageView : public GuildFrame {
public:
    GuildFlagManageView() : GuildFrame({.title = "word_administration", .style = FRAME_STYLE::eMid}) {}

private:
    void createBase() override {
        // The callback captures nothing, so it does not depend on this dialog. It leaves the
        // dialog open after a choice.
        content().make<GuildFlagChooser>(
            [](const std::string& flag) { gGuildMgr->membership.setGroupImg(flag); });
    }
};

static const ViewRow<GuildFlagManageView> row{"app.View.Guild.GuildFlagManageView", GuildFlagManage{}};
