#include "game/city/harvest/ExpPool.h"

#include "game/city/CityRequests.h"

namespace {

struct ViewPool {
    static constexpr auto action = "BuildingAction.expPoolView";
    using Answer = Data;
};

struct UsePool {
    static constexpr auto action = "BuildingAction.expPoolUse";
    std::string hero_idu;
    int cost;
    Data fields() const { return Data::map({{"hero_idu", hero_idu}, {"cost", cost}}); }
    struct Answer {
        double left;
    };
    static Answer read(const Data& info) { return {info["left"].number()}; }
};

}  // namespace

void ExpPool::requestView() {
    requests_.send(ViewPool{}, [this](const Reply<ViewPool>& reply) { setUnitingInfo(reply.answer); });
}

void ExpPool::pour(const std::string& hero_idu, int cost, Poured done) {
    gNetwork->request(scope_, UsePool{hero_idu, cost}, [done = std::move(done)](const Reply<UsePool>& reply) {
        const bool accepted = CityRequests::isAccepted(reply.action, reply.msg);
        done(accepted ? std::optional(reply.answer.left) : std::nullopt);
    });
}
