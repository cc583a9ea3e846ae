#pragma once

#include "base/Json.h"
#include "battle/BattleBase.h"
#include "battle/RecordReader.h"
#include "localserver/Tables.h"

namespace localserver {

/// What a client reports of the battle in this record, fought under auto-fight.
inline Data reportOf(const Data& record) {
    static Tables files{"assets/config"};
    const auto tables = files.forBattle();
    battle::BattleBase battle(tables, battle::readBattleRecord(record, *tables).record);
    const auto teams = battle.teams();
    while (!battle.checkEnd()) {
        for (const auto& team : teams)
            if (!team.enemy) battle.cast(team.teamId);  // refused until it is ready
        battle.mainLoop();
    }
    return Data::map({{"attack_json", writeJson(battle.statistics().getData())}});
}

}  // namespace localserver
