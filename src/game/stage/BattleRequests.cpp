/*
 * Builds the fields that are sent to start, report or play back a battle. The kind of the battle
 * supplies its own fields, and the type and a sign are then added to those of a start and a
 * report.
 */
#include "game/stage/BattleRequests.h"

#include "base/Json.h"
#include "base/Text.h"
#include "core/ServerClock.h"
#include "core/messages/Questions.h"
#include "game/stage/BattleKinds.h"
#include "game/world/WorldMessages.h"

namespace {

/// `debug_sign` lets the server's developers find a battle in their logs.
Data withTypeAndSign(Data fields, std::optional<BATTLE_TYPE> type) {
    fields.set("pk_type", type);
    // The fraction of the time is cut off: uid "7" at 1200.9 gives "7_1200".
    fields.set("debug_sign",
               text::of(ask(OwnUid{}).value_or(""), "_", static_cast<std::int64_t>(getServerTime())));
    return fields;
}

}  // namespace

Data AttackPreInfo::fields() const {
    return withTypeAndSign(kindOfBattle(options.battle_type).request(options), options.battle_type);
}

Data AttackReport::fields() const {
    // The report is trimmed in a clone, so the request's own statistics keep both camps.
    Data outcome = statistics.clone();
    outcome["replay"].set("is_mb", 1);
    for (const char* side : {"1", "2"}) outcome.set(side, {});

    Data fields = withTypeAndSign(kindOfBattle(type).report(options), type);
    fields.set("attack_json", writeJson(outcome));
    fields.set("get_c", 1);
    return fields;
}

Data PlayBack::fields() const {
    Data fields = Data::map({{"pk_key", options.pk_key}, {"type", type}});
    if (type == BATTLE_TYPE::PVE_DNF) {
        fields.set("lv", options.lv);
        fields.set("dnf_id", options.dnf_id);
        fields.set("video_type", options.video_type);
        fields.set("battle_type", options.battle_type);
    }
    return fields;
}
