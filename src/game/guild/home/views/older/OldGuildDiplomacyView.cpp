/*
 * Shows the message board of the player's guild, looked up by its gid, in the middle of an older
 * frame.
 */
#include "game/guild/GuildOlderMessages.h"
#include "game/guild/home/views/GuildBoard.h"
#include "game/guild/views/GuildFrame.h"
#include "ui/screens/Views.h"

/// The board of the player's guild in the older frame.
class OldGuildDiplomacyView : public GuildFrame {
public:
    OldGuildDiplomacyView() : GuildFrame({.title = "外交留言", .style = FRAME_STYLE::eBig}) {}

private:
    void createBase() override {
        auto& board = content().make<GuildBoard>(guild().getGid());
        // Subtracting the two centres gives the corner: a board 600 wide in content 800 wide
        // starts at 400 - 300 = 100.
        board.setPosition(content().size().at(anchor::centre) - board.size().at(anchor::centre));
    }
};

static const ViewRow<OldGuildDiplomacyView> row{"app.View.Guild.GuildDiplomacyView", GuildDiplomacy{}};
