/*
 * Builds the ranking by damage, with medals and colours for the first places, and the player's own
 * rank beside it. createHarmRankPanel() numbers the rows in the order given and has createRow()
 * fill each.
 */
#include "game/stage/result/views/HarmRankPanel.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/stage/BattleRecords.h"
#include "ui/lists/ListInArea.h"
#include "ui/widgets/QVLabel.h"

#include <cmath>

namespace {

constexpr Color medalColors[] = {QVColor::red, QVColor::coppergold, QVColor::violet};

std::unique_ptr<Layout> createRow(int place, const HarmRank::Row& entry) {
    auto row = Layout::load("battleHarmRankRow.layout");
    row->setName(text::of("place", place));
    // Places count from 1: places 1 to 3 get a medal and its colour, and place 4 reads "No.4".
    const bool hasMedal = place <= std::ssize(medalColors);
    row->part("medal").setVisible(hasMedal);
    if (hasMedal)
        row->part<Sprite>("medal").setPicture(text::of("no", place, "_logo.png"));
    else
        row->part<Label>("place").setText(Finished{text::of("No.", place)});
    for (const auto& [part, words] :
         {std::pair{"name", entry.name}, {"damage", text::of(std::round(entry.output_num))}}) {
        row->part<Label>(part).setText(Finished{words});
        row->part<Label>(part).setColor(hasMedal ? medalColors[place - 1] : QVColor::ricewhite);
    }
    return row;
}

}  // namespace

std::unique_ptr<Layout> createHarmRankPanel(const HarmRank& rank) {
    auto panel = Layout::load("battleHarmRank.layout");
    int place = 0;
    // Nothing is sorted here, so `rank.rows` must come with the greatest damage first.
    addListIn(panel->part("rows")).initWithArray(rank.rows, [&](const HarmRank::Row& row) {
        return createRow(++place, row);
    });
    // An empty ranking leaves the label as the layout has it. A player without a rank sees "-".
    if (!rank.rows.empty())
        panel->part<Label>("myRank").setText(
            Finished{text::of(_TC("island_myRank"), " ", rank.my_rank ? text::of(*rank.my_rank) : "-")});
    return panel;
}
