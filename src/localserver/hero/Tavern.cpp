// The tavern's summons. The player's area "tavern" holds, for "free_normal" and "free_top", the free summons
// left ("num"), the moment of the next one ("free_from") and whether he has drawn singly before
// ("has_drawn").

#include "base/Text.h"
#include "localserver/hero/Heroes.h"
#include "localserver/state/Chance.h"
#include "localserver/state/Day.h"
#include "localserver/state/Records.h"
#include "localserver/task/Deeds.h"
#include "localserver/task/Goals.h"
#include "localserver/task/Tasks.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

constexpr int stonesForOwnedHero = 10;

struct Kind {
    const char* field;
    const char* singleRow;  ///< of `f_hero_call`
    const char *pool, *heroPool;
};
constexpr Kind normal{"free_normal", "1", "1", "2"}, top{"free_top", "3", "3", "4"};

/// The free summons of one kind.
class FreeSummons {
public:
    FreeSummons(Caller& caller, const Kind& kind)
        : record(mapAt(mapAt(mapAt(caller.account->state, "more"), "tavern"), kind.field)),
          rule_(caller.world.tables.row("f_hero_call", kind.singleRow)),
          now_(std::floor(caller.now)) {
        if (left() == 0 && wait() == 0) record.set("num", rule_["f_time"]);
        // A start state counts for the day on which it is first used.
        const bool hasDay = record.has("day");
        if (isNewDay(caller, record) && hasDay && &kind == &normal) record.set("num", rule_["f_time"]);
    }

    std::int64_t left() const { return record["num"].whole(); }
    double wait() const { return std::max(0.0, record["free_from"].number() - now_); }

    /// False when none is free now. After the last one of a day the wait lasts at least until the next day.
    bool use() {
        if (left() == 0 || wait() > 0) return false;
        record.set("num", left() - 1);
        const auto tomorrow = static_cast<double>(nextMidnight(now_));
        record.set("free_from", std::max(now_ + rule_["free_CD"].number(), left() == 0 ? tomorrow : 0));
        return true;
    }

    Data record;

private:
    Data rule_;
    double now_;
};

/// Gives the player a hero, or soul stones if he has him, and answers the card.
Data giveHero(Heroes& heroes, const std::string& id) {
    if (const Data power = heroes.gain(id, stonesForOwnedHero))
        return Data::map({{"id", id}, {"num", 1}, {"sword", power["sword"]}});
    const Data stone = heroes.row("hero", id)["soulstone"];
    return Data::map({{"id", stone}, {"num", stonesForOwnedHero}, {"hero", id}});
}

/// The hero whom the accepted main task wants recruited, or "".
std::string heroOfTask(Caller& caller) {
    constexpr int recruiting = 9;  // a `type` of task
    const Tasks tasks(caller);
    if (tasks.stateOf(tasks.mainTask()) != taskState::accepted) return {};
    const Goal goal(tasks.row(tasks.mainTask()));
    return goal.type == recruiting ? goal.key : "";
}

Data drawCard(Caller& caller, const char* pool, const std::string& promisedHero) {
    Heroes heroes(caller);
    if (!promisedHero.empty()) return giveHero(heroes, promisedHero);
    const Data entry = drawFromPool(caller, pool);
    const auto [id, count] = entry["item"].entries().at(0);
    if (entry["type"].text() == "hero") return giveHero(heroes, id);
    heroes.goods.add(id, count.number());
    return Data::map({{"id", id}, {"num", count}});
}

const Action view("FeedAction.viewLottery", [](Caller& caller, const Data&) -> Answer {
    Data info = Data::map();
    for (const Kind* kind : {&normal, &top}) {
        const FreeSummons free(caller, *kind);
        info.set(kind->field, Data::map({{"num", free.left()}, {"time", free.wait()}}));
    }
    return info;
});

/// The answer's counts name the scrolls only: the client books the cards by itself.
const Action lottery("FeedAction.lottery", [](Caller& caller, const Data& fields) -> Answer {
    const std::int64_t type = fields["type"].whole();
    if (type < 1 || type > 4) return notAllowed();
    const Kind& kind = type <= 2 ? normal : top;
    const bool isSingle = type % 2 == 1;

    FreeSummons free(caller, kind);
    Goods scrolls(caller);
    const Data price = caller.world.tables.row("f_hero_call", text::of(type));
    if (!(isSingle && free.use()) &&
        !scrolls.pay(Data::map({{price["cost_type"].text(), price["cost_num"]}})))
        return Answer::refusal("msg_code_224");

    const int count = isSingle ? 1 : 10;
    const bool endsWithHero = !isSingle || !free.record.has("has_drawn");
    if (isSingle) free.record.set("has_drawn", true);
    const std::string promisedHero = isSingle ? heroOfTask(caller) : "";
    Data reward = Data::map();
    for (int card = 1; card <= count; ++card)
        reward.set(text::of(card),
                   drawCard(caller, endsWithHero && card == count ? kind.heroPool : kind.pool, promisedHero));
    countDeed(caller, deed::draw, count);
    if (&kind == &top) countDeed(caller, deed::topDraw, count);
    return scrolls.answer(Data::map({{"type", type},
                                     {"reward", reward},
                                     {"free_num", free.left()},
                                     {"next_free_time", free.wait()},
                                     {"lord_sword", caller.account->state["lord"]["sword"]}}));
});

}  // namespace

}  // namespace localserver
