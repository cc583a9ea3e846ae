#pragma once

#include "localserver/state/Goods.h"

#include <cstdint>
#include <string>
#include <vector>

namespace localserver {

/// The heroes of the player who asks, with his goods.
class Heroes {
public:
    explicit Heroes(Caller& caller);

    /// The record, to read and to change; nothing for a hero whom he doesn't have.
    Data find(const std::string& id) const { return had_[id]; }
    /// A hero of the table joins, as new. The answer is his record.
    Data add(const std::string& id);
    /// He joins, and the answer has his power and the lord's. Who has him already gets so many of his soul
    /// stones, and the answer is nothing.
    Data gain(const std::string& id, std::int64_t soulStones);
    Data row(const std::string& table, const std::string& key) const;
    /// The slots "pos_1" to "pos_5" with nothing worn.
    static Data emptySlots();
    static bool isWorn(const Data& hero, int position);
    static void wear(Data hero, int position);

    /// The experience at which a hero stops: just short of the level after the lord's.
    std::int64_t mostExp() const;
    /// Raises his level as far as it reaches.
    void gainExp(Data hero, std::int64_t exp) const;

    /// Works the hero's power out anew. The lord's, which is that of his first preset, moves with him if he
    /// stands there. Both go into the answer.
    Data answerWithPower(Data hero, Data info = Data::map()) const;
    /// Tells the currencies only: the client takes spent items out of its bag by itself.
    Data answer(Data info = Data::map()) const;

    Goods goods;

private:
    Data startOfLevel(std::int64_t lv) const;

    Caller& caller_;
    Data had_;
};

constexpr int rankSlots = 5;

/// The own skills that the rank of this hero, whoever leads him, has opened. They stand at his level, as far
/// as their table goes.
Data skillsOf(Caller& caller, const std::string& id, const Data& hero);
/// The legion skills with which his soldiers fight. Each star brings one, of which each quality has a better
/// one: the best that he has reached of every star.
std::vector<std::string> legionSkillsOf(Caller& caller, const std::string& id, const Data& hero);

}  // namespace localserver
