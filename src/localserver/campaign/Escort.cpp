// The treasure escort before anybody has set out: the player chooses a box and companions. Nobody can start
// an escort here or rob one, so there is no map, and never a wait.

#include "localserver/lord/Lord.h"
#include "localserver/stage/Camps.h"
#include "localserver/state/Chance.h"

namespace localserver {

namespace {

constexpr int escortsADay = 3, robberiesADay = 5;
constexpr int kindsOfBoxes = 5;
constexpr std::int64_t goldOfNewBox = 10;
constexpr std::int64_t diamondsOfBox = 50;  ///< for each kind above the first

/// His `gold` and `box`.
Data escortOf(const Caller& caller) { return more(caller, "escort"); }

// A record without a `box` counts as holding the first kind, so the draw and the purchase have a
// kind to compare with.
std::int64_t boxOf(const Caller& caller) { return escortOf(caller)["box"].whole(1); }

Data companionOf(Caller& caller, const std::string& uid) {
    const Data lord = lordRecordOf(caller, uid);
    Data shown = Data::map({{"uid_w", uid}});
    // Only these four fields of the lord's record go out, beside his uid. Whether there is such a
    // lord is not asked here, so actions that take a uid from the request ask first.
    for (const char* field : {"img", "head", "lv", "sword"}) shown.set(field, lord[field]);
    return shown;
}

const Action view("EscortAction.view", [](Caller&, const Data&) -> Answer {
    return Data::map({{"host", ""},
                      {"port", 0},
                      {"escort_num", escortsADay},
                      {"rob_num", robberiesADay},
                      {"rob_next_time", 0},
                      {"fn", 0},
                      {"last_time", 0}});
});

const Action boxView("EscortAction.escortView", [](Caller& caller, const Data&) -> Answer {
    Data online = Data::map();
    for (const std::string& uid : fixedLords(caller)) online.set(uid, companionOf(caller, uid));
    return Data::map({{"escort_gold", escortOf(caller)["gold"].whole()},
                      {"escort_num", escortsADay},
                      {"last_time", 0},
                      {"box_id", boxOf(caller)},
                      {"online_user", online}});
});

/// Draws one of the other kinds.
const Action refreshBox("EscortAction.refreshBox", [](Caller& caller, const Data&) -> Answer {
    Data escort = escortOf(caller);
    // The price is taken off before anything is stored: 10 gold leaves 0 and passes, 9 would leave
    // -1 and is refused with the record unchanged.
    const std::int64_t gold = escort["gold"].whole() - goldOfNewBox;
    if (gold < 0) return tooPoor();
    // With a chance below 1 the step runs from 1 to 4, never a full turn of 5, so the box held
    // cannot come up again. Holding box 3 with a chance of 0.5 gives step 3, and (3 - 1 + 3) % 5 +
    // 1 is box 1.
    const std::int64_t step = 1 + static_cast<std::int64_t>(chance(caller) * (kindsOfBoxes - 1));
    escort.set("gold", gold);
    escort.set("box", (boxOf(caller) - 1 + step) % kindsOfBoxes + 1);
    return Data::map({{"box_id", escort["box"]}, {"escort_gold", gold}});
});

const Action buyBox("EscortAction.buyBox", [](Caller& caller, const Data& fields) -> Answer {
    const std::int64_t box = countOf(fields["box_id"]);
    // The box he already has is refused too, so nobody pays for no change.
    if (box == 0 || box > kindsOfBoxes || box == boxOf(caller)) return notAllowed();
    Goods goods(caller);
    // Kind 1 costs nothing and kind 4 costs 50 * 3 = 150. The box is set only after the payment
    // has gone through.
    if (!goods.pay(Data::map({{"D", diamondsOfBox * (box - 1)}}))) return tooFewDiamonds();
    escortOf(caller).set("box", box);
    return goods.answerWithMoney();
});

/// A diamond a piece.
const Action buyGold("EscortAction.buyEscortGold", [](Caller& caller, const Data& fields) -> Answer {
    const std::int64_t count = countOf(fields["num"]);
    if (count == 0) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(Data::map({{"D", count}}))) return tooFewDiamonds();
    // The gold grows only once the diamonds are paid, and the answer carries both the new gold and
    // the money.
    Data escort = escortOf(caller);
    escort.set("gold", escort["gold"].whole() + count);
    return goods.answerWithMoney(Data::map({{"escort_gold", escort["gold"]}}));
});

const Action invite("EscortAction.inviteUser", [](Caller& caller, const Data& fields) -> Answer {
    // Nothing is stored for an invitation; the answer merely tells whether such a lord exists.
    return lordRecordOf(caller, fields["uid_w"].text()) ? Answer(Data::map()) : notAllowed();
});

const Action robView("EscortAction.robView", [](Caller& caller, const Data& fields) -> Answer {
    const std::string uid = fields["uid_w"].text();
    return lordRecordOf(caller, uid) ? Answer(companionOf(caller, uid)) : notAllowed();
});

const Action clearTime("EscortAction.clearTime", [](Caller&, const Data&) -> Answer { return Data::map(); });

}  // namespace

}  // namespace localserver
