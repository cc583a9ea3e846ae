#include "game/city/CityFigures.h"

#include "game/buffs/BuffMessages.h"
#include "game/buffs/HCityIncreaseCommand.h"
#include "game/city/BuildingMessages.h"
#include "game/city/CityMgr.h"
#include "game/city/CityShowMessages.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"

namespace {

enum class Tells { Production = 2, Boosts = 3 };

struct ViewBuilding {
    static constexpr auto action = "BuildingAction.viewBuilding";
    Tells type;
    int build_idu;
    Data fields() const { return Data::map({{"type", type}, {"build_idu", build_idu}}); }

    struct Answer {
        Tells type;
        ResThroughput production;
    };
    static Answer read(const Data& info) {
        ResThroughput production{.build_idu = int(info["build_idu"].whole())};
        for (const auto& [code, rate] : info["vip_buff"].entries()) production.vip_buff[code] = rate.number();
        for (const auto& [code, rate] : info["tech_add"].entries()) production.tech_add[code] = rate.number();
        return {Tells{int(info["type"].whole())}, production};
    }
};

void viewBuilding(Tells type, int build_idu) {
    gCityMgr->requests.send(ViewBuilding{type, build_idu}, [](const Reply<ViewBuilding>& reply) {
        if (reply.answer.type == Tells::Production) gCityMgr->openView(reply.answer.production);
        if (reply.answer.type == Tells::Boosts) _GSN(SHOW_CITYINCREASEVIEW{});
    });
}

}  // namespace

void openCityIncrease() {
    _GPHP<HCityIncreaseProxy>()->requestCityIncreaseData();
    constexpr int castle = 1;
    viewBuilding(Tells::Boosts, castle);
}

void openResThroughput(int build_idu) { viewBuilding(Tells::Production, build_idu); }
