/*
 * Shows the rights of each grade in the older frame, with the rows made by addGuildRights().
 */
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/guild/GuildOlderMessages.h"
#include "game/guild/views/GuildFrame.h"
#include "game/guild/views/GuildRights.h"
#include "ui/screens/Views.h"

/// Which grade may do what.
class GuildMemberLimitView : public GuildFrame {
public:
    GuildMemberLimitView() : GuildFrame({.title = "阶级权限", .style = FRAME_STYLE::eBig}) {}

private:
    void createBase() override {
        // The list belongs to the layout that content() has taken in, so it lives as long as the
        // page.
        addGuildRights(content().add(Layout::load("guildMemberLimit.layout")).part<ListView>("list"));
    }
};

static const ViewRow<GuildMemberLimitView> row{"app.View.Guild.GuildMemberLimitView", GuildMemberLimit{}};
