/*
 * Describes the card of a wonder from two sources, the map's record and the fetched details.
 * Together they decide whether a fight is on, and that picks the state line, the countdown and the
 * buttons. Members of the holding guild can reinforce and see the garrison; others can attack or
 * rally, but only during a fight.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "game/world/cells/Holders.h"
#include "game/world/cells/views/CellScreen.h"
#include "game/world/kingdom/KingdomMessages.h"

#include <algorithm>

/// A wonder: who holds it, and until when it is fought for or in peace.
class WonderPromptView : public CellScreen<UiScreen<SHOW_WONDER_PROMPT_VIEW>, TerrainType::Wonder> {
    CellCardContent describe() override {
        const MapDataStruct wonder = cell();
        const auto more = detail(&MapMeshDetailDataStruct::mapWonderDetail);
        // Either can be the newer one: the map's record, or the details that each tap fetches.
        const auto isFought = [](Wonder_State state, double end) {
            // The state alone is not enough: a record left from a fight whose end has passed no
            // longer counts.
            return state == Wonder_State::Fight && end > getServerTime();
        };
        // One source is enough. At time 1000, with ends at 900 in the record and 1600 in the
        // details, the fight is on and the countdown below runs to max(900, 1600) = 1600.
        const bool isFight = isFought(Wonder_State(wonder.info.state), wonder.info.pkEndTime) ||
                             isFought(more.state, more.pkEndTime);
        CellCardContent card;
        // Without a type the name stays empty, and the card uses the cell's common one.
        if (!wonder.info.type.empty()) card.name = Words::key("wonder_" + wonder.info.type);
        const std::string guild = more.gFName.empty() ? wonder.guildName : more.gFName;
        card.lines = {{"cell_holder", guild.empty() ? _T("cell_nobody") : Finished{guild}},
                      {"cell_wonder_state", _T(isFight ? "cell_wonder_fight" : "cell_wonder_peace")},
                      {.caption = isFight ? "cell_wonder_fight_ends" : "cell_wonder_fight_begins",
                       .until = isFight ? std::max(wonder.info.pkEndTime, more.pkEndTime)
                                        : std::max(wonder.info.nextOpenTime, more.nextOpenTime)}};

        // The type is text. If it is empty or no whole number, the id becomes that of Wonder_Big.
        const int id = int(text::toWhole(wonder.info.type).value_or(int(WonderType::Wonder_Big)));
        card.buttons.push_back(opens("word_information", SHOW_WONDER_MAIN_VIEW{{place(), id}}));
        // A wonder is judged by its guild, so a fixed word takes the place of the user id that
        // other cards pass.
        if (holderOf("guild", wonder.guildId) == Holder::Guild) {
            card.buttons.push_back(
                opens("cell_reinforce", SHOW_ACTIONVIEW{target(March_Type::MARCH_TP_HELP)}));
            card.buttons.push_back(
                opens("cell_garrison_list", SHOW_KINGDOM_STATION_ARMY_INFO_VIEW{{place(), id}}));
        } else if (isFight) {
            card.buttons.push_back(attack(March_Type::MARCH_TP_WONDER));
            card.buttons.push_back(rally());
        }
        return card;
    }
};

static const ScreenRow<CellMediator<WonderPromptView>> row{ScreenTable::World, 20, {{1, {128, 256}}}};
