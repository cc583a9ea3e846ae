/*
 * Shows the languages offered to guilds as a grid of cells, one of which is ticked. The
 * constructor makes the cells, lays them out and then marks the first choice; later taps go
 * through the same choose().
 */
#include "game/guild/views/GuildLanguageGrid.h"

#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/guild/GuildTables.h"

GuildLanguageGrid::GuildLanguageGrid(Size size, std::string chosen) : QVScrollList({.viewSize = size}) {
    for (const std::string& lang : offeredGuildLanguages()) addBindNode(lang, createCell(lang));
    layout();
    choose(chosen);
}

std::unique_ptr<Node> GuildLanguageGrid::createCell(const std::string& lang) {
    constexpr float height = 54;
    auto cell = Layout::load("guildLanguageCell.layout");
    cell->setName("language_" + lang);
    // A quarter of the view's width lets four cells share a row.
    cell->setSize({view().width / 4, height});
    cell->part<Label>("name").setText(Finished{guildLanguages[lang].name});
    cell->onTap([this, lang] { choose(lang); });
    return cell;
}

void GuildLanguageGrid::choose(const std::string& lang) {
    chosen_ = lang;
    // The cells were bound under their language, so the key decides the tick. A language that
    // isn't offered leaves all of them unticked.
    for (const Item& item : getAllBindItems())
        static_cast<Layout*>(item.node)->part<Sprite>("tick").setPicture(
            item.key == lang ? "button_groupbtn_pressed.png" : "button_groupbtn_normal.png");
}
