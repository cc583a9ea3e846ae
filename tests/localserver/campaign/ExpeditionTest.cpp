/*
 * Plays the expedition (pk_type 14) and two daily shops through a CampaignServer that starts as
 * the account "veteran". A battle takes two steps: attackPreInfo offers a record, and finish()
 * fights it and returns the verdict. The tests either ask as a client does, through view(), or
 * reach into the kept state through round() to arrange a case. Time stands still until server.now
 * is moved, and a jump of one day begins a new round and a new stock of goods.
 */
#include "localserver/campaign/CampaignServer.h"

using namespace localserver;

namespace {

constexpr auto preInfo = "AttackAction.attackPreInfo", stage = R"({"pk_type": 14, "form": 400})",
               openBox = "AttackExpeditionAction.themeOpenBox";
constexpr double day = 86400;

class ServerExpedition : public testing::Test {
protected:
    Data view() { return server.ask("AttackExpeditionAction.themeView").info; }
    // The returned Data shares the server's state, so a set() on it changes the round that the
    // next request sees.
    Data round() { return server.state()["more"]["expedition"]; }

    CampaignServer server{"veteran"};
};

}  // namespace

TEST_F(ServerExpedition, TheVeteranClearsFiveStagesOfANewRoundButNotAll) {
    EXPECT_EQ(view()["pass"], 4);
    server.now += day;
    EXPECT_EQ(view()["soldier_num"], 600);
    std::int64_t pool = 600;
    // The next stage is asked for only after the box of the last one has been opened, because a
    // waiting box refuses the offer. The loop ends with a refused offer or with the first lost
    // battle.
    for (Answer offer = server.ask(preInfo, stage); offer.msg == "success";
         offer = server.ask(preInfo, stage)) {
        const Data verdict = server.finish(offer.info);
        // Subtracted before the check for defeat, since the soldiers lost in a lost battle leave
        // the pool too; otherwise the last comparison with soldier_num would fail.
        for (const Data& losses : verdict["soldier_dead_array"]["1"].values()) pool -= losses["dead"].whole();
        if (verdict["win"] != 1) break;
        EXPECT_EQ(server.ask(preInfo, stage).msg, "Expedition_boxWaits");
        EXPECT_TRUE(server.ask(openBox).info.has("syncItem"));
        EXPECT_EQ(server.ask(openBox).msg, "word_notAllowed");
    }
    EXPECT_GE(view()["pass"].whole(), 5);
    EXPECT_LT(view()["pass"].whole(), 15);
    EXPECT_LT(pool, 600);
    EXPECT_EQ(view()["soldier_num"], pool);
}

TEST_F(ServerExpedition, TheLowerPlacesGetThePoolAndAFallenHeroDoesNotFight) {
    // Teams are filled in order, up to 12 each: 30 gives 12, 12 and then the 6 that remain. The
    // fourth team gets 0 but stays in the list.
    round().set("soldier_num", 30);
    std::string squads;
    for (const Data& team : server.ask(preInfo, stage).info["campList"][1].values())
        squads += text::of(team["soldier"]["num"].whole(), ' ');
    EXPECT_EQ(squads, "12 12 6 0 ");

    // One fallen hero in the line-up refuses the whole offer; he is not just left out.
    round()["heroes"]["H2"].set("rate_hp", 0);
    EXPECT_EQ(server.ask(preInfo, stage).msg, "Expedition_tips13");
}

TEST_F(ServerExpedition, AWoundedHeroReturnsWithTheShareThatHeHadLeft) {
    for (Data hero : server.state()["heroView"]["had"].values()) hero.set("military_lv", 8);
    // Only H2 has an entry here. The heroes without one are expected to start with full health.
    round().set("heroes", Data::map({{"H2", Data::map({{"rate_hp", 0.5}, {"anger", 0}})}}));
    localserver::Tables files{"assets/config"};
    const auto tables = files.forBattle();
    battle::BattleBase battle(tables,
                              battle::readBattleRecord(server.ask(preInfo, stage).info, *tables).record);
    for (int frame = 0; frame < 10; ++frame) battle.mainLoop();  // until the passive skills have come
    // Health is compared as a share of maxHp, which makes the check independent of each hero's own
    // total.
    for (const battle::TeamInfo& team : battle.teams())
        if (!team.enemy)
            EXPECT_NEAR(team.hp / team.maxHp, team.heroId == "H2" ? 0.5 : 1, 0.01) << team.heroId;
}

TEST_F(ServerExpedition, ABattleThatOutlastsItsRoundCountsForNothing) {
    const Data record = server.ask(preInfo, stage).info;
    // The record belongs to the round that ends here. Its verdict still says that the battle was
    // won, but the new round gains no stage and loses no soldiers.
    server.now += day;
    EXPECT_EQ(server.finish(record)["win"], 1);
    EXPECT_EQ(view()["pass"], 0);
    EXPECT_EQ(view()["soldier_num"], 600);
}

TEST_F(ServerExpedition, AStoreSellsEachGoodOnceAndDrawsNewOnesEveryDay) {
    for (const auto& [area, coin] : {std::pair{"DnfAction.", "DSC"}, {"AttackExpeditionAction.", "EPG"}}) {
        // The capture area = area is needed because area is a structured binding, which a C++17
        // lambda cannot capture by name.
        const auto ask = [&, area = area](const char* action, const std::string& fields = "{}") {
            return server.ask(text::of(area, action), fields);
        };
        const Data goods = ask("viewShop").info["store_id_list"];
        EXPECT_EQ(goods.size(), 10u) << area;
        const std::string first = text::of(R"({"id": ")", goods[1]["id"].text(), "\"}");
        // One coin is too little for a purchase or a reset. The refused purchase must not mark the
        // good as sold, since the same id is bought below.
        server.bag().set(coin, 1);
        EXPECT_EQ(ask("buyItem", first).msg, "msg_code_2");
        EXPECT_EQ(ask("resetShop").msg, "msg_code_2");
        server.bag().set(coin, 5000);
        EXPECT_EQ(ask("buyItem", R"({"id": "999"})").msg, "word_notAllowed");
        EXPECT_EQ(ask("buyItem", first).info["syncItem"].size(), 1u) << "the client adds the good";
        EXPECT_EQ(ask("buyItem", first).msg, "word_notAllowed");

        // Read after the purchase, so that the difference of 1050 is the price of the ten resets
        // alone. The eleventh is refused and takes nothing.
        const std::int64_t coins = server.bag()[coin].whole();
        for (int resets = 0; resets < 10; ++resets) EXPECT_EQ(ask("resetShop").msg, "success");
        EXPECT_EQ(ask("resetShop").msg, "word_notAllowed");
        EXPECT_EQ(server.bag()[coin].whole(), coins - 1050);

        server.now += day;
        // The level is raised before the first view of the new day, because the goods are drawn
        // for the level found then. It goes back to 20 at the end for the second shop's turn.
        server.state()["lord"].set("lv", 120);
        const Data next = ask("viewShop").info;
        EXPECT_EQ(next["r_num"], 0);
        EXPECT_EQ(next["store_id_list"].size(), 10u);
        EXPECT_GT(next["store_id_list"][1]["id"].whole(), 11) << "of a higher band";
        server.state()["lord"].set("lv", 20);
    }
}
