#pragma once

#include "battle/BattleRecord.h"

#include <string_view>

namespace battle {

class BattleTables;

struct RecordResult {
    BattleRecord record;
    /// Why the record is refused, in one line: "record, camp 2, team 1, hero_pos: not 0, 1 or 2".
    std::string error;
    explicit operator bool() const { return error.empty(); }
};

/// Reads a battle record that comes from outside. What it passes is safe to fight with these tables; any
/// fault refuses the whole. Fields that the rules don't know are passed over.
RecordResult readBattleRecord(const Data& data, const BattleTables& tables);
RecordResult readBattleRecordText(std::string_view json, const BattleTables& tables);

/// Any whole number: the server may know types that the rules don't.
bool readValue(BATTLE_TYPE& type, const Data& data, Reading& reading);

}  // namespace battle
