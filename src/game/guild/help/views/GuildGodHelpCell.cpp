#include "game/guild/help/views/GuildGodHelpCell.h"

#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/guild/GuildLooks.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVProgressBar.h"

GuildGodHelpCell::GuildGodHelpCell(const GuildHelpDataStruct& request, std::function<void()> help) {
    Layout& page = add(Layout::load("guildAssist.layout"));
    setName("help_" + request.getId());
    setSize(page.size());
    page.part("portrait").add(newHeroImg(request.img, request.head)).align(anchor::centre, {});
    page.part<Label>("name").setText(Finished{request.name});
    page.part<Label>("desc").setText(describe(request));
    auto& bar = page.part<QVProgressBar>("bar");
    bar.updateSale(request.max > 0 ? float(request.beHelpedCount) / float(request.max) : 0);
    bar.setRate(request.beHelpedCount, request.max);
    auto& button = page.part<QVButton>("btnHelp");
    button.setVisible(bool(help));
    button.onClicked(std::move(help));
}
