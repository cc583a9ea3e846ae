// The lord's mounts. Each of the two screens has its own actions and prices; both change the one record: the
// `grade` of the normal mounts, the `special` ones with their stars plus 1, which one is `on`, and what
// training has brought.

#include "base/Text.h"
#include "localserver/buffs/LastingBuffs.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Records.h"

namespace localserver {

namespace {

// The rating of training and of stars is written straight into `sword`, since `Lord::share()` does
// not look at the mounts' record.
constexpr double blessingOfTraining = 1000, attributeOfTraining = 1, swordOfTraining = 5, swordOfStar = 500;
constexpr std::int64_t trainingsOfRapidOne = 10, trainingsToCrit = 10, topStar = 5;

Data mounts(const Caller& caller) { return more(caller, "mounts"); }
std::string normalMount(std::int64_t grade) { return text::of("MT1_", grade); }

/// He rides it from now on; an empty id is none.
void ride(Caller& caller, Lord& lord, const std::string& mount) {
    // The choice is kept twice, as 0 or an id in the mounts' record and as text in the lord's, so
    // a change must go through here to keep the two alike.
    mounts(caller).set("on", mount.empty() ? Data(0) : Data(mount));
    lord.record.set("mount", mount);
}

/// What the mount adds for good, whichever he rides.
Data sharesOf(const Lord& lord, const std::string& mount) {
    Data shares = Data::map();
    addEffects(shares, lord.row("brannock_mount_effect_FB", mount));
    return shares;
}

/// Both screens tell the choice by the same fields.
Answer choose(Caller& caller, const Data& fields) {
    Lord lord(caller);
    const Data mine = mounts(caller);
    // Stays empty for a `type` other than 1 and 2, and he then rides none.
    std::string mount;
    if (fields["type"].whole() == 1) {
        const std::int64_t grade = countOf(fields["grade"]);
        // Grades below his own can be chosen too: with grade 4 he may ride "MT1_1" to "MT1_4".
        if (!grade || grade > mine["grade"].whole()) return notAllowed();
        mount = normalMount(grade);
    } else if (fields["type"].whole() == 2) {
        mount = fields["mount_id"].text();
        if (!mine["special"].has(mount)) return notAllowed();
    }
    // Nothing is settled here, because a mount's shares count whether he rides it or not.
    ride(caller, lord, mount);
    return Data::map();
}

// --- The newer screen

const Action viewMounts("LordMount", [](Caller& caller, const Data&) -> Answer {
    const Data mine = mounts(caller);
    return Data::map(
        {{"grade", mine["grade"]}, {"on", mine["on"]}, {"special", mapAt(mine, "special").clone()}});
});

// Both screens register the same function, so a change in `choose` affects the two of them.
const Action chooseRide("NowLordMount", choose);

const Action advance("Order", [](Caller& caller, const Data&) -> Answer {
    Lord lord(caller);
    const std::int64_t grade = mounts(caller)["grade"].whole();
    const std::string next = normalMount(grade + 1);
    // The top grade has no next row and is turned away before anything is paid.
    if (!lord.row("brannock_mount_FB", next)) return notAllowed();
    // The price stands in the row of the grade he leaves, not of the one he reaches.
    if (!lord.goods.pay(lord.row("brannock_mount_FB", normalMount(grade))["advance"])) return tooPoor();
    mounts(caller).set("grade", grade + 1);
    ride(caller, lord, next);
    // Nothing is given as the state before, so the shares of the new grade come on top of those
    // from earlier grades.
    return lord.answerWithBuffs({}, sharesOf(lord, next), Data::map({{"on", next}, {"grade", grade + 1}}));
});

const Action exchange("Exchange", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    const std::string mount = fields["mount_id"].text();
    const Data price = lord.row("brannock_mount_FB", mount)["exchange"];
    Data special = mapAt(mounts(caller), "special");
    // A mount without a price in this table cannot be had here, and one that he owns cannot be
    // bought twice.
    if (!price || special.has(mount)) return notAllowed();
    if (!lord.goods.pay(price)) return tooPoor();
    // 1 stands for a mount without stars, which keeps it apart from one he does not own.
    special.set(mount, 1);
    ride(caller, lord, mount);
    return lord.answerWithBuffs({}, sharesOf(lord, mount));
});

// --- The older screen, whose client books the items by itself

const Action viewRides("RideAction.view", [](Caller& caller, const Data&) -> Answer {
    const Data mine = mounts(caller);
    // The record has the number 0 when he rides none. That is not a mount's id, so the answer
    // sends an empty text instead.
    const std::string on = mine["on"].text();
    return Data::map({{"gr_d", mine["grade"]},
                      {"bl_n", mine["blessing"]},
                      {"sp_", mapAt(mine, "special").clone()},
                      {"on", on.starts_with("MT") ? on : ""},
                      {"add_", mapAt(mine, "trained").clone()}});
});

const Action chooseOlder("RideAction.mounts", choose);

/// Each training gives the same, and every tenth twice as much.
const Action train("RideAction.train", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    Data mine = mounts(caller);
    const Data row = lord.row("lord_mount_normal", mine["grade"].text());
    // What is missing until the blessing of this grade is full. Once it is, training is refused
    // until the next grade resets it.
    const double need = row["exp_need"].number() - mine["blessing"].number();
    if (need <= 0) return notAllowed();

    const std::int64_t wanted = fields["type"].whole() == 1 ? trainingsOfRapidOne : 1;
    std::int64_t times = 0, crit = 0, gains = 0;
    // The payment is tested last, so nothing is paid for a training beyond the number wanted or
    // after the blessing is full. If 2500 are missing and no training counts double, the third one
    // ends the loop.
    while (times < wanted && double(gains) * blessingOfTraining < need && lord.goods.pay(row["intensify"])) {
        ++times;
        mine.set("trainings", mine["trainings"].whole() + 1);
        // The count is kept across requests: after 7 trainings, the third of the next ten is the
        // one that counts double.
        const bool isCrit = mine["trainings"].whole() % trainingsToCrit == 0;
        crit += isCrit;
        gains += isCrit ? 2 : 1;
    }
    // The other two conditions hold at the start, so no training at all means that the first
    // payment failed.
    if (!times) return tooPoor();

    // Three gains bring 3000, but only the 2500 that are missing are added and told. The rating
    // and the attributes below still get all three.
    const double blessing = std::min(need, double(gains) * blessingOfTraining);
    mine.set("blessing", mine["blessing"].number() + blessing);
    // Settling only adds a difference to `sword`, so this amount survives it. Ten trainings with
    // one double make 11 gains and 55 of rating.
    lord.record.set("sword", lord.record["sword"].whole() + gains * std::int64_t(swordOfTraining));
    Data info = Data::map({{"bl_n", blessing}, {"crit", crit}, {"real_times", times}});
    for (const char* attribute : {"t_attack", "t_def", "t_hp", "t_wisdom"}) {
        Data trained = mapAt(mine, "trained");
        trained.set(attribute, trained[attribute].number() + attributeOfTraining * double(gains));
        info.set(attribute, attributeOfTraining * double(gains));
    }
    return lord.answer(info);
});

