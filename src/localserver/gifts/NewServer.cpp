// The first two weeks of a server: goals with a reward for everybody, and a race for rewards that only the
// first players get. The client books items by itself.

#include "localserver/gifts/NewServer.h"

#include "localserver/Chores.h"
#include "localserver/campaign/Campaign.h"
#include "localserver/campaign/TowerRanking.h"
#include "localserver/gifts/ServerStart.h"
#include "localserver/login/LoginPart.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"
#include "localserver/task/Deeds.h"
#include "localserver/task/Measures.h"

#include <algorithm>
#include <cmath>
#include <string_view>

namespace localserver {

namespace {

constexpr double runningSeconds = 14 * 86400, claimingSeconds = 2 * 86400;
constexpr const char *goalTable = "new_server_fourteenday2", *purchases = "D_payment";

enum State { notReached, claimable, taken };

// --- Whether a player has reached what a goal asks

Data recordOf(const Caller& caller) { return more(caller, "newServer"); }

bool hasBought(Caller& caller, const Data& diamonds) {
    return recordOf(caller)["bought"].whole() >= diamonds.whole();
}
bool hasCleared(Caller& caller, const Data& stage) {
    return Levels(caller, Measure::StageStars, stage.text()).highest() > 0;
}
bool hasLordLevel(Caller& caller, const Data& level) {
    return Levels(caller, Measure::LordLevel).highest() >= level.whole();
}
bool hasCastleLevel(Caller& caller, const Data& level) {
    return Levels(caller, Measure::Building, "B1").highest() >= level.whole();
}
/// The difficulty is cleared so far that the next one opens.
bool hasClimbed(Caller& caller, const Data& difficulty) {
    return Levels(caller, Measure::Floor, "DG" + difficulty.text()).highest() >=
           caller.world.tables.rows("dungeon_chanllenge")["barrier_num"].whole();
}
bool isWithin(std::int64_t own, const Data& place) { return own > 0 && own <= place.whole(); }
bool isRanked(Caller& caller, const Data& place) { return isWithin(towerPlaceOf(caller), place); }
/// As the tower's ranking stood when the two weeks ended.
bool hasFinished(Caller& caller, const Data& place) {
    return isWithin(shared(caller)["newServer"]["places"][caller.account->state["uid"].text()].whole(),
                    place);
}

/// The keys of the answer. Numbers are the race's.
struct Kind {
    std::string_view key;
    bool (*isReached)(Caller& caller, const Data& condition);
};
constexpr Kind kinds[] = {
    {purchases, hasBought},    {"barrier_challenge", hasCleared},
    {"lord_lv", hasLordLevel}, {"dungeon_rank", isRanked},
    {"B1_lv", hasCastleLevel}, {"2", hasLordLevel},
    {"3", hasCastleLevel},     {"5", hasClimbed},
    {"6", hasFinished},
};
constexpr std::string_view rankingRace = "6";

bool isRace(std::string_view key) { return key.front() >= '0' && key.front() <= '9'; }

/// The events as one player meets them.
class NewServer {
public:
    explicit NewServer(Caller& caller)
        : caller_(caller),
          record_(recordOf(caller)),
          world_(shared(caller)["newServer"]),
          opened_(double(openingOf(caller))) {}

    /// Notes what the player has reached. It counts also when he falls back later, and after the two weeks.
    /// In the ranking's race only the last places count.
    void judge() {
        if (secondsLeft() > 0 || !world_.has("places")) notePlaces();
        if (secondsLeft() <= 0) return;
        record_.set("bought", deedsEver(caller_, deed::diamondsBought));
        for (const auto& [key, isReached] : kinds) {
            if (key == rankingRace) continue;
            Data reached = mapAt(mapAt(record_, "reached"), key);
            for (const auto& [number, goal] : goalsOf(key).entries())
                if (!reached.has(number) && isReached(caller_, goal["condition"])) reached.set(number, 1);
        }
    }

    std::int64_t secondsLeft() const { return secondsUntil(opened_ + runningSeconds); }
    std::int64_t secondsToClaim() const { return secondsUntil(opened_ + runningSeconds + claimingSeconds); }

    /// Without those that only buyers of a higher super-VIP level see.
    Data goals(std::string_view key) const {
        Data list = Data::map();
        for (const auto& [number, goal] : goalsOf(key).entries()) {
            if (goal["svip_see"].whole() > caller_.account->state["svip_lv"].whole()) continue;
            Data shown = Data::map(
                {{"fn", stateOf(key, number)}, {"condition", goal["condition"]}, {"reward", goal["reward"]}});
            if (goal.has("num_limit"))
                shown.set("num_limit", goal["num_limit"].whole() - claimsOf(key, number));
            list.set(number, shown);
        }
        const Data now = standing(key);
        return Data::map({{"i", world_["goals"][key]["i"].whole(1)},
                          {"list", list},
                          {"now", now},
                          {"chapter", caller_.world.tables.row("barrier", now.text())["chapter"]},
                          {"last_time", secondsLeft()},
                          {"server_time", opened_},
                          {"end_time", opened_ + runningSeconds}});
    }

