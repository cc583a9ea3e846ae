#pragma once

#include "localserver/state/Goods.h"

#include <cstdint>
#include <string>
#include <vector>

namespace localserver {

/// The lord of the player who asks, with the rules that his actions share. Making one brings his prison
/// record, his titles and his stamina up to the present.
class Lord {
public:
    explicit Lord(Caller& caller);

    /// To read and to change.
    Data record;
    Goods goods;

    std::int64_t level() const { return record["lv"].whole(); }
    Data row(const std::string& table, const std::string& key) const;
    /// A piece, if it is `where` the request says: 1 worn at `position`, 2 in the bag.
    Data pieceIn(const std::string& idu, const Data& fields) const;
    /// Gives a new lord his head, and the clothes of its race.
    void choose(const Data& head);
    /// Raises his level as far as it reaches, with the talent points of each level. The answer is what he has
    /// taken of it: nothing counts beyond the top level.
    std::int64_t gainExp(std::int64_t exp);
    /// The same for what he has done, from which boosts and VIP let him learn more.
    std::int64_t learn(std::int64_t exp) { return learn(exp, 0); }
    /// The same for battles against the game, where a lord far from the server's level learns more still: the
    /// battle's screen tells him how much.
    std::int64_t learnInBattle(std::int64_t exp) { return learn(exp, shareFromServerLevel()); }

    /// The forge's cool-down as answers tell it: `cd` in seconds, and `clean`, which is 1 while it locks.
    Data coolDown() const;
    /// Starts a span of his captivity.
    void beginJailState(int status, double start);

    /// Moves the rating by what has changed since this object was made. The answer has `sword`, `buff_info`,
    /// `lord_buff`, the lasting buffs that have changed as `update_buff`, and the money that was spent, but
    /// no items: the client books those.
    Data answer(Data info = Data::map());
    /// After a change of something of his that gives lasting buffs: talents, suits, fashions, mounts. Both
    /// are shares by the buffs' ids. The answer has their new totals as `update_buff`, the rating, which
    /// moves with them, as `lord_sword`, and all goods that were spent.
    Data answerWithBuffs(const Data& before, const Data& after, Data info = Data::map());

private:
    struct Share {
        std::int64_t sword = 0;
        Data lord_buff = Data::map(), buff_info = Data::map();
    };
    Share share() const;
    double shareFromServerLevel() const;
    std::int64_t learn(std::int64_t exp, double more);
    void settle();
    void moveJailOn();
    void endTitles();
    void restoreStamina();

    Caller& caller_;
    std::int64_t swordBefore_;
};

// Who is who. A lord belongs to a player, or he is one of the fixed ones of the start data.

/// The record of any lord as it stands: a change of it changes him. Nothing for an unknown uid.
Data lordRecordOf(Caller& caller, const std::string& uid);
/// A copy of it with `vip`, `heroes` and `mounts`. Only the fixed lords have a castle that others find on the
/// map, at `k`, `x` and `y`.
Data lordOf(Caller& caller, const std::string& uid);
std::int64_t castleLevelOf(Caller& caller, const std::string& uid);
/// The uids of all: the fixed lords, then the players.
std::vector<std::string> allLords(Caller& caller);
/// Unlike players, the fixed lords do what they do by themselves.
bool isFixed(const Caller& caller, const std::string& uid);

namespace lordState {
inline constexpr int normal = 1, marching = 2, hidden = 3, dead = 4, prison = 5;
}
namespace jailState {
inline constexpr int escape = 1, killWait = 2, poison = 3, kill = 4;
}

/// New pieces of equipment in the bag of the player who asks, as {"id"} by their own ids.
Data givePieces(const Caller& caller, const std::string& equip, std::int64_t count);

/// "EQ3_2" is worn at position "2"; the special pieces share "7".
std::string positionOf(const std::string& equip);

/// False outside the time in which a limited fashion or mount is sold.
bool isOnSale(const Caller& caller, const Data& row);

inline Answer noSuchPiece() { return Answer::refusal("equip_notThere"); }
inline Answer levelTooLow() { return Answer::refusal("lord_levelTooLow"); }
inline Answer atLimit() { return Answer::refusal("lord_atLimit"); }
inline Answer notOnSale() { return Answer::refusal("msg_code_713"); }

}  // namespace localserver
