/*
 * Plays the two arenas through the server's actions, from the view and the challenge to the log,
 * the shop and the daily rewards. A challenge is offered by preInfo, fought locally under
 * auto-fight and reported; fightBy does all of this and keeps the record in server.offered. State
 * stays in the server between requests, so the order of calls within a test matters. Days and
 * rests pass only when a test moves server.now.
 */
#include "localserver/campaign/CampaignServer.h"
#include "localserver/mail/MailBox.h"

#include <gmock/gmock.h>

using namespace localserver;
using testing::ElementsAre;

namespace {

constexpr auto view = "AttackArenaAction.viewArena", refresh = "AttackArenaAction.refreshRank",
               logs = "AttackArenaAction.arenaLog", buyTimes = "AttackArenaAction.buyTimes",
               buyItem = "AttackArenaAction.buyItem", preInfo = "AttackAction.attackPreInfo",
               admire = "AttackArenaAction.topAdmired", crossView = "ArenaAction.view";

// A pk_type of 3 means the arena that `view` shows. Fights in the other one, shown by `crossView`,
// carry 15.
std::string against(const std::string& rank) { return text::of(R"({"pk_type": 3, "rank": )", rank, "}"); }

std::vector<int> ranksOf(const Data& opponents) {
    std::vector<int> ranks;
    for (const auto& [key, opponent] : opponents.entries()) ranks.push_back(int(opponent["rank"].whole()));
    return ranks;
}

}  // namespace

TEST(ServerArena, WhoBeatsABetterOneTakesHisPlace) {
    CampaignServer server("guest");
    const Data before = server.ask(view).info;
    EXPECT_EQ(before["my_info"]["rank"], 121);
    const std::vector<int> offered = ranksOf(before["list_rank"]);
    EXPECT_THAT(offered, testing::AllOf(testing::SizeIs(6), testing::Each(testing::Ge(106))));
    // Neither place can be challenged: 1 is not among the six on offer, where the best possible is
    // 106, and 121 is his own.
    EXPECT_EQ(server.ask(preInfo, against("1")).msg, "msg_code_817");
    EXPECT_EQ(server.ask(preInfo, against("121")).msg, "msg_code_817");

    const int target = offered.front();
    const Data verdict = server.fightBy(against(text::of(target)));
    ASSERT_EQ(verdict["win"], 1);
    const Data after = server.ask(view).info;
    EXPECT_EQ(after["my_info"]["rank"], target);
    // One of the day's five attempts is used up.
    EXPECT_EQ(after["my_info"]["attack_num"], 4);
    EXPECT_EQ(after["my_info"]["scores"], 420);
    EXPECT_EQ(after["my_info"]["scores2"], 120);

    const Data log = server.ask(logs).info["arenaLog"][1];
    // The log shows the ranks after the exchange: the winner holds the target's place and the
    // beaten one has got 121.
    EXPECT_EQ(log["rank_change"], 2);
    EXPECT_EQ(log["offensive"]["rank"], target);
    EXPECT_EQ(log["defensive"]["rank"], 121);
    // The pk_key from the log brings back the stored battle. The same seed as in the record that
    // was fought shows that it is that very battle.
    const std::string replay = text::of(R"({"type": 3, "pk_key": ")", log["pk_key"].text(), "\"}");
    EXPECT_EQ(server.ask("AttackAction.playBack", replay).info["pk_data"]["seed"], server.offered["seed"]);
}

TEST(ServerArena, TheVeteranMayChallengeTheTopAndRestsAfterADefeat) {
    CampaignServer server("veteran");
    EXPECT_EQ(server.ask(view).info["my_info"]["rank"], 20);
    // A win of 2 is a defeat. It leaves the rank at 20 but starts a rest of 120 seconds, during
    // which even an offer is refused.
    ASSERT_EQ(server.fightBy(against("1"))["win"], 2);
    EXPECT_EQ(server.offered["lord"]["2"]["gName"], "RAV");
    const Data after = server.ask(view).info;
    EXPECT_EQ(after["my_info"]["rank"], 20);
    EXPECT_EQ(after["pk_time"], 120);
    EXPECT_EQ(server.ask(preInfo, against("1")).msg, "msg_code_4");
    // One second more than the rest of 120.
    server.now += 121;
    EXPECT_EQ(server.ask(preInfo, against("1")).msg, "success");
    EXPECT_EQ(server.ask(refresh).msg, "success");
    EXPECT_EQ(server.ask(refresh).msg, "refresh_cooldown");
    // `after` was read before the refresh, so its list still holds the old offer.
    EXPECT_NE(ranksOf(server.ask(view).info["list_rank"]), ranksOf(after["list_rank"]));
}

