/*
 * Shows a grid of languages, starting from the guild's present one, and sets the chosen one on
 * confirming.
 */
#include "engine/layout/Layout.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/GuildOlderMessages.h"
#include "game/guild/views/GuildFrame.h"
#include "game/guild/views/GuildLanguageGrid.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

/// The older dialog in which the guild gets another language. A refusal goes unseen.
class GuildSelectLangView : public GuildFrame {
public:
    GuildSelectLangView() : GuildFrame({.title = "word_language", .style = FRAME_STYLE::eMid}) {}

private:
    void createBase() override {
        const Layout& page = content().add(Layout::load("guildSelectLang.layout"));
        Node& area = page.part("languages");
        auto& grid = area.make<GuildLanguageGrid>(area.size(), guild().selfGuild().data->lang);
        grid.setPosition({0, area.size().height});
        page.part<QVButton>("btnConfirm").onClicked([this, &grid] {
            // Compared with the language at the time of pressing. If the guild has "de" and "de"
            // is chosen, no request goes out.
            if (grid.chosen() != guild().selfGuild().data->lang) gGuildMgr->membership.setLang(grid.chosen());
            // Closes in both cases, without waiting for the server.
            onClose();
        });
    }
};

static const ViewRow<GuildSelectLangView> row{"app.View.Guild.GuildSelectLangView", GuildSelectLang{}};
