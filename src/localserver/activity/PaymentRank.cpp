// The player against ten others, whose diamonds the shared start data tell. His own are those that he has
// bought since the number `from` of all.

#include "localserver/activity/PaymentRank.h"

#include "localserver/login/LoginPart.h"
#include "localserver/mail/MailBox.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"
#include "localserver/task/Deeds.h"

#include <algorithm>

namespace localserver {

namespace {

constexpr int periodDays = 7, places = 10;

struct Ranking {
    Data list = Data::map();  ///< by place
    int mine = 0;
};

// The player takes part only with diamonds bought. He is added last and the sort is stable, so at
// equal numbers the others stay ahead of him. His place remains 0 when he has none or is beyond
// the tenth.
Ranking rank(const Data& others, const Data& uid, std::int64_t diamonds) {
    std::vector<Data> players = others.values();
    if (diamonds > 0) players.push_back(Data::map({{"uid", uid}, {"num", diamonds}}));
    std::ranges::stable_sort(players, std::greater(),
                             [](const Data& player) { return player["num"].whole(); });
    Ranking ranking;
    for (int place = 1; place <= places && place <= std::ssize(players); ++place) {
        // Cloned, so that the rank isn't written into the shared start data.
        Data player = players[place - 1].clone();
        player.set("rank", place);
        if (player["uid"] == uid) ranking.mine = place;
        ranking.list.set(std::to_string(place), player);
    }
    return ranking;
}

void sendReward(Caller& caller, int place, const Data& reward) {
    sendSystemMail(caller, {.from = "word_PAYMENT_RANKING",
                            .title = "payment_rank_mail_title",
                            .text = "payment_rank_mail_text",
                            .names = {place},
                            .reward = reward});
}

const Action view("FeedAction.viewAccumulatedRank",
                  [](Caller& caller, const Data&) -> Answer { return paymentRankOf(caller); });
const LoginPart part([](Caller& caller, Data info) {
    info.set("AccumulatedRankReward", paymentRankOf(caller));
});

}  // namespace

// Nothing settles a period when it ends; the first view or login in a later one does it here.
Data paymentRankOf(Caller& caller) {
    const Data world = shared(caller)["paymentRank"], uid = caller.account->state["uid"];
    // Day 20000 falls into period 2857, which runs from day 19999 to day 20005.
    const std::int64_t period = dayOf(caller.now) / periodDays,
                       bought = deedsEver(caller, deed::diamondsBought);
    Data record = more(caller, "paymentRank");
    // Reads `from` at each call: before the reset below it gives the ranking that has ended, after
    // it the new one.
    const auto present = [&] { return rank(world["players"], uid, bought - record["from"].whole()); };
    // A record without a period counts as being in the present one, so a player's first call
    // settles nothing. Several missed periods are settled as one, with at most one mail.
    if (record["period"].whole(period) != period) {
        const Ranking last = present();
        record.set("last_rank_list", last.list);
        record.set("last_my_rank", last.mine);
        record.set("last_reward_time", startOfDay(period * periodDays));
        // From here on only later purchases count, so the old ranking has to be taken before.
        record.set("from", bought);
        if (last.mine > 0) sendReward(caller, last.mine, world["rewards"][last.mine]["reward"]);
    }
    // Storing the period keeps the next call from settling and rewarding again.
    record.set("period", period);

    const Ranking now = present();
    Data answer = Data::map({{"my_num", bought - record["from"].whole()},
                             {"my_rank", now.mine},
                             {"end_time", startOfDay((period + 1) * periodDays)},
                             {"top_reward", world["rewards"].clone()},
                             {"rank_list", now.list}});
    // Containers are cloned so that the answer doesn't share them with the player's record.
    for (const char* last : {"last_rank_list", "last_my_rank", "last_reward_time"})
        answer.set(last, record[last].isContainer() ? record[last].clone() : record[last]);
    return answer;
}

}  // namespace localserver
