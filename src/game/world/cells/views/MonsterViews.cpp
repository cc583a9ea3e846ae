/*
 * Describes the cards of monsters and boss nests. Each view supplies describe(), which turns the
 * cell's record, with a table row or the server's details, into lines and buttons. CellScreen
 * calls it again on every refresh, so it builds the content from scratch and keeps nothing itself.
 */
#include "core/language/LangManager.h"
#include "game/research/TechnologyTable.h"
#include "game/world/WorldTables.h"
#include "game/world/cells/Hunting.h"
#include "game/world/cells/views/CellScreen.h"

namespace {

/// A monster. An attack costs action power, and higher levels take a technology.
class VagueView : public CellScreen<UiScreen<SHOW_VAGUEVIEW>, TerrainType::Creeps> {
    CellCardContent describe() override {
        const MapDataStruct monster = cell();
        const MonsterRow& row = getMonster(monster.info.npcType, monster.lv);
        CellCardContent card{.rewards = row.reward_show};
        // Health arrives as a percentage: 75 reads "75%".
        card.lines = {{"cell_health", {text::of(monster.info.hp, "%")}},
                      {.caption = "remaining_time", .until = monster.info.endTime},
                      {"cell_action_power", {text::of(row.single_energy)}}};
        // The row of level 1 is fetched just for the name; without one the line is left out.
        if (const TechnologyRow* needed = technologies::getConfigByIdLv(row.monster_unlock, 1))
            card.lines.push_back({"cell_technology", _T(needed->name_key)});

        auto button = attack(March_Type::MARCH_TP_NPC);
        // The callback keeps a reference to the table's row, which must therefore outlive the
        // button. If checkCanHunt() says no, go() is not run and the card stays open.
        button.clicked = [&row, go = std::move(button.clicked)] {
            if (checkCanHunt(row)) go();
        };
        card.buttons.push_back(std::move(button));
        return card;
    }
};

/// The nest of a boss, which is more than one army can beat.
class NestView : public CellScreen<UiScreen<SHOW_NESTVIEW>, TerrainType::Nest> {
    CellCardContent describe() override {
        const auto nest = detail(&MapMeshDetailDataStruct::mapNestDetail);
        CellCardContent card;
        // Power shows dots until the details come, while the countdown uses the map's record and
        // needs no details.
        card.lines = {{"power", detailNumber(nest.power)},
                      {.caption = "remaining_time", .until = cell().info.endTime}};
        card.buttons = {attack(March_Type::MARCH_TP_BOSS), rally()};
        return card;
    }
};

const ScreenRow<CellMediator<NestView>> nest{ScreenTable::World, 16, {{1, {118, 250}}}};
const ScreenRow<CellMediator<VagueView>> monster{ScreenTable::World, 17, {{1, {126, 238}}}};

}  // namespace
