/*
 * Saves line-ups and fights with them, to check which ones are refused, what they do to the lord's
 * power and which store each kind of battle uses. The fixture wraps the requests: save() and
 * view() handle the stored formations of a type, and start() asks for a battle and forgets it at
 * once. lineUpOf() turns the teams of a record into one line of text for comparison. Saving preset
 * 1 also changes the heroes' battle_on marks and the lord's power, while the arena and type 6 must
 * leave both alone.
 */
#include "localserver/lord/LordServer.h"

#include <gtest/gtest.h>

using namespace localserver;

namespace {

class ServerFormations : public testing::Test {
protected:
    ServerFormations() {
        // Fixes the ranks on offer, so that the arena tests can ask for any rank from 1 to 6.
        server.state()["more"].set("arena", readJson(R"({"offer": [1, 2, 3, 4, 5, 6]})").data);
    }

    Answer save(int type, int form, const std::string& json) {
        // form_json is sent as text within the request, so writeJson() escapes the line-up a
        // second time.
        return server.ask("AttackAction.setFormation",
                          writeJson(Data::map({{"type", type}, {"form", form}, {"form_json", json}})));
    }
    Data view(int type) {
        return server.ask("AttackAction.viewFormation", writeJson(Data::map({{"type", type}})))
            .info["formation"];
    }
    /// The battle is forgotten then: an arena would count it as lost.
    Answer start(Data fields) {
        const Answer offer = server.ask("AttackAction.attackPreInfo", writeJson(fields));
        if (offer.msg == "success") server.state()["more"]["battles"].set("open", Data::map());
        return offer;
    }
    /// Each team as "hero@place/row soldier*count".
    static std::string lineUpOf(const Data& teams) {
        // Two teams give, for example, "H9@3/1 S5*8;H3@7/2 S5*0;".
        std::string all;
        for (const Data& team : teams.values())
            all += team["heroid"].text() + "@" + team["team_pos"].text() + "/" + team["hero_pos"].text() +
                   " " + team["soldier"]["id"].text() + "*" + team["soldier"]["num"].text() + ";";
        return all;
    }
    std::string fighters(Data fields) { return lineUpOf(start(fields).info["campList"][1]); }

    LordServer server{"marshal"};
};

constexpr int challenge = 12, arena = 3;
// The outer keys are places, and hero_pos is the row. Both heroes want the same soldier S5, which
// shows how a limited number is shared out.
constexpr auto twoLancers = R"({"7": {"heroidu": "H3", "soldier_id": "S5", "hero_pos": 2},
                                "3": {"heroidu": "H9", "soldier_id": "S5", "hero_pos": 1}})";

}  // namespace

TEST_F(ServerFormations, WhatThePlayerCannotHaveIsNeitherSavedNorFoughtWith) {
    // A deep copy is needed, because the Data from state() would follow each change and compare
    // equal to itself.
    const Data before = server.state().clone();
    // Each text is tried both ways, saved and sent along with a battle. "01" is a second spelling
    // of place 1 and would put two heroes there if only the keys' texts were compared.
    for (const char* bad :
         {"no JSON", "{}", R"({"1": {"heroidu": "H20"}})", R"({"10": {"heroidu": "H1"}})",
          R"({"1": {"heroidu": "H1"}, "2": {"heroidu": "H1"}})",
          R"({"1": {"heroidu": "H1"}, "01": {"heroidu": "H2"}})",
          R"({"1": {"heroidu": "H1", "hero_pos": 3}})", R"({"1": {"heroidu": "H1", "soldier_id": "X"}})",
          R"({"1": {"heroidu": "H1", "soldier_id": "T1"}})",
          R"({"1": {"heroidu": "H1"}, "2": {"heroidu": "H2"}, "3": {"heroidu": "H3"}, "4": {"heroidu": "H4"},
              "5": {"heroidu": "H5"}, "6": {"heroidu": "H6"}})"}) {
        EXPECT_EQ(save(0, 1, bad).msg, "word_notAllowed") << bad;
        EXPECT_EQ(start(Data::map({{"pk_type", challenge}, {"form_json", bad}})).msg, "word_notAllowed")
            << bad;
    }
    // The line-up itself is good, so a refusal can only come from the type or the number of the
    // formation.
    for (const auto& [type, form] : {std::pair{0, 6}, {0, 100}, {1, 1}, {2, 200}, {9, 1}})
        EXPECT_EQ(save(type, form, twoLancers).msg, "word_notAllowed") << type << " " << form;
    EXPECT_EQ(start(Data::map({{"pk_type", challenge}, {"form", 100}})).msg, "word_notAllowed");
    EXPECT_TRUE(server.state() == before);
}

