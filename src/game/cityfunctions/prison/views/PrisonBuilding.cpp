/*
 * Places the prison in the city, with a button to its main screen and a sign that follows the
 * number of prisoners. The sign listens to a flag on the prison command, not to the server.
 */
#include "game/city/BuildingTable.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/buildings/BuildingButtons.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/prison/HPrisonCommand.h"
#include "game/update/MissingPackage.h"
#include "game/world/map/MapSignMessages.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/screens/Widgets.h"

/// Leads to the captured lords, and has a padlock over it while it holds any.
class PrisonBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;

    void init() override {
        Node& sign = add(importClass(LordGrab{.inCity = true}), 3);
        sign.setPosition({10, 170});
        HPrisonCommand& prison = *_GPHC<HPrisonCommand>();
        // The binding uses the sign's scope, since the handler refers to the sign. The flag says
        // just that a count was written; the number itself comes from the command. The flag then
        // goes back to false, ready for the next count. Its name has to match the one in
        // HPrisonCommand.
        prison.getBindData().bind(sign.scope(), "refershPrisonerNums",
                                  [&sign, &prison](const auto&, const auto&) {
                                      sign.setVisible(prison.getPrisonerNums() > 0);
                                      prison.setBindDataValue("refershPrisonerNums", false);
                                  });
    }

    static void enter() {
        // The main screen opens if no package download was opened in its place.
        if (!openPackageDownload()) _GSN(SHOW_PERSION_MAIN_VIEW{});
    }
    std::vector<BuildingBtn> ownButtons() override {
        return {{.name = "enter",
                 .icon = "icon_train_soldier.png",
                 .text = "prison_76",
                 .onClicked = enter,
                 .leavesRingOpen = true}};
    }
};

static const BuildingClass<PrisonBuilding> row{building::prison};
