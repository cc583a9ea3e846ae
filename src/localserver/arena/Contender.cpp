/*
 * Keeps a player's part in either of the two arenas: his daily counts, his offered opponents, his
 * cool-down and the pay for his rank. The state lies in his account under the arena's name, while
 * the rank itself is asked of the shared ladder. A visit seats him, renews his day and then counts
 * an abandoned battle; a chore renews the day of those who have been there before. Drawing
 * opponents stores an offer, and that offer later decides whom he may attack. Counting relies on
 * the day having been renewed first.
 */
#include "localserver/arena/Contender.h"

#include "localserver/Chores.h"
#include "localserver/login/LoginPart.h"
#include "localserver/mail/MailBox.h"
#include "localserver/state/Records.h"

#include <algorithm>
#include <utility>

namespace localserver {

namespace {

constexpr double coolDown = 120;  ///< seconds after a defeat
// Ranks 1 to 20 may attack places 1 to 3 without having them in their offer.
constexpr std::int64_t lastWhoReachesTheTop = 20, top = 3;
constexpr std::size_t offeredBelow = 2;

/// How far from his own rank a player's opponents stand.
std::int64_t sectionOf(Caller& caller, std::int64_t rank) {
    std::int64_t section = 0;
    // The first band that reaches down to the rank decides, so the rows must stand in ascending
    // order. The section is stored before the test, and thus a rank beyond the last band gets that
    // band's section.
    for (const Data& band : caller.world.tables.rows("arena_refresh_rule").values()) {
        section = band["higher_section"].whole();
        if (rank <= band["higher_ranking"].whole()) break;
    }
    return section;
}

/// So many of the places, spread over all of them. Each turn begins elsewhere.
void spread(std::vector<std::int64_t>& offer, const std::vector<std::int64_t>& places, std::size_t count,
            std::int64_t turn) {
    // With ten places and a count of 4, turn 0 picks the indices 0, 2, 5, 7 and turn 1 picks 1, 3,
    // 6, 8. A count of 0 never enters the loop, so there is no division by it.
    for (std::size_t i = 0; i < std::min(count, places.size()); ++i)
        offer.push_back(places[(static_cast<std::size_t>(turn) + i * places.size() / count) % places.size()]);
}

/// What happens while the player is there: his day ends, or somebody takes his place.
const Chore watch([](Caller& caller) {
    for (const ArenaKind* kind : {&ownArena, &crossArena}) {
        if (!caller.account->state["more"][kind->name]["day"]) continue;  // he has never been there
        Contender self(caller, *kind);
        self.renewDay();
        if (self.record["overtaken"].whole() != 1) continue;
        // The mark is removed along with the push, so one loss of a place is told once.
        self.record.set("overtaken", {});
        caller.push("ARENA_REFRESH", Data::map());
    }
});

}  // namespace

const ArenaKind ownArena{.name = "arena",
                         .type = BATTLE_TYPE::PVP_ARENA,
                         .offered = 6,
                         .opponents = "list_rank",
                         .points = {"ASC", "ASH"},
                         .prices = "arena_buy",
                         .store = "arena_store",
                         .rewards = "arena_ranking_reward",
                         .deed = deed::arenaBattle};
// `Contender::settle` recognises this arena by the address of this very object. A copy of it would
// be paid by mail, like the other arena.
const ArenaKind crossArena{.name = "crossArena",
                           .type = BATTLE_TYPE::PVP_CROSS_ARENA,
                           .offered = 3,
                           .opponents = "pk_list",
                           .points = {"KASC"},
                           .prices = "cross_arena_buy",
                           .store = "cross_arena_store",
                           .rewards = "cross_arena_ranking_reward",
                           .deed = deed::crossArenaBattle};

std::int64_t arenaRule(Caller& caller, const char* name) {
    return caller.world.tables.row("arena_challenge", name).whole();
}

/// Whether the player may admire somebody today, and when both arenas settle. The client reads the two counts
/// differently: 1 lights both dots; an admiration adds to the first and clears the second.
static const LoginPart part([](Caller& caller, Data info) {
    constexpr int open = 2, system = 2, settlesSoon = 9, urgent = 2;
    // The contender is built directly and not by `visit`, so logging in gives nobody a place on
    // the ladder. `today` treats counts of an earlier day as 0, and therefore needs no renewal
    // here.
    const auto hasAdmired = [&](const ArenaKind& kind) {
        return Contender(caller, kind).today("admired") > 0;
    };
    info.set("arena_red", hasAdmired(ownArena) ? 2 : 1);
    info.set("cross_arena_red", hasAdmired(crossArena) ? 0 : 1);
    const Data notice = Data::map({{"tp", system},
                                   {"type", settlesSoon},
                                   {"mtime", static_cast<std::int64_t>(caller.now) * 1000},
                                   {"priority", urgent}});
    info.set("ArenaTime",
             Data::map({{"fn", open}, {"last_time", secondsLeftToday(caller)}, {"msg", notice}}));
});

// The initialisers use the parameters, because `ladder` and `record` are declared before `caller_`
// and `kind_` and are set up earlier than those.
Contender::Contender(Caller& caller, const ArenaKind& kind)
    : ladder(caller, kind),
      record(mapAt(mapAt(caller.account->state, "more"), kind.name)),
      caller_(caller),
      kind_(kind) {}

// The day is renewed before the abandoned battle is counted. The other way round, the fresh
// "today" would wipe out that attack, and the player would get the attempt back.
Contender Contender::visit(Caller& caller, const ArenaKind& kind) {
    Contender self(caller, kind);
    self.ladder.join(*caller.account);
    self.renewDay();
    if (dropOpenBattle(caller, kind.type)) self.countBattle(false);
    return self;
}

void Contender::renewDay() {
    // This must be read before `isNewDay` is asked, since the stored day is what tells a returning
    // player from a new one. A new one has no earlier rank to be paid for. After several days away
    // `settle` still runs once.
    const bool isFirst = !record["day"];
    if (!isNewDay(caller_, record)) return;
    record.set("today", Data::map());
    if (!isFirst) settle();
}

/// Goods of type 2 are sold only once.
void Contender::settle() {
    // Goods of type 1 lose their purchase count and can be bought again; the counts of other types
    // stay.
    for (auto& [page, bought] : record["store"].entries())
        for (const Data& row : caller_.world.tables.rows(kind_.store)[page].values())
            if (row["type"].whole() == 1) bought.set(row["item"].text(), {});
    if (record["fought"].whole() != 1) return;
    // Stored before `reward` is called, which picks its band by this value. The arena of all
    // servers stops after setting a mark that the reward waits; the other one sends it by mail at
    // once.
    record.set("settled", rank());
    if (&kind_ == &crossArena) return record.set("reward_fn", 1);

    sendSystemMail(caller_, {.from = "word_ARENA",
                             .title = "arena_mail_title",
                             .text = "arena_mail_text",
                             .names = {rank()},
                             .reward = reward()});
}

std::int64_t Contender::today(const char* count) const {
    // Counts of an earlier day read as 0 even before `renewDay` has cleared them.
    return record["day"].whole() == dayOf(caller_.now) ? record["today"][count].whole() : 0;
}
std::int64_t Contender::attemptsLeft() const {
    // With 5 free attempts, 2 bought and 6 used, 1 is left.
    return arenaRule(caller_, "free_time") + today("bought") - today("attacks");
}
bool Contender::mayBuyAttempt() const { return today("bought") < arenaRule(caller_, "buy_limit_num"); }
bool Contender::mayAdmire() const { return today("admired") < arenaRule(caller_, "admired_num"); }

void Contender::drawOpponents() {
    const std::int64_t own = rank(), section = sectionOf(caller_, own), turn = record["turn"].whole();
    std::vector<std::int64_t> above, below, offer;
    for (std::int64_t place = std::max<std::int64_t>(1, own - section); place < own; ++place)
        above.push_back(place);
    for (std::int64_t place = own + 1; place <= std::min(ladder.size(), own + section); ++place)
        below.push_back(place);
    // Up to two opponents come from below, and the rest from above as far as there are any. With 6
    // offered, a player in mid-ladder gets 4 above and 2 below, rank 3 gets 2 and 4, and rank 1
    // gets all 6 from below. With nobody below, all are sought above. The `offered - 1` keeps at
    // least one to be sought above.
    const std::size_t fromAbove =
        std::min(above.size(), kind_.offered - std::min({offeredBelow, below.size(), kind_.offered - 1}));
    spread(offer, above, fromAbove, turn);
    spread(offer, below, kind_.offered - fromAbove, turn);
    // A later turn wraps round the end of the places, so the picks do not arrive in order of rank.
    std::ranges::sort(offer);
    record.set("offer", Data::list(std::vector<Data>(offer.begin(), offer.end())));
    record.set("turn", turn + 1);
}

void Contender::countBattle(bool isWon) {
    countToday("attacks");
    // A lost or abandoned battle counts as well, so it too entitles the player to pay for his
    // rank.
    record.set("fought", 1);
    if (!isWon) record.set("pk_end", caller_.now + coolDown);
}

bool Contender::mayAttack(std::int64_t place) const {
    // Checked first, because he may have moved since the draw to a place that his own offer
    // contains.
    if (place == rank()) return false;
    if (place >= 1 && place <= top && rank() <= lastWhoReachesTheTop) return true;
    return std::ranges::any_of(opponents(), [&](const Data& offered) { return offered.whole() == place; });
}

Data Contender::reward() const {
    Data reward = Data::map();
    // Until a day has been settled, the present rank stands in. Both ends of a band belong to it,
    // and the first band that fits ends the search.
    const std::int64_t settled = record["settled"].whole(rank());
    for (const Data& band : caller_.world.tables.rows(kind_.rewards).values()) {
        if (settled < band["start_rank"].whole() || settled > band["end_rank"].whole()) continue;
        // Items and resources go into one map; a code found in both takes the count from "res".
        for (const char* part : {"reward", "res"})
            for (const auto& [code, count] : band[part].entries()) reward.set(code, count);
        break;
    }
    return reward;
}

}  // namespace localserver
