// The actions of both arenas. The client books by itself what admiring and shopping bring.

#include "base/Text.h"
#include "localserver/arena/ArenaLogs.h"
#include "localserver/arena/Contender.h"
#include "localserver/city/City.h"
#include "localserver/state/Records.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

// Answers what the client asks of the two arenas apart from battles and shops. The actions are
// templates over an ArenaKind, and the table at the end binds them to the names that the client
// uses for either arena. Most start with Contender::visit, then check the player's record or
// counts, change them and answer with the new state. Cool-downs are kept in the record as points
// in time and sent as seconds left.
constexpr std::int64_t top = 3, pageLength = 20;

std::int64_t secondsTo(const Caller& caller, const Data& end) {
    // Rounded to the nearest second and never negative: 12.6 becomes 13, while the last moments
    // below half a second count as over.
    return std::max<std::int64_t>(0, std::llround(end.number() - caller.now));
}

/// Diamonds for one more attempt.
std::int64_t attemptPrice(Caller& caller, const ArenaKind& kind, const Contender& self) {
    // The first row whose "max" lies above the attempts bought today sets the price, so the rows
    // must ascend. With "max" 5 and 10, a player who has bought 4 pays by the first row and one
    // who has bought 5 by the second. Beyond the last row the price is 0, so mayBuyAttempt has to
    // be asked before anything is sold.
    for (const Data& row : caller.world.tables.rows(kind.prices).values())
        if (self.today("bought") < row["max"].whole()) return row["price"].whole();
    return 0;
}

/// The opponents by their ranks.
Data opponentsOf(const Contender& self) {
    Data figures = Data::map();
    for (const Data& place : self.opponents()) figures.set(place.text(), self.ladder.figureAt(place.whole()));
    return figures;
}

template <const ArenaKind& kind>
Answer view(Caller& caller, const Data&) {
    Contender self = Contender::visit(caller, kind);
    // Must come before opponentsOf below, which would otherwise show nobody.
    if (self.opponents().empty()) self.drawOpponents();
    Data own = self.ladder.figureAt(self.rank()), best = Data::map();
    own.set("attack_num", self.attemptsLeft());
    own.set("buy_num", self.today("bought"));
    const Goods goods(caller);
    // The first kind of points goes out as "scores" and the last as "scores2", the latter only
    // where an arena has more than one. The shop's answers name them the same way.
    own.set("scores", goods.count(kind.points.front()));
    if (kind.points.size() > 1) own.set("scores2", goods.count(kind.points.back()));
    for (std::int64_t place = 1; place <= top; ++place)
        best.set(text::of(place), self.ladder.figureAt(place));

    Data info = Data::map({{"my_info", own},
                           {kind.opponents, opponentsOf(self)},
                           {"refresh_time", secondsTo(caller, self.record["refresh_end"])},
                           {"rank_time", secondsLeftToday(caller)},
                           {"pk_time", secondsTo(caller, self.record["pk_end"])},
                           {"need_diamond", attemptPrice(caller, kind, self)},
                           {"can_buy", int(self.mayBuyAttempt())},
                           {"reward_fn", self.record["reward_fn"]},
                           {"reward_rank", self.record["settled"]}});
    // The kinds are reference parameters, so comparing addresses tells which arena this is.
    if (&kind == &ownArena) info.set("top3", best);
    return info;
}

template <const ArenaKind& kind>
Answer refreshOpponents(Caller& caller, const Data&) {
    Contender self = Contender::visit(caller, kind);
    // Refused before anything is drawn, so that asking too early keeps the present opponents.
    if (secondsTo(caller, self.record["refresh_end"]) > 0) return Answer::refusal("refresh_cooldown");
    self.drawOpponents();
    const std::int64_t wait = arenaRule(caller, "refresh_cool_time");
    // The record keeps the moment at which the wait ends, the answer its length.
    self.record.set("refresh_end", caller.now + double(wait));
    return Data::map({{kind.opponents, opponentsOf(self)}, {"refresh_time", wait}});
}

template <const ArenaKind& kind>
Answer ranking(Caller& caller, const Data& fields) {
    const Contender self(caller, kind);
    // Rounded up: 45 places make (45 + 19) / 20 = 3 pages.
    const std::int64_t pages = (self.ladder.size() + pageLength - 1) / pageLength;
    // A missing page counts as the first, and one past the end becomes the last.
    const std::int64_t page = std::clamp<std::int64_t>(fields["page"].whole(1), 1, pages);
    Data rows = Data::map();
    // Page 3 of 45 places runs from 41 to 45, as the size cuts off the last page.
    for (std::int64_t place = (page - 1) * pageLength + 1;
         place <= std::min(page * pageLength, self.ladder.size()); ++place) {
        const Data figure = self.ladder.figureAt(place);
        Data row = Data::map({{"gain_admired", self.ladder.admirationsOf(place)}});
        // Only these fields of a figure go out, not the whole of it.
        for (const char* field : {"rank", "uid", "name", "lv", "sword", "img", "head"})
            row.set(field, figure[field]);
        if (figure["npc_id"]) row.set("uid", {});  // nobody whose profile could be looked at
        rows.set(text::of(place), row);
    }
    return Data::map({{"rank", rows}, {"page", page}, {"total_page", pages}, {"myRank", self.rank()}});
}

