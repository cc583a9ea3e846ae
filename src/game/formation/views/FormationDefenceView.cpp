/*
 * Registers the editor of the city's defence formation. The city wall, not the base's rule, sets
 * how many heroes may stand in it. When `closed` fires, the wall's data is requested from the
 * server.
 */
#include "game/formation/views/FormationViewBase.h"
#include "game/wall/CityWallMgr.h"
#include "game/wall/HCityWallCommand.h"
#include "net/ProxyManager.h"
#include "ui/screens/Views.h"

/// The heroes who defend the city, seen from the attacker's side.
class FormationDefenceView : public FormationViewBase {
public:
    FormationDefenceView() : FormationViewBase(formationKind(FORMATION_TYPE::eDefence)) {
        closed.connect(scope(), [] { _GPHP<HCityWallProxy>()->requestCityWallData(); });
    }

private:
    FormationLimit limit() const override {
        // One number fills both fields, so all places within the formation's size are allowed.
        const int most = int(gCityWallMgr->heroes().limit);
        return {.maxFmtCount = most, .allowed = most, .refusal = "Maincity_132"};
    }
};

static const ViewRow<FormationDefenceView> row{"app.city.view.FormationDefenceView", FormationDefence{}};
