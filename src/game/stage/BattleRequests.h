#pragma once

#include "game/stage/BattleRecords.h"

// The server's actions of a battle. Records come as JSON: reading one takes the battle's tables.

/// Asks for a battle. The answer is its record.
struct AttackPreInfo {
    static constexpr auto action = "AttackAction.attackPreInfo";
    BattleStartOptions options;
    Data fields() const;
    using Answer = BattleResult;
    static Answer read(const Data& info) { return Answer::read(info); }
};

/// Asks for the battle of the intro story.
struct CAttackPreInfo {
    static constexpr auto action = "AttackAction.cAttackPreInfo";
    using Answer = BattleResult;
    static Answer read(const Data& info) { return Answer::read(info); }
};

/// Reports a battle that has been fought, and asks for the verdict and the city.
struct AttackReport {
    static constexpr auto action = "AttackAction.attack";
    std::optional<BATTLE_TYPE> type;
    BattleStartOptions options;
    Data statistics;
    Data fields() const;
    using Answer = BattleResult;
    static Answer read(const Data& info) { return Answer::read(info); }
};

/// Has the server fight a battle itself. The verdict brings the record in `replay_data`.
struct AutoAttack {
    static constexpr auto action = AttackReport::action;
    BATTLE_TYPE pk_type = BATTLE_TYPE::PVE_BOSS;
    std::optional<int> form;
    std::optional<std::string> form_json;
    Data fields() const {
        return Data::map({{"form", form}, {"form_json", form_json}, {"pk_type", pk_type}});
    }
    using Answer = BattleResult;
    static Answer read(const Data& info) { return Answer::read(info); }
};

/// Asks for a kept battle. The answer has its record in `pk_data`.
struct PlayBack {
    static constexpr auto action = "AttackAction.playBack";
    std::optional<BATTLE_TYPE> type;
    PlayBackOptions options;
    Data fields() const;
    using Answer = BattleResult;
    static Answer read(const Data& info) { return Answer::read(info); }
};

struct GroupBossOutputRank {
    static constexpr auto action = "GroupAction.groupBossOutputRank";
    using Answer = HarmRank;
    static Answer read(const Data& info) { return Answer::read(info); }
};
