// What screens promise the player has its effect, whoever gives it.

#include "base/Json.h"
#include "localserver/formation/Formations.h"
#include "localserver/guild/Guilds.h"
#include "localserver/lord/Lord.h"
#include "localserver/stage/Camps.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"
#include "localserver/task/Tasks.h"
#include "localserver/world/Cells.h"
#include "localserver/world/MarchLimits.h"
#include "localserver/world/Wonders.h"

#include <gtest/gtest.h>

using namespace localserver;

namespace {

/// A grown city whose lord owns, wears and has studied nothing that gives buffs.
struct Player {
    // Clears whatever the start state gives in buffs, gear and titles, so that a later difference
    // between two players comes from the one thing a test has added. The million of each resource
    // pays for the studies and the training.
    Player() {
        account.state = startOfAccount(world, "guest", caller.now);
        state().set("uid", "guest");
        more(caller, "late").set("update_buff", Data::map());
        for (const char* field : {"equip_on", "lord_buff"}) state()["lord"].set(field, Data::map());
        state()["lord"].set("titleId", 0);
        // No building is left with work going on.
        for (Data& building : state()["maincity"]["building_list"].values()) building.set("end_time", {});
        for (const char* code : {"R", "W", "S", "I", "G", "D"})
            state()["user_info"]["score"].set(code, 1'000'000);
    }
    Data state() { return account.state; }
    // A refusal fails the test with the name of the action, but the answer is still returned and
    // the figure is worked out from it.
    Data ask(const char* action, const Data& fields) {
        const Answer answer = findAction(action)->handler(caller, fields);
        EXPECT_EQ(answer.msg, "success") << action;
        return answer.info;
    }

    // --- Who gives
    void vip() {
        // The level alone is not enough for a running VIP: its end is set ahead of the clock as
        // well.
        state()["user_info"].set("vip_lv", 16);
        state()["vipView"].set("vip_end", caller.now + 1e6);
    }
    // The clock of this player stands still, so an end 60 seconds ahead is never reached. The
    // altar and the prisoner rely on the same.
    void chronicle() { more(caller, "boosts").set("LEXPS1", Data::map({{"endTime", caller.now + 60}})); }
    void title(int id) { state()["lord"].set("titleId", id); }
    void wear(const char* equip) {
        state()["lord"]["equip_on"].set("4", Data::map({{"id", equip}}));
        Lord(caller).answer();
    }
    void altar() {
        build("B16", 10);
        more(caller, "altar").set("endTime", caller.now + 60);
    }
    void prisoner() {
        build("B25", 5);
        more(caller, "prison").set("u1", Data::map({{"lv", 45}, {"state", 2}, {"eTime", caller.now + 60}}));
    }
    void guild() {
        const Data own = Guilds(caller).all()["1"];
        mapAt(own, "members").set("guest", Data::map({{"status", 1}}));
        mapAt(own, "techs").set("UT3", Data::map({{"id", "UT3"}, {"lv", 3}}));
    }
    // Joins the guild first, because the cell is given to the gid of the player's own guild. The
    // tech that comes with it speeds up studies, so it does not disturb the attack that is
    // measured here. setCell then stores the changed cell.
    void wonder() {
        guild();
        Data cell = wonderCell(caller, "100");
        cell.set("gid", Guilds(caller).own()["gid"]);
        setCell(caller, cell);
    }
    // Uses the same slot "99" each time, so a second call replaces the building of the first.
    void build(const char* id, int lv) {
        state()["maincity"]["building_list"].set("99", Data::map({{"build_id", id}, {"build_lv", lv}}));
    }

    // --- What changes by it
    double march() {
        return marchSeconds(caller, {100, 100}, {900, 100}, MarchKind::Attack, Data::map({{"S1", 1}}));
    }
    // The answer holds the moment of the end, so the clock is subtracted to get the duration.
    // train does the same.
    double study() {
        const double end =
            ask("Study_Technology", Data::map({{"tech_id", "TCM1"}, {"tech_lv", 3}}))["end_time"].number();
        return end - caller.now;
    }
    double train() {
        const Data order = Data::map({{"build_idu", 41}, {"soldier_id", "S1"}, {"num_soldier", 200}});
        return ask("TRAIN_SOLDIER", order)["end_time"].number() - caller.now;
    }
    // Makes the task the current one, accepts it and hands it in, in this order, and returns the
    // experience that it pays.
    double task() {
        Tasks tasks(caller);
        tasks.setMainTask("MQ_203");
        tasks.accept("MQ_203");
        return tasks.handIn("MQ_203").info["exp"].number();
    }
    // The bonus is a share, so 1 is added to make it a factor: 0.15 becomes 1.15, and a player
    // without any bonus has 1.
    double attack() {
        const Data team = ownCamp(caller, Formations(caller).strongest(), Soldiers::Full).teams[1];
        return 1 + team["soldier_buff"]["atk_p"].number();
    }
    double wood() { return ask("MainCity_Info", {})["speed_W"].number(); }