TEST(ServerArena, ANewDayPaysTheRankAndRenewsWhatIsCountedByDays) {
    CampaignServer server("veteran");
    server.ask(view);
    server.ask(crossView);
    // A bought attempt comes on top of the day's five.
    EXPECT_EQ(server.ask(buyTimes).info["attack_num"], 6);
    EXPECT_EQ(server.ask(admire, R"({"rank": 2})").info["rank_admired"], 1);
    // Only one admiration a day is allowed, whichever rank it goes to: this one is refused
    // although it names another rank.
    EXPECT_EQ(server.ask(admire, R"({"rank": 1})").msg, "arena_admiredToday");
    EXPECT_EQ(
        server.ask(buyItem, R"({"page": 2, "itemid": "EQ7_1", "buy_num": 1})").info["equip_list"].size(), 1u);
    EXPECT_EQ(server.ask(buyItem, R"({"page": 1, "itemid": "H14S", "buy_num": 2})").info["itemnum"], 4);

    // This is what the mail of the first arena must hold for rank 20. The reward of the other
    // arena is asked for with getRankReward, is paid straight into the score as 62000 G, and can
    // be taken once.
    const Data rewardOf20 = readJson(R"({"G": 135000, "CALL_REEL1": 15})").data;
    const double gold = server.state()["user_info"]["score"]["G"].number();
    EXPECT_EQ(server.ask("ArenaAction.getRankReward").msg, "success");
    EXPECT_EQ(server.ask("ArenaAction.getRankReward").msg, "word_notAllowed");
    EXPECT_EQ(server.state()["user_info"]["score"]["G"].number(), gold + 62000);

    server.now += 86400;
    // The attempts are back at five, so the one bought yesterday has not been carried over.
    EXPECT_EQ(server.ask(view).info["my_info"]["attack_num"], 5);
    EXPECT_EQ(server.ask(crossView).info["reward_fn"], 1);
    // The purchase on page 2 is still counted after the day has changed, while the H14S bought on
    // page 1 is forgotten and can be bought afresh.
    const Data bought = server.ask("AttackArenaAction.arenaStore").info["item_list"];
    EXPECT_EQ(bought, readJson(R"({"2": {"EQ7_1": {"buy_num": 1}}})").data);
    bool isPaid = false;
    // The mails lie in groups, so every group is searched for one whose reward matches exactly.
    for (const Data& mails : server.state()["more"]["mails"].values())
        for (const Data& mail : mails.values()) isPaid |= mail["reward"] == rewardOf20;
    EXPECT_TRUE(isPaid);
}

TEST(ServerArena, RewardsTheRankThatWasSettledAndOnlyThoseWhoHaveFought) {
    CampaignServer guest("guest"), veteran("veteran");
    guest.ask(crossView);
    guest.now += 86400;
    // The guest has only looked at the arena, so the new day brings him no reward to take.
    EXPECT_NE(guest.ask(crossView).info["reward_fn"], 1);

    veteran.ask(crossView);
    // The offer is set by hand, so that rank 10 can be challenged whatever places the view has
    // offered.
    veteran.state()["more"]["crossArena"].set("offer", Data::list({10}));
    ASSERT_EQ(veteran.fightBy(R"({"pk_type": 15, "rank": 10})")["win"], 1);
    const Data info = veteran.ask(crossView).info;
    EXPECT_EQ(info["my_info"]["rank"], 10);
    // He now stands at 10, but the settled rank is still 20 and decides the reward: 62000 G, the
    // same sum as for rank 20 in the test above.
    EXPECT_EQ(info["reward_rank"], 20);
    const double gold = veteran.state()["user_info"]["score"]["G"].number();
    veteran.ask("ArenaAction.getRankReward");
    EXPECT_EQ(veteran.state()["user_info"]["score"]["G"].number(), gold + 62000);
}

TEST(ServerArena, ABattleThatIsLeftIsLost) {
    CampaignServer server("veteran");
    const Data offered = server.ask(preInfo, against("1")).info;
    // Looking at the arena with the offered battle unreported settles it as a defeat, with the
    // attempt used and the rest begun.
    const Data after = server.ask(view).info;
    EXPECT_EQ(after["my_info"]["attack_num"], 4);
    EXPECT_EQ(after["pk_time"], 120);
    // The report comes from really fighting the record, yet it is refused because the battle has
    // already been settled. The attempt is not taken a second time.
    EXPECT_EQ(server.ask("AttackAction.attack", writeJson(reportOf(offered))).msg, "battle_checkFailed");
    EXPECT_EQ(server.ask(view).info["my_info"]["attack_num"], 4);
}

TEST(ServerArena, SellsOnlyWhatIsLeftForPointsAndRank) {
    CampaignServer server("guest");
    const struct {
        const char *fields, *msg;
    } cases[] = {
        {R"({"page": 1, "itemid": "H14S", "buy_num": 3})", "msg_code_809"},
        {R"({"page": 1, "itemid": "H14S", "buy_num": 4})", "word_notAllowed"},
        {R"({"page": 1, "itemid": "H14S", "buy_num": -1})", "word_notAllowed"},
        {R"({"page": 2, "itemid": "H14S", "buy_num": 1})", "word_notAllowed"},
        {R"({"page": 2, "itemid": "BM2", "buy_num": 1})", "word_notAllowed"},
        {R"({"page": 2, "itemid": "BM1", "buy_num": 1})", "success"},
        {R"({"page": 1, "itemid": "H14S", "buy_num": 2})", "success"},
    };
    // The cases share one server and run in order. A refusal that took points would leave too few
    // for the last purchase, which has to bring the balance to exactly 0.
    for (const auto& [fields, msg] : cases) EXPECT_EQ(server.ask(buyItem, fields).msg, msg) << fields;
    EXPECT_EQ(server.ask(view).info["my_info"]["scores"], 0);
}
