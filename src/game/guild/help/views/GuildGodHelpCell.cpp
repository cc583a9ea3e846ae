/*
 * Fills one row of the help list: portrait, name, what is asked for, and a bar of the helps so
 * far. The button exists for the caller's `help` function; it locks itself when pressed, and
 * `allowHelp` unlocks it.
 */
#include "game/guild/help/views/GuildGodHelpCell.h"

#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/guild/GuildLooks.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVProgressBar.h"

#include <algorithm>

GuildGodHelpCell::GuildGodHelpCell(const GuildHelpDataStruct& request, std::function<void()> help)
    : page_(add(Layout::load("guildAssist.layout"))) {
    setName("help_" + request.getId());
    setSize(page_.size());
    page_.part("portrait").add(newHeroImg(request.img, request.head)).align(anchor::centre, {});
    page_.part<Label>("name").setText(Finished{request.name});
    page_.part<Label>("desc").setText(describe(request));
    showHelps(request);
    auto& button = page_.part<QVButton>("btnHelp");
    // An empty function counts as false, which hides the button for the player's own request.
    button.setVisible(bool(help));
    button.onClicked([&button, help = std::move(help)] {
        button.setIsEnabled(false);  // each request is helped once
        help();
    });
}

void GuildGodHelpCell::allowHelp() const { page_.part<QVButton>("btnHelp").setIsEnabled(true); }

/// Helps that came at the same time may be more than were asked for.
void GuildGodHelpCell::showHelps(const GuildHelpDataStruct& request) const {
    auto& bar = page_.part<QVProgressBar>("bar");
    // With 7 helps of 5 the bar stops at full, while the text still tells 7 and turns orange. A
    // `max` of 0 gives an empty bar instead of a division by zero.
    bar.updateSale(request.max > 0 ? std::min(1.0f, float(request.beHelpedCount) / float(request.max)) : 0);
    bar.setRate(request.beHelpedCount, request.max);
    bar.text().setColor(request.beHelpedCount > request.max ? QVColor::orange : QVColor::ricewhite);
}