    World world{.assets = "assets", .tables = localserver::Tables("assets/config")};
    Account account;
    // Declared last, since it refers to world and points to account, and members are made in the
    // order of their declaration. A copied Player would still work on the account of the first
    // one.
    Caller caller{world, 1'500'000'000, &account, [](const std::string&, const Data&) {}};
};

}  // namespace

TEST(Effects, WhatScreensPromiseHolds) {
    using Figure = double (Player::*)();
    // Each row names a giver and the figures it changes. Effects on speed appear as reciprocals,
    // because the figures are durations: a tenth more speed divides the march by 1.1, and the
    // burdening title, with a tenth less, divides it by 0.9 and so makes it longer.
    const struct {
        const char* source;
        // std::function takes the methods without arguments as they are, called on the player
        // passed in. The lambdas are for givers that need an argument.
        std::function<void(Player&)> give;
        std::vector<std::pair<Figure, double>> factors;
    } cases[] = {
        {"VIP",
         &Player::vip,
         {{&Player::march, 1 / 1.1}, {&Player::attack, 1.15}, {&Player::wood, 1.25}, {&Player::task, 1.8}}},
        {"an experience boost", &Player::chronicle, {{&Player::task, 1.2}}},
        {"the guild", &Player::guild, {{&Player::study, 0.94}}},
        {"the altar", &Player::altar, {{&Player::march, 1 / 1.07}, {&Player::attack, 1.04}}},
        {"a prisoner", &Player::prisoner, {{&Player::attack, 1.1}}},
        {"a wonder", &Player::wonder, {{&Player::attack, 1.1}}},
        {"gear", [](Player& player) { player.wear("EQ6_4"); }, {{&Player::train, 1 / 1.06}}},
        {"a title", [](Player& player) { player.title(1); }, {{&Player::attack, 1.1}}},
        {"a burdening title", [](Player& player) { player.title(9); }, {{&Player::march, 1 / 0.9}}},
    };
    for (const auto& [source, give, factors] : cases)
        for (std::size_t i = 0; i < factors.size(); ++i) {
            // Two new players for each figure, as measuring changes them: a study is begun,
            // soldiers are trained, a task is handed in.
            Player before, after;
            give(after);
            const auto& [figure, factor] = factors[i];
            const double usual = (before.*figure)();
            // The tolerance is one per cent of the usual figure, which leaves room for rounding to
            // whole seconds or points.
            EXPECT_NEAR((after.*figure)(), usual * factor, usual * 0.01) << source << ", figure " << i;
        }
}

TEST(Effects, TheSkillsOfHeroAndSquadFightAsTheHerosScreenShowsThem) {
    constexpr auto skills = R"({"SK501_H1":9,"SK503_H1":3})";
    Player player;
    // `hero` shares its content with the state, so the values set below are those that ownCamp
    // reads.
    Data hero = player.state()["heroView"]["had"]["H1"];
    for (const auto& [field, value] : {std::pair("lv", 15), {"military_lv", 2}, {"quality", 2}, {"star", 3}})
        hero.set(field, value);
    const Data team = ownCamp(player.caller, {{"H1", "S4", 5}}, Soldiers::Full).teams[1];
    EXPECT_EQ(writeJson(team["skills"]), skills);
    // All of these are shares added to the soldiers' values. The two of -0.33 are reductions, so
    // the sign matters.
    const std::pair<const char*, double> bonuses[] = {
        {"hp", 0.08},    {"def_m", 0.1}, {"atk_p", 0.08}, {"atk_m", 0.08},  // of his quality
        {"def_p", 0.06}, {"ph", -0.33},  {"mh", -0.33}};                    // of the one before
    for (const auto& [bonus, share] : bonuses)
        EXPECT_NEAR(team["soldier_buff"][bonus].number(), share, 1e-9) << bonus;

    // A lord's camp that comes from fixedCamp must arrive at the same skills and shares as the
    // player's own hero does, so both ways have to keep to the same rules.
    const Data lords = fixedCamp(player.caller, "u1").teams[5];
    EXPECT_EQ(writeJson(lords["skills"]), skills);
    EXPECT_EQ(lords["soldier_buff"]["atk_m"], 0.08);
    EXPECT_FALSE(fixedCamp(player.caller, "boss").teams[1].has("skills")) << "he uses all as they are";
}
