/*
 * Gives the embassy two markers, one for soldiers present and one for helping the guild, and two
 * buttons that open the views of reinforcements and stationed forces. SEmbassyCommand's bound
 * haveArmy and the ShowHelpAllBtn order come in separately, and both end in showState, which
 * decides on the army marker. The help marker goes first: while it is there, the army marker is
 * hidden.
 */
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityShowMessages.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/buildings/FloatBtn.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/embassy/SEmbassyCommand.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/help/GuildHelpMessages.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"

/// Leads to the allies' soldiers in the city and to the player's own abroad, and tells when there are any.
class EmbassyBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;

    void init() override {
        gQuestions->obey<ShowHelpAllBtn>(scope(),
                                         [this](const ShowHelpAllBtn& order) { showHelpBtn(order.shown); });
        // Without the command nothing is bound, and haveArmy_ stays false.
        if (const SEmbassyCommand* embassy = _GPSC<SEmbassyCommand>())
            embassy->getBindData().bind(scope(), "haveArmy", [this](const auto&, const Data& haveArmy) {
                // Kept in a field, because showState also runs when only the help marker changes
                // and no new value is at hand.
                haveArmy_ = haveArmy.truth();
                showState();
            });
    }
    void showState() override { army_.show(haveArmy_ && !helpAll_.button()); }

    void showHelpBtn(bool shown) {
        // The help marker changes first, since showState looks at whether its button is there.
        helpAll_.show(shown);
        showState();
    }
    void helpAll() {
        // The answer may come after the building has gone, so it is held weakly. If the marker has
        // been hidden in the meantime, neither the task event is sent nor the marker touched
        // again.
        gGuildMgr->help.helpAll([embassy = Weak<EmbassyBuilding>(*this)](bool hasHelped) {
            if (!hasHelped || !embassy || !embassy->helpAll_.button()) return;
            gEvent->dispatchTaskEvent(HAVEHELPALL{});
            embassy->showHelpBtn(false);
        });
    }

    void showButtons() {
        select();
        engine().touches().restAfterTap();  // its second half would hide them
    }
    std::vector<BuildingBtn> ownButtons() override {
        // Both actions keep a copy, so the views are told the id and level the building had when
        // the buttons were made.
        const EmbassyData embassy{building().build_id, building().build_lv(), building().build_idu};
        return {{"refinforce", "kingdom_btnReinforce1.png", "teleport_function_43",
                 [embassy] { _GSN(SHOW_EMBASSY_REFINFOREC_VIEW{embassy}); }},
                {"station", "kingdom_btnStation1.png", "teleport_function_41",
                 [embassy] { _GSN(SHOW_EMBASSY_STATION_VIEW{embassy}); }}};
    }

    Marker army_{*this,
                 {.name = "army",
                  .sign = "icon_build_desc.png",
                  .action = [this] { showButtons(); },
                  .waitsForTap = true}};
    Marker helpAll_{*this,
                    {.name = "helpAll", .sign = "icon_invitation_acc.png", .action = [this] { helpAll(); }}};
    bool haveArmy_ = false;
};

static const BuildingClass<EmbassyBuilding> row{building::embassy};