TEST_F(ServerFormations, ASavedPresetFightsWithTheSoldiersThatStandBy) {
    const std::int64_t power = server.state()["lord"]["sword"].whole();
    // Preset 3 leaves the power as it is; only preset 1 counts towards it.
    EXPECT_EQ(save(0, 3, twoLancers).info["lord_sword"], power);
    const Data answer = save(0, 1, twoLancers).info;
    // The two who come in bring 1400 and the four who leave take 4320, so the power falls by 2920.
    EXPECT_EQ(answer["lord_sword"], power + (200 + 1200) - (1080 + 600 + 1320 + 1320));
    EXPECT_EQ(answer["formation"].size(), 1u);
    EXPECT_TRUE(answer["formation"]["1"] == view(0)["1"]);
    EXPECT_EQ(server.state()["heroView"]["had"]["H1"]["battle_on"], 0);
    EXPECT_EQ(server.state()["heroView"]["had"]["H3"]["battle_on"], 1);

    // Only 8 soldiers of S5 stand by. H9 comes first and takes them all, and H3 still fights, with
    // 0.
    EXPECT_EQ(fighters(Data::map({{"pk_type", challenge}, {"form", 1}})), "H9@3/1 S5*8;H3@7/2 S5*0;");
    EXPECT_EQ(fighters(Data::map({{"pk_type", challenge}, {"form", 2}})), "H7@2/0 S3*12;H6@5/0 S7*12;");
}

// H9 grows once outside the preset and once inside it, and then the same line-up is saved. Were
// his growth counted twice or forgotten on one of the ways, the two powers would differ.
TEST_F(ServerFormations, AHeroCountsOnceForThePowerWhereverHeHasGrown) {
    constexpr auto one = R"({"2": {"heroidu": "H1"}})",
                   two = R"({"2": {"heroidu": "H1"}, "3": {"heroidu": "H9"}})";
    std::vector<Data> powers;
    for (const char* meanwhile : {one, two}) {
        // A fresh server for each way, hiding the fixture's own, so that the first run does not
        // affect the second.
        LordServer server{"marshal"};
        const auto save = [&](const char* json) {
            const Data fields = Data::map({{"type", 0}, {"form", 1}, {"form_json", json}});
            return server.ask("AttackAction.setFormation", writeJson(fields)).info["lord_sword"];
        };
        save(meanwhile);
        server.state()["bagView"]["item_list"].set("EXPH2", 5);
        server.ask("HeroAction.lvUp", R"({"hero_idu": "H9", "item_id": "EXPH2", "item_num": 5})");
        // Proves that he has grown at all; without growth the equal powers would say nothing.
        EXPECT_GT(server.state()["heroView"]["had"]["H9"]["sword"].whole(), 1200);
        powers.push_back(save(two));
    }
    EXPECT_EQ(powers[0], powers[1]);
}

TEST_F(ServerFormations, TheArenaKeepsWhatComesWithABattleApartFromThePresets) {
    const Data presets = view(0), own = server.state()["heroView"]["had"].clone();
    EXPECT_EQ(view(1).size(), 0u);
    // A line-up sent with an arena battle is stored under type 1 as number 200, without a separate
    // save.
    start(Data::map({{"pk_type", arena}, {"rank", 1}, {"form_json", twoLancers}}));
    EXPECT_EQ(view(1)["200"]["order"]["H3"], 7);
    // No line-up is sent this time, so the stored one fights. Both teams have 12 soldiers of S5
    // although only 8 stand by, so the arena does not draw on the player's own.
    EXPECT_EQ(fighters(Data::map({{"pk_type", arena}, {"rank", 1}})), "H9@3/1 S5*12;H3@7/2 S5*12;");
    EXPECT_TRUE(view(0) == presets && server.state()["heroView"]["had"] == own);
}

TEST_F(ServerFormations, TheWorldBossHasPresetsOfHisOwnWithTheUsualNumbers) {
    const Data presets = view(0), own = server.state()["heroView"]["had"].clone();
    // Type 6 takes number 2 just as type 0 does, and it refuses 6 in the same way.
    EXPECT_EQ(save(6, 2, twoLancers).info["formation"]["2"]["order"]["H3"], 7);
    EXPECT_EQ(view(6).size(), 1u);
    EXPECT_EQ(save(6, 6, twoLancers).msg, "word_notAllowed");
    EXPECT_TRUE(view(0) == presets && server.state()["heroView"]["had"] == own);
}

TEST_F(ServerFormations, TheEnemyThatIsShownIsTheOneThatFights) {
    for (int rank = 1; rank <= 6; ++rank) {
        const Data shown =
            server.ask("AttackAction.enemyFormation", writeJson(Data::map({{"type", arena}, {"rank", rank}})))
                .info;
        const Data record = start(Data::map({{"pk_type", arena}, {"rank", rank}})).info;
        // Without this check, two missing values would compare equal and the next line would pass
        // for nothing.
        ASSERT_TRUE(shown["hsword"]);
        EXPECT_EQ(shown["hsword"], record["lord"][2]["sword"]);
        // Equal counts are needed because the loop goes through the record's teams only and would
        // miss an enemy who is shown but does not fight.
        EXPECT_EQ(shown["hformation"]["order"].size(), record["campList"][2].size());
        for (const Data& team : record["campList"][2].values()) {
            // The shown order is keyed by place, so each team is looked up by its team_pos.
            const Data hero = shown["hformation"]["order"][team["team_pos"].text()]["hero"];
            EXPECT_EQ(hero["id"], team["heroid"]);
            EXPECT_EQ(hero["hero_pos"], team["hero_pos"]);
            EXPECT_EQ(hero["soldier"]["soldier_id"], team["soldier"]["id"]);
        }
    }
}
