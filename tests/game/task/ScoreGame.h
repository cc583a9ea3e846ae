#pragma once

#include "game/city/CityMgr.h"
#include "game/lord/LordGame.h"

#include <map>

/// A logged-in game for the tests of daily and seven-day tasks.
class ScoreGame : public LordGame {
public:
    using LordGame::LordGame;

    /// Taps something that pays, and waits until its reward has flown.
    void take(const std::string& name) {
        tap(name);
        pass(6s);
    }
    /// Collects from the lumber camp, and waits until the server knows.
    void harvest() {
        gCityMgr->harvests.push(71, "W");
        pass(1.5s);
    }
    /// Lets much time go by in one frame.
    void skip(double seconds) {
        clock.pass(seconds);
        pass(2s);
    }
    /// What the server says to an action that the client's screens would not send.
    template <const char* name>
    std::string answerTo(const Data& fields) {
        std::string msg;
        gNetwork->request(scope, Sent<name>{fields},
                          [&](const Reply<Sent<name>>& reply) { msg = reply.msg; });
        wait();
        return msg;
    }

    /// All that rewards change, as the client has it.
    static std::map<std::string, double> holdings() {
        std::map<std::string, double> counts{{"G", gUser->getItem("G")},
                                             {"D", gUser->getItem("D")},
                                             {"lv", gLordMgr->getLordLv()},
                                             {"exp", gLordMgr->experience.getLordExp()}};
        for (const auto& [item, count] : gItemMgr->bag().entries()) counts[item] = count.number();
        return counts;
    }

private:
    template <const char* name>
    struct Sent {
        static constexpr auto action = name;
        Data given;
        Data fields() const { return given; }
        struct Answer {};
    };
};