template <const ArenaKind& kind>
Answer admire(Caller& caller, const Data& fields) {
    Contender self = Contender::visit(caller, kind);
    const std::int64_t place = fields["rank"].whole();
    // Only the first three places can be admired. Both checks come before the count, so a refusal
    // doesn't use up the day's admiration.
    if (place < 1 || place > top) return notAllowed();
    if (!self.mayAdmire()) return Answer::refusal("arena_admiredToday");
    self.countToday("admired");
    self.ladder.admire(place);
    const Data reward = caller.world.tables.row("arena_challenge", "admired_reward");
    Goods goods(caller);
    goods.addAll(reward);
    // The answer gets a copy, so the table's row isn't shared with it. The number of admirations
    // is read after this one has been added.
    return goods.answerWithMoney(Data::map({{"item_list", reward.clone()},
                                            {"rank", place},
                                            {"rank_admired", self.ladder.admirationsOf(place)}}));
}

template <const ArenaKind& kind>
Answer logs(Caller& caller, const Data&) {
    const Contender self = Contender::visit(caller, kind);
    return arenaLogsOf(caller, kind, self.ladder, self.uid());
}

template <const ArenaKind& kind>
Answer buyAttempt(Caller& caller, const Data&) {
    Contender self = Contender::visit(caller, kind);
    // This also keeps the price of 0 beyond the last row from being used.
    if (!self.mayBuyAttempt()) return Answer::refusal("msg_code_804");
    Goods goods(caller);
    // Paid before it is counted: a player who is too poor keeps his count, and the price is still
    // that of this attempt.
    if (!goods.pay(Data::map({{"D", attemptPrice(caller, kind, self)}}))) return tooPoor();
    self.countToday("bought");
    // The count has moved on, so this is the price of the next attempt. With a first "max" of 5,
    // the fifth purchase costs the first row's price and answers with the second's.
    return goods.answerWithMoney(Data::map({{"attack_num", self.attemptsLeft()},
                                            {"need_diamond", attemptPrice(caller, kind, self)},
                                            {"can_buy", int(self.mayBuyAttempt())}}));
}

template <const ArenaKind& kind>
Answer endCoolDown(Caller& caller, const Data&) {
    Contender self = Contender::visit(caller, kind);
    const std::int64_t left = secondsTo(caller, self.record["pk_end"]);
    City city(caller);
    // With no time left nothing is charged, and the request still succeeds. The cool-down is
    // cleared only after the payment.
    if (left > 0 && !city.payForTime(double(left))) return tooPoor();
    self.record.set("pk_end", {});
    return Data::map({{"money", city.money()}});
}

Answer takeRankReward(Caller& caller, const Data&) {
    Contender self = Contender::visit(caller, crossArena);
    // A 1 here means that a reward waits. It is taken away before the goods are added, so a second
    // request is refused.
    if (self.record["reward_fn"].whole() != 1) return notAllowed();
    self.record.set("reward_fn", {});
    Goods goods(caller);
    goods.addAll(self.reward());
    return goods.answer();
}

// Both arenas share the templates, but not all names: the ranking is "arenaRank" in one and "rank"
// in the other. A new action for both needs an entry in each group. The rank reward exists for the
// cross arena alone.
const Action actions[] = {
    {"AttackArenaAction.viewArena", view<ownArena>},
    {"AttackArenaAction.refreshRank", refreshOpponents<ownArena>},
    {"AttackArenaAction.arenaRank", ranking<ownArena>},
    {"AttackArenaAction.topAdmired", admire<ownArena>},
    {"AttackArenaAction.arenaLog", logs<ownArena>},
    {"AttackArenaAction.buyTimes", buyAttempt<ownArena>},
    {"AttackArenaAction.cancelTime", endCoolDown<ownArena>},
    {"ArenaAction.view", view<crossArena>},
    {"ArenaAction.refreshRank", refreshOpponents<crossArena>},
    {"ArenaAction.rank", ranking<crossArena>},
    {"ArenaAction.admired", admire<crossArena>},
    {"ArenaAction.pkLog", logs<crossArena>},
    {"ArenaAction.buyTimes", buyAttempt<crossArena>},
    {"ArenaAction.cancelTime", endCoolDown<crossArena>},
    {"ArenaAction.getRankReward", takeRankReward},
};

}  // namespace

}  // namespace localserver
