#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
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
    /// The rule line counts against the castle's limit, but it is the wall's that refuses.
    FormationLimit limit() const override {
        const Data castle = building::getEffect(building::castle, gCityMgr->getCastleLv());
        return {int(castle["hero_limit"].whole()), int(gCityWallMgr->heroes().limit), "Maincity_132"};
    }
};

static const ViewRow<FormationDefenceView> row{"app.city.view.FormationDefenceView", FormationDefence{}};
