/*
 * Fills a list with the rights of guild grades, one row per entry of the rights table.
 */
#include "game/guild/views/GuildRights.h"

#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "engine/widgets/ListView.h"
#include "game/guild/GuildTables.h"

void addGuildRights(ListView& list) {
    for (const auto& [key, right] : guildRights) {
        auto cell = Layout::load("guildFunctionTipsCell.layout");
        cell->part<Label>("desc").setText(Words::key(right.power));
        // The marks begin at R5 while the stars count down: of five marks, index 0 sets "star5"
        // and index 4 "star1".
        const auto marks = right.fromR5();
        for (std::size_t i = 0; i < marks.size(); ++i)
            cell->part(text::of("star", marks.size() - i)).setVisible(marks[i]);
        list.addRow(std::move(cell));
    }
}
