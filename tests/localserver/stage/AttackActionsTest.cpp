/*
 * Fetches a battle from the server, plays it to its end with BattleBase and sends the statistics
 * back, to see that the server pays for a true report and refuses a false one. begin() asks for
 * the record and builds the battle, statisticsOf() plays it, and report() hands in the result. The
 * order is fixed: a report needs a battle that was opened by attackPreInfo and not yet reported.
 */
#include "battle/BattleBase.h"
#include "battle/RecordReader.h"
#include "localserver/lord/LordServer.h"

#include <gtest/gtest.h>

using namespace localserver;
using battle::BattleBase;

namespace {

/// A type without an entry, and a preset that was never saved, in whose place all three heroes fight.
constexpr auto plainBattle = R"({"pk_type": 13, "form": 5})";

constexpr auto preInfo = "AttackAction.attackPreInfo";

/// Plays the client's part.
class ServerBattles : public testing::Test {
protected:
    std::unique_ptr<BattleBase> begin(const Data& record) {
        // The same tables serve for reading the record and for playing it.
        const auto tables = files.forBattle();
        return std::make_unique<BattleBase>(tables, battle::readBattleRecord(record, *tables).record);
    }
    // Asking is not a mere read: it opens the battle on the server that report() then closes.
    std::unique_ptr<BattleBase> begin(const std::string& fields) {
        return begin(server.ask(preInfo, fields).info);
    }
    static Data statisticsOf(BattleBase& battle) {
        battle.runToEnd();
        return battle.statistics().getData();
    }
    Answer report(const Data& statistics) {
        // The statistics travel as JSON text inside a JSON field, hence writeJson twice.
        return server.ask("AttackAction.attack",
                          writeJson(Data::map({{"attack_json", writeJson(statistics)}})));
    }
    // A clone, so that a later payment does not change an earlier snapshot.
    Data goods() { return Data::list({server.state()["bagView"], server.state()["user_info"]}).clone(); }

    LordServer server{"guest"};
    localserver::Tables files{"assets/config"};
};

}  // namespace

TEST_F(ServerBattles, AFalseReportPaysNothingAndATrueOnePaysOnce) {
    EXPECT_EQ(report(Data::map()).msg, "battle_checkFailed") << "no battle is open";
    // The explicit std::string picks the overload that asks the server; a plain literal could be
    // turned into a Data as well.
    const auto battle = begin(std::string(plainBattle));
    while (battle->team(1).anger < 600) battle->mainLoop();
    // The team has its 600 anger but cannot cast yet, so a cast reported for this very frame must
    // be false.
    ASSERT_FALSE(battle->team(1).readyToCast);
    const Data early = Data::map({{"teamId", battle->team(1).teamId}, {"frameIndex", battle->frameIndex()}});
    // The battle is played to its end without touching the server, so the goods are those before
    // any payment.
    const Data honest = statisticsOf(*battle), before = goods();

    // Each takes its Data by value and still changes the caller's, as copies share their contents.
    // The lies are a wrong winner, another seed, a cast that comes too early, a team that does not
    // exist and a frame that is no number.
    const std::function<void(Data)> lies[] = {
        [](Data report) { report.set("winner", 2); },
        [](Data report) { report["replay"].set("seed", report["replay"]["seed"].whole() + 1); },
        [&](Data report) { report["replay"].set("1", early); },
        [](Data report) {
            report["replay"].set("1", Data::map({{"teamId", "H9"}, {"frameIndex", 5}}));
        },
        [](Data report) {
            report["replay"].set("1", Data::map({{"teamId", "H1"}, {"frameIndex", "soon"}}));
        },
    };
    for (const auto& lie : lies) {
        // A new copy for each lie, so that lies do not add up and the honest report stays whole.
        const Data told = honest.clone();
        lie(told);
        EXPECT_EQ(report(told).msg, "battle_checkFailed") << writeJson(told["replay"]);
    }
    // A report without statistics is refused too.
    EXPECT_EQ(server.ask("AttackAction.attack", R"({"pk_type": 13})").msg, "battle_checkFailed");
    EXPECT_TRUE(goods() == before);

    // Accepted after six refusals: a false report must not close the battle.
    const Data verdict = report(honest).info, paid = goods();
    EXPECT_EQ(verdict["star"], 3);
    EXPECT_EQ(verdict["output"]["1"], honest["1"]["output"]);
    EXPECT_EQ(verdict["soldier_dead_array"]["2"]["2"]["dead"], 9);
    EXPECT_EQ(verdict["hero_list"].size(), 3u);
    EXPECT_EQ(verdict["names"]["2"], "Gruff");
    EXPECT_FALSE(verdict.has("syncItem") || paid == before);
    // The true report has closed the battle, so sending it again is refused and pays nothing more.
    EXPECT_EQ(report(honest).msg, "battle_checkFailed");
    EXPECT_TRUE(goods() == paid);
    const Data record = server.ask("LordAction.lordView").info["stat"][1];
    EXPECT_EQ(record[1], 14 + 1);
    // Nine is the loss of just one enemy squad, so the total must have grown by more than that.
    EXPECT_GT(record[3].whole(), 420 + 9) << "enemies";
}

