/*
 * Shows a list of texts to read, with a button to close it. The message that opens the screen
 * brings the lines in `content` and tells with `markup` whether they are rich text; the help view
 * uses it for the goddess's rules and for those of the coins.
 */
#include "engine/layout/Layout.h"
#include "engine/text/RichText.h"
#include "engine/widgets/ListView.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/views/GuildScreen.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// Rules of the guild, for the player to read.
class GuildGodHelpDescView : public GuildScreen<SHOW_GUILD_GOD_HELP_DESC_VIEW> {
    void build() override {
        Layout& page = add(Layout::load("GuildHelpDesc.layout"));
        page.part<QVButton>("btnClose").onClicked([this] { closeByButton(); });
        auto& list = page.part<ListView>("list");
        for (const std::string& line : options().content)
            list.addRow(createRow(line, list.view().size().width));
    }

    std::unique_ptr<Node> createRow(const std::string& line, float width) const {
        // Plain lines become simple labels, so any markup in them isn't interpreted.
        if (!options().markup)
            return createLabel({.text = Finished{line}, .color = QVColor::ricewhite, .box = {width, 0}});
        constexpr float gap = 10;
        auto text = std::make_unique<RichText>(RichTextOptions{.color = QVColor::ricewhite, .width = width});
        text->setMarkup(line);
        // The height is known only after the markup is set. The row is made 10 taller than its
        // text, so a text of 40 takes 50 and the next row keeps its distance.
        text->setLayoutSize({width, text->size().height + gap});
        return text;
    }
};

static const ScreenRow<Mediator<GuildGodHelpDescView, REMOVE_GUILD_GOD_HELP_DESC_VIEW>> row{
    ScreenTable::Common,
    53,
    {{"The goddess watches over every guild.", "Whoever helps a member earns coins for the guild's shop.",
      "The goddess helps, too: the higher her level, the more time she saves."}}};