    Data race(std::string_view key) const {
        Data list = Data::map();
        for (const auto& [number, goal] : goalsOf(key).entries())
            list.set(number, Data::map({{"fn", stateOf(key, number)}, {"get", claimsOf(key, number)}}));
        return Data::map({{"list", list}, {"last_time", secondsLeft()}, {"close_time", secondsToClaim()}});
    }

    Answer claim(const std::string& key, const std::string& number) {
        const Data goal = goalsOf(key)[number];
        if (!goal || stateOf(key, number) != claimable || secondsToClaim() <= 0) return notAllowed();
        // The last day may still change the ranking.
        if (key == rankingRace && secondsLeft() > 0) return notAllowed();
        const std::int64_t claims = claimsOf(key, number);
        if (goal.has("num_limit") && claims >= goal["num_limit"].whole())
            return Answer::refusal("news_activity_tips3");
        mapAt(mapAt(record_, "taken"), key).set(number, 1);
        mapAt(mapAt(world_, "claims"), key).set(number, claims + 1);
        Goods goods(caller_);
        goods.addAll(goal["reward"]);
        return goods.answerWithMoney(Data::map({{"item_list", goal["reward"].clone()}}));
    }

private:
    std::int64_t secondsUntil(double end) const {
        return std::max<std::int64_t>(0, std::int64_t(std::ceil(end - caller_.now)));
    }

    Data goalsOf(std::string_view key) const {
        const Data own = world_["goals"][key]["list"];
        return own ? own : caller_.world.tables.row(goalTable, std::string(key));
    }
    /// By all players.
    std::int64_t claimsOf(std::string_view key, std::string_view number) const {
        return world_["claims"][key][number].whole();
    }
    State stateOf(std::string_view key, std::string_view number) const {
        if (record_["taken"][key].has(number)) return taken;
        const bool isReached = key == rankingRace ? hasFinished(caller_, goalsOf(key)[number]["condition"])
                                                  : record_["reached"][key].has(number);
        return isReached ? claimable : notReached;
    }

    void notePlaces() {
        Data places = Data::map();
        std::int64_t place = 0;
        for (const Data& climber : towerClimbers(caller_)) places.set(climber["uid_w"].text(), ++place);
        world_.set("places", places);
    }

    /// Where the player is on his way to a kind of goals; nothing before its beginning.
    Data standing(std::string_view key) const {
        if (key == purchases) return record_["bought"].whole();
        if (key == "lord_lv") return Levels(caller_, Measure::LordLevel).highest();
        if (key == "B1_lv") return Levels(caller_, Measure::Building, "B1").highest();
        if (key == "barrier_challenge") return lastStage();
        const std::int64_t place = towerPlaceOf(caller_);
        return place > 0 ? Data(place) : Data();
    }
    /// Before the first one is cleared, the player stands there.
    Data lastStage() const {
        const Data cleared = campaignOf(caller_)["dungeon"]["no_"];
        Data last;
        for (const auto& [stage, row] : caller_.world.tables.rows("barrier").entries())
            if (!last || cleared.has(stage)) last = stage;
        return last;
    }

    Caller& caller_;
    Data record_, world_;
    const double opened_;
};

const Action view("FeedAction.newServerActView",
                  [](Caller& caller, const Data&) -> Answer { return newServerOf(caller); });

const Action claim("FeedAction.getNewServerActReward", [](Caller& caller, const Data& fields) {
    return NewServer(caller).claim(fields["type"].text(), fields["index"].text());
});

/// Whether the events run, and the goals for buying diamonds.
const LoginPart part([](Caller& caller, Data info) {
    NewServer event(caller);
    event.judge();
    if (event.secondsToClaim() > 0) info.set("newServerActivity", 1);
    info.set("fourteenpayView", Data::map({{purchases, event.goals(purchases)}}));
});

/// What is reached in time must count even when nobody looks at it until the two weeks are over.
const Sequel afterActions([](Caller& caller, Answer&) {
    if (caller.account->state.has("lord")) NewServer(caller).judge();
});

}  // namespace

Data newServerOf(Caller& caller) {
    NewServer event(caller);
    event.judge();
    if (event.secondsToClaim() <= 0) return Data::map();
    Data info = Data::map({{"activation_code", Data::map({{"i", 6}})}});
    for (const auto& [key, isReached] : kinds)
        info.set(key, isRace(key) ? event.race(key) : event.goals(key));
    return info;
}

}  // namespace localserver
