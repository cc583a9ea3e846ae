#pragma once

#include "game/city/CityBuildings.h"
#include "net/http/GameNetwork.h"

/// What every answer about the city may bring: a building, or what is new of it.
struct CityAnswer {
    Data building;
    static CityAnswer read(const Data& info) { return {info["building"]}; }
};

/// Sends what the player does in the city. A refusal shows its text, and nothing else happens; of a success
/// the building is taken in before the caller hears of it.
///
///     requests_.send(HarvestBuildings{{45}}, [](const auto& reply) { … });
class CityRequests {
public:
    explicit CityRequests(CityBuildings& buildings) : buildings_(buildings) {}

    template <class Action>
    void send(const Action& action, std::type_identity_t<std::function<void(const Reply<Action>&)>> done = {},
              RequestOptions options = {}) {
        gNetwork->request(
            scope_, action,
            [this, done = std::move(done)](const Reply<Action>& reply) {
                if (!this->isAccepted(reply.action, reply.msg)) return;
                if constexpr (requires { reply.answer.building; })
                    buildings_.takeBuilding(reply.answer.building);
                if (done) done(reply);
            },
            options);
    }

    /// False shows the player why.
    static bool isAccepted(std::string_view action, const std::string& msg);

private:
    CityBuildings& buildings_;
    Scope scope_;
};