const Action advanceOlder("RideAction.inhance", [](Caller& caller, const Data&) -> Answer {
    Lord lord(caller);
    Data mine = mounts(caller);
    const std::int64_t grade = mine["grade"].whole();
    const Data row = lord.row("lord_mount_normal", text::of(grade));
    const Data next = lord.row("lord_mount_normal", text::of(grade + 1));
    // Unlike `advance`, this way asks for a full blessing, and below for a lord's level, before it
    // takes the price.
    if (!next || mine["blessing"].number() < row["exp_need"].number()) return notAllowed();
    if (lord.level() < next["unlock_need_lordlv"].whole()) return levelTooLow();
    if (!lord.goods.pay(row["advance"])) return tooPoor();
    mine.set("grade", grade + 1);
    // Blessing counts within one grade and starts again from nothing.
    mine.set("blessing", 0);
    const std::string mount = normalMount(grade + 1);
    ride(caller, lord, mount);
    // The buffs must change before `answer` settles, so that the rating includes them. `answer`
    // then adds to this `update_buff` instead of replacing it.
    const Data buffs = changeLastingBuffs(caller, {}, sharesOf(lord, mount));
    return lord.answer(Data::map({{"gr_d", grade + 1}, {"bl_n", 0}, {"crit", 0}, {"update_buff", buffs}}));
});

const Action exchangeOlder("RideAction.exchange", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    const std::string mount = fields["mount_id"].text();
    const Data row = lord.row("lord_mount_special", mount);
    Data special = mapAt(mounts(caller), "special");
    if (!row || special.has(mount)) return notAllowed();
    // The time of sale is checked before the payment, so a mount out of season costs nothing.
    if (!isOnSale(caller, row)) return notOnSale();
    if (!lord.goods.pay(row["exchange"])) return tooPoor();
    special.set(mount, 1);
    ride(caller, lord, mount);
    return lord.answer(Data::map({{"update_buff", changeLastingBuffs(caller, {}, sharesOf(lord, mount))}}));
});

const Action addStar("RideAction.specialStar", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    const std::string mount = fields["rideID"].text();
    Data special = mapAt(mounts(caller), "special");
    const std::int64_t star =
        special[mount].whole();  // the next one: the record holds one more than there are
    // 0 means that he does not own the mount.
    if (star < 1) return notAllowed();
    // A mount with five stars is recorded as 6. With two stars the record says 3, which is the
    // star now bought and the key of its price.
    if (star > topStar) return atLimit();
    if (!lord.goods.pay(lord.row("lord_mount_star", mount)["rising_star_consume"][text::of(star)]))
        return tooPoor();
    special.set(mount, star + 1);
    ride(caller, lord, mount);
    // The rating is raised by hand, as in training, and `answer` sends the new total.
    lord.record.set("sword", lord.record["sword"].whole() + std::int64_t(swordOfStar));
    // Tells the stars he now has, one less than what was just stored.
    return lord.answer(Data::map({{"star", star}}));
});

}  // namespace

}  // namespace localserver
