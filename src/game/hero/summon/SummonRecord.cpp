/*
 * Fetches the summon offer and makes draws, keeping the offer in the player's record with waiting
 * times turned into moments on the clock. The view request fills the record through `keep`; a draw
 * then updates its counts and its next free moment and hands the rewards on as a `SummonDraw`.
 * Prices and waits are worked out from that record on demand, so they follow the last answer and
 * the present time.
 */
#include "game/hero/summon/SummonRecord.h"

#include "base/Log.h"
#include "core/ServerClock.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PushNoticeMessages.h"
#include "core/messages/Questions.h"
#include "core/player/NewDay.h"
#include "core/player/SessionStart.h"
#include "game/hero/summon/SummonDraw.h"
#include "game/hero/summon/SummonMessages.h"
#include "game/hero/summon/SummonTables.h"
#include "game/items/UserItemMgr.h"
#include "game/task/DeedMessages.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr const char* recordName = "summonInfo";

// The record is read anew at each question, so an answer reflects the latest reply.
const SessionStart answers("summons", {[](const Scope& session) {
                               gQuestions->answer<FreeSummonTimes>(session, [](const auto&) {
                                   return FreeSummonTimes::Answer{SummonRecord::endOf("free_normal"),
                                                                  SummonRecord::endOf("free_top")};
                               });
                           }});

struct ViewLottery {
    static constexpr auto action = "FeedAction.viewLottery";
    using Answer = Data;
};
struct Lottery {
    static constexpr auto action = "FeedAction.lottery";
    int type;
    Data fields() const { return Data::map({{"type", type}}); }
    using Answer = Data;
};

struct SummonKind {
    const char* scroll;
    int (*price)();
    const char* freeField;  ///< of the record; null for a kind that is never free
};
// The rows must stand in the order of `Type`, which starts at 1: `TenTop` is 4 and reads
// `kinds[3]`.
const SummonKind& kindOf(SummonRecord::Type type) {
    static constexpr SummonKind kinds[] = {
        {"CALL_REEL1", f_hero_call::getCommonOnceCallGoldNum, "free_normal"},
        {"CALL_REEL1", f_hero_call::getCommonTenCallGoldNum, nullptr},
        {"CALL_REEL2", f_hero_call::getTopOnceCallNum, "free_top"},
        {"CALL_REEL2", f_hero_call::getTopTenCallNUm, nullptr}};
    return kinds[static_cast<int>(type) - 1];
}

// An empty message counts as a refusal, too, but shows nothing. One code is shown with the text of
// another.
bool isAccepted(const std::string& msg) {
    if (msg == "success") return true;
    if (!msg.empty()) showMsg(Words::key(msg == "msg_code_224" ? "msg_code_233" : msg));
    return false;
}

/// The server tells seconds that are left when it answers.
Data withEnd(const Data& free, double time) {
    // An answer at 1000 with 300 seconds left gives an `endTime` of 1300, which stays right
    // however long the record is kept.
    return Data::map({{"num", free["num"]}, {"endTime", time + free["time"].number()}});
}

void keep(const Reply<ViewLottery>& reply) {
    if (!reply.answer) return log::warn("CANNOT RECEIVE DATA");
    Data record = reply.answer.clone();
    for (const char* kind : {"free_normal", "free_top"}) record.set(kind, withEnd(record[kind], reply.time));
    // Both moments are optional; without the check, an offer that lacks one would seem to start or
    // end at the time of the reply.
    for (const char* moment : {"start_time", "end_time"})
        if (record.has(moment)) record.set(moment, reply.time + record[moment].number());
    gUser->updateModuleData(recordName, record);
    // Told after the record is stored, so that whoever reads the times on this notice finds the
    // new ones.
    tell(PushNotice{PN_ID::SUMMON_FREE});
}

}  // namespace

SummonRecord::Terms SummonRecord::termsOf(Type type) {
    const SummonKind& kind = kindOf(type);
    Terms terms{.scroll = kind.scroll, .price = kind.price()};
    if (const Data record = gUser->getModuleData(recordName); record && kind.freeField) {
        terms.freeLeft = static_cast<int>(record[kind.freeField]["num"].whole());
        // The top summon is free after every wait, whatever the server has counted.
        if (terms.freeLeft > 0 || bolTopSummon(type)) {
            // With an end at 1300 and a clock at 1290.4 the wait is 10 seconds; once the end has
            // passed it is 0 and the summon is free. A normal summon with none left skips this, so
            // its wait of 0 doesn't make it free.
            terms.wait = std::max(0.0, std::ceil(endOf(kind.freeField) - getServerTime()));
            terms.isFree = terms.wait == 0;
        }
    }
    // A price of 10 with 7 scrolls in the bag lacks 3; with 12 the difference is negative and
    // counts as 0.
    if (!terms.isFree)
        terms.lacking = std::max(0, terms.price - static_cast<int>(gItemMgr->getItemById(terms.scroll)));
    return terms;
}

void SummonRecord::requestSummonView(Scoped<const Data&> known) {
    // `day_` holds the end of the day of the last accepted answer, so after midnight of that day
    // the comparison fails and the server is asked again.
    if (const Data record = gUser->getModuleData(recordName); record && day_ == dayEnd())
        return known(record);
    gNetwork->request(scope(), ViewLottery{}, [this, known = std::move(known)](const auto& reply) {
        // A refusal leaves `day_` as it was, so the next call asks again, while an older record is
        // still handed on.
        if (isAccepted(reply.msg)) keep(reply), day_ = dayEnd();
        if (const Data record = gUser->getModuleData(recordName)) known(record);
    });
}

void SummonRecord::requestSummon(Type type, Scoped<std::shared_ptr<SummonDraw>> done) {
    const Lottery lottery{static_cast<int>(type)};
    gNetwork->request(scope(), lottery, [this, type, done = std::move(done)](const Reply<Lottery>& reply) {
        if (!isAccepted(reply.msg)) return done(nullptr);
        const Data& info = reply.answer;
        // Without a record none is begun here, since a partial one would pass for the whole offer.
        // Draws of ten have no free field and leave the free times alone.
        if (Data record = gUser->getModuleData(recordName)) {
            if (info.has("gold_times")) record.set("gold_times", info["gold_times"]);
            const Data free = Data::map({{"num", info["free_num"]}, {"time", info["next_free_time"]}});
            if (const char* field = kindOf(type).freeField) record.set(field, withEnd(free, reply.time));
        }
        tell(PushNotice{PN_ID::SUMMON_FREE});
        // The bookings hang on this module's scope and not on the asker's, so they outlast the
        // screen that asked.
        const auto draw = std::make_shared<SummonDraw>(scope(), info["reward"]);
        gEvent->dispatchTaskEvent(
            PUB_DRAW{.num = static_cast<int>(draw->cards().size()), .type = static_cast<int>(type)});
        done(draw);
    });
}

double SummonRecord::endOf(const char* kind) {
    return gUser->getModuleData(recordName)[kind]["endTime"].number();
}
