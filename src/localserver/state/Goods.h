#pragma once

#include "localserver/Actions.h"

#include <set>
#include <string>

namespace localserver {

/// What the player who asks owns: currencies and the bag. His answer tells what has changed.
class Goods {
public:
    explicit Goods(Caller& caller);

    double count(const std::string& code) const;
    void add(const std::string& code, double amount);
    void addAll(const Data& amounts, double times = 1);
    /// False, and nothing is taken, when something is short.
    bool pay(const Data& cost, double times = 1);

    /// The answer with the present counts of all that has changed.
    Data answer(Data info = Data::map()) const;
    /// The same without the items, for actions after which the client books them by itself.
    Data answerWithMoney(Data info = Data::map()) const;

private:
    bool isMoney(const std::string& code) const { return money_.has(code); }

    Data money_, items_;
    std::set<std::string> changed_;
};

/// The player has too little for it.
inline Answer tooPoor() { return Answer::refusal("msg_code_2"); }
inline Answer tooFewDiamonds() { return Answer::refusal("msg_tooFewDiamonds"); }
/// What he asks for isn't there, or he may not have it.
inline Answer notAllowed() { return Answer::refusal("word_notAllowed"); }

/// A count that a player asks for: a whole number from 1 up. Else 0.
inline std::int64_t countOf(const Data& field) {
    constexpr std::int64_t most = 1'000'000'000;
    return field.whole() > 0 && field.whole() <= most ? field.whole() : 0;
}

/// What only its own actions tell of a player, by area; the login leaves it out. An area that the account
/// lacks begins as an empty map.
Data more(const Caller& caller, const char* area);

}  // namespace localserver
