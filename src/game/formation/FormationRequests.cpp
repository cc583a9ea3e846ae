/*
 * Translates the larger requests and answers between their structs and the field maps that are
 * sent and received.
 */
#include "game/formation/FormationRequests.h"

namespace {

// An absent value becomes an empty `Data`, so the field keeps its key in the map.
Data orNothing(std::optional<int> value) { return value ? Data(*value) : Data(); }

}  // namespace

ViewFormation::Answer ViewFormation::read(const Data& info) {
    return {.store = {readFormations(info["formation"]), int(info["soldier_num"].whole())},
            .formation = info["formation"],
            .theme_expedition_herolist = info["theme_expedition_herolist"]};
}

Data SetFormation::fields() const {
    return Data::map(
        {{"type", int(type)}, {"form", form}, {"form_json", form_json}, {"s_hp", orNothing(s_hp)}});
}

Data ViewEnemyFormation::fields() const {
    return Data::map({{"type", orNothing(type)}, {"pk_type", orNothing(pk_type)}, {"rank", orNothing(rank)}});
}
