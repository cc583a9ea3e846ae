#pragma once

#include "battle/Statistics.h"
#include "localserver/stage/Camps.h"

namespace localserver {

using battle::BATTLE_TYPE;

/// Who is about to fight whom.
struct Match {
    Camp own, enemy;
    Data notes = Data::map();  ///< what an entry wants to know again when the battle is over
};

/// A battle that the server has run to its end.
struct Fought {
    Data record;  ///< with `replay` and `names`, as the client can replay it
    battle::Statistics statistics;
    Data notes;  ///< those of the `Match`

    bool isWon() const { return statistics.winner == 1; }
    /// All damage that the own camp has dealt.
    double output() const;
    /// `win`, `output`, `soldier_dead_array`, `names` and `pk_type`: what the damage analysis reads.
    Data outcome() const;
};

/// Opponent, admission, cost and reward of one `pk_type`, entered from the file of the feature that owns it:
///
///     const BattleEntry stages(BATTLE_TYPE::PVE_DUNGEON, {.admit = …, .settle = …});
///
/// A type without an entry meets a fixed lord, costs nothing and wins his camp's drops.
struct BattleEntry {
    struct Rules {
        /// Gets the request and a match with the player's camp, which it may change; fills in the enemy.
        /// Answers a refusal when the battle is not to be. It takes nothing: a look at the enemy's formation
        /// calls it too, with an empty camp.
        std::function<std::optional<Answer>(Caller& caller, const Data& fields, Match& match)> admit;
        /// Takes the cost and gives the reward, once a battle. `verdict` has the outcome, `hero_list` and
        /// `pk_key`; the result is the answer to the client, who puts `item_list` into his bag by himself.
        std::function<Data(Caller& caller, const Fought& fought, Data verdict)> settle;
        /// For a type that keeps battles apart from the last ones: the record that a replay's request names.
        std::function<Data(Caller& caller, const Data& fields)> findVideo = {};
    };
    BattleEntry(BATTLE_TYPE type, Rules rules);
};

/// The record of a battle between two camps, with a seed of its own, as the client will read it.
Data recordOf(Caller& caller, const Match& match, std::optional<BATTLE_TYPE> type);
/// Fights it to the end, with the casts of its `replay`. Nothing for a bad record or an impossible cast.
std::optional<Fought> fight(Caller& caller, const Data& record);
/// Whether the player has been offered a battle of this type whose end he has not reported. He can't any
/// more.
bool dropOpenBattle(const Caller& caller, BATTLE_TYPE type);
/// For a `settle`: a copy of the battle as the server keeps it for replays.
Data keptRecord(const Caller& caller, const Data& verdict);
/// The `hero_list` of a verdict: the heroes of those teams as they are now.
Data heroListOf(Caller& caller, const Data& teams);
/// For a `settle`: gives the player the items and names them in the verdict.
Data award(Caller& caller, const Data& items, Data verdict);

}  // namespace localserver
