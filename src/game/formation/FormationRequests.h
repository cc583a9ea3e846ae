#pragma once

#include "game/formation/FormationRecords.h"

#include <optional>
#include <string>

// The server's actions on formations. `FormationMgr` sends them.

struct ViewFormation {
    static constexpr auto action = "AttackAction.viewFormation";
    FORMATION_PROXY_TYPE type;
    Data fields() const { return Data::map({{"type", int(type)}}); }
    struct Answer {
        FormationStore store;
        Data formation, theme_expedition_herolist;  ///< as they came, for the expedition's heroes
    };
    static Answer read(const Data& info);
};

struct SetFormation {
    static constexpr auto action = "AttackAction.setFormation";
    FORMATION_PROXY_TYPE type;
    int form = 0;
    std::string form_json;
    std::optional<int> s_hp;
    Data fields() const;
    struct Answer {
        Formations formation;
    };
    static Answer read(const Data& info) { return {readFormations(info["formation"])}; }
};

/// Sets soldiers or row of a single hero.
struct SetHero {
    static constexpr auto action = "HeroAction.setHero";
    Data given;
    Data fields() const { return given; }
    struct Answer {
        Data hero;
    };
    static Answer read(const Data& info) { return {info["hero"]}; }
};

/// The arena names its battle type in `type`, all others in `pk_type`.
struct ViewEnemyFormation {
    static constexpr auto action = "AttackAction.enemyFormation";
    std::optional<int> type, pk_type, rank;
    Data fields() const;
    using Answer = EnemyFormation;
    static Answer read(const Data& info) { return readEnemyFormation(info); }
};

/// Adds to the ancient expedition's stock, for diamonds.
struct BuyExpeditionSoldiers {
    static constexpr auto action = "AttackExpeditionAction.buySoldier";
    int num = 0;
    Data fields() const { return Data::map({{"num", num}}); }
    struct Answer {
        int add_num = 0;
    };
    static Answer read(const Data& info) { return {int(info["add_num"].whole())}; }
};