TEST_F(ServerBattles, TheFormationThatIsSentFightsWithItsSoldiersLevel) {
    const auto ask = [&](const char* formation) {
        return server.ask(preInfo, writeJson(Data::map({{"form_json", formation}})));
    };
    // A level other than the first, so that the row S2_2 shows the level was looked up and not
    // assumed.
    server.state()["soldier_list"]["S2"].set("lv", 2);
    // The key 8 is the place of the team and comes back as team_pos, while hero_pos is the hero's
    // place within it.
    const Data camp =
        ask(R"({"8": {"heroidu": "H3", "soldier_id": "S2", "hero_pos": 2}})").info["campList"][1];
    ASSERT_EQ(camp.size(), 1u);
    EXPECT_EQ(camp[1]["team_pos"], 8);
    EXPECT_EQ(camp[1]["hero_pos"], 2);
    EXPECT_EQ(camp[1]["soldier"]["property"]["hp"], files.row("soldier", "S2_2")["property"]["hp"]);
}

TEST_F(ServerBattles, EachSquadBeginsWithFullHealthWhateverHasRaisedIt) {
    // Strong heroes have skills that raise health. The loop variable is a copy but shares its
    // contents with the state, so set() reaches the server.
    for (Data hero : server.state()["heroView"]["had"].values())
        for (const auto& [field, value] : {std::pair("lv", 20), {"military_lv", 8}, {"star", 5}})
            hero.set(field, value);
    const auto battle = begin(std::string(R"({"pk_type": 12, "index": 1})"));
    for (int frame = 0; frame < 10; ++frame) battle->mainLoop();  // until the passive skills have come
    double raised = 0;
    for (const battle::TeamInfo& team : battle->teams()) {
        std::vector<battle::FigureNo> figures = team.soldiers;
        figures.push_back(team.hero);
        for (const battle::FigureNo no : figures) {
            const battle::FigureInfo figure = battle->figure(no);
            EXPECT_NEAR(figure.hp, figure.maxHp, 0.01) << team.heroId << ' ' << figure.id;
        }
        // How far the maximum has risen above the health in the record. Were the sum 0, the checks
        // above would have proved nothing about raised health.
        raised += team.maxHp - team.record->property.find(&battle::Attributes::hp).value();
    }
    EXPECT_GT(raised, 0);
}

TEST_F(ServerBattles, TheNewPlayerBeatsGruffAndLosesToAldousWhoPaysNothing) {
    // The loop variable only counts; the seed of each battle comes with the record.
    for (int seed = 0; seed < 5; ++seed) {
        EXPECT_EQ(statisticsOf(*begin(std::string(plainBattle)))["winner"], 1);
        const Data before = goods();
        // The battle against Gruff was never reported. The one opened last is the one that this
        // report is checked against.
        const Data verdict = report(statisticsOf(*begin(std::string(R"({"pk_type": 12, "index": 1})")))).info;
        EXPECT_EQ(verdict["names"]["2"], "Aldous");
        EXPECT_EQ(verdict["win"], 2);
        EXPECT_TRUE(goods() == before);
    }
}

TEST_F(ServerBattles, TwoLikeCampsOfThreeTeamsFightFor40To90Seconds) {
    Data record = server.ask(preInfo, plainBattle).info;
    // The enemy's camp is replaced with the player's own, so neither side is stronger.
    record["campList"].set(2, record["campList"][1]);
    const auto battle = begin(record);
    battle->runToEnd();
    // 65 plus or minus 25 gives the 40 to 90 seconds; frames times frameTime are seconds of
    // battle, not of the test.
    EXPECT_NEAR(battle->frameIndex() * battle::frameTime, 65, 25);
}

TEST_F(ServerBattles, TheLastTwentyAreKept) {
    Data verdict;
    std::int64_t seed = 0;
    // One battle more than is kept, so exactly the first must be gone: pk1 is missing and pk2 is
    // still there.
    for (int count = 0; count < 21; ++count) {
        const auto battle = begin(std::string(plainBattle));
        seed = battle->record().seed;
        verdict = report(statisticsOf(*battle)).info;
    }
    const auto kept = [&](const Data& key) {
        return server.ask("AttackAction.playBack", writeJson(Data::map({{"pk_key", key}}))).info["pk_data"];
    };
    EXPECT_EQ(kept(verdict["pk_key"])["seed"].whole(), seed);
    EXPECT_TRUE(kept("pk2"));
    EXPECT_FALSE(kept("pk1"));
}
