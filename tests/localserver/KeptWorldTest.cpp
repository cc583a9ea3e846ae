/*
 * Checks what becomes of the server's world between one run and the next: how it's saved to a
 * file, read back and joined with newer start data. The fixture packs loading, playing and saving
 * into one `run` with small invented start data, and its tests string such runs together over the
 * same file. The two tests after it use the real assets, one through a whole client and one
 * through a `Clerk` whose clock is moved by hand. They compare the world's state, the text of the
 * file or both.
 */
#include "localserver/KeptWorld.h"

#include "base/Files.h"
#include "base/Json.h"
#include "base/TemporaryFolder.h"
#include "core/player/User.h"
#include "game/TestGame.h"
#include "localserver/Clerk.h"
#include "localserver/login/Accounts.h"
#include "localserver/state/StartData.h"

#include <gmock/gmock.h>

#include <filesystem>

using namespace localserver;

namespace {

Data json(std::string_view text) { return readJson(text).data; }

class KeptWorldTest : public testing::Test {
protected:
    /// A run of the server with this start data, for the account "t" and for what all share.
    void run(
        std::string_view start, const std::function<void(Data state)>& play = [](Data) {}) {
        // The account and the shared world get the same start data, so that `expectState` can
        // demand the same result of both.
        for (const char* name : {"newPlayer", "world"})
            files::write(folder / text::of("localserver/", name, "/all.json"), start);
        // Every run begins with an empty world, so whatever outlasts a run has come through the
        // file.
        world = {.assets = folder.path()};
        KeptWorld kept(file);
        kept.load(world, 1000);
        // Nothing could be loaded, as in a first run or after an unreadable file. The world is
        // then made from the start data, as of second 1000.
        if (!world.shared) {
            world.accounts["t"] = {.token = "t", .state = startOfAccount(world, "", 1000)};
            world.shared = readStart(world, "world", 1000);
        }
        // `play` receives a copy of the `Data`, but a copy refers to the same contents, so its
        // changes reach the world and are saved.
        for (const Data& state : {world.accounts.at("t").state, world.shared}) play(state);
        kept.save(world, 1000);
    }
    void expectState(std::string_view state) {
        // Both sides are written by the same writer, so the spacing of the literals in the tests
        // makes no difference.
        EXPECT_EQ(writeJson(world.accounts.at("t").state), writeJson(json(state)));
        EXPECT_EQ(writeJson(world.shared), writeJson(json(state)));
    }

    const TemporaryFolder folder;
    const std::string file = folder / "world.json";
    World world;
};

}  // namespace

TEST_F(KeptWorldTest, NewStartDataIsAddedOnceAndNothingThatThePlayerGaveUpComesBack) {
    constexpr const char* older =
        R"({"gold": 9, "bag": {"axe": 1}, "city": {"1": {"lv": 1}, "2": {"lv": 1}}, "news": ["a", "b"]})";
    // Compared with `older`, this changes the gold and adds a bow, a third building, `hp` for all
    // buildings, a piece of news and a ship with a time relative to the start.
    constexpr const char* newer = R"({"gold": 99, "bag": {"axe": 1, "bow": 2}, "news": ["a", "b", "c"],
        "city": {"1": {"lv": 1, "hp": 5}, "2": {"lv": 1, "hp": 5}, "3": {"lv": 1, "hp": 5}}, "ship": "now+60"})";
    run(older, [](Data state) {
        state.set("gold", 0.5);
        state["bag"].set("axe", {});
        state["city"].set("2", {});
        // The player builds "3" himself before the start data knows it. His building has to stay
        // as it is, with level 7 and without the `hp` of the new one.
        state["city"].set("3", json(R"({"lv": 7})"));
        state.set("news", Data::list({"b"}));
    });
    run(newer);
    // His own 0.5 gold stays instead of 99, and the axe, building "2" and news "a" don't return.
    // The bow, news "c", the ship and the `hp` of building "1" are new and get added, with
    // "now+60" as 1000 + 60 = 1060.
    expectState(R"({"gold": 0.5, "bag": {"bow": 2}, "city": {"1": {"lv": 1, "hp": 5}, "3": {"lv": 7}},
        "news": ["b", "c"], "ship": 1060})");

    // Gives up what was just added. The run with `older` in between doesn't contain these things
    // at all, and even so `newer` mustn't count them as new afterwards.
    run(newer, [](Data state) {
        for (const char* key : {"city", "ship"}) state.set(key, {});
        state["bag"].set("bow", {});
    });
    run(older);
    run(newer);
    expectState(R"({"gold": 0.5, "bag": {}, "news": ["b", "c"]})");
}

TEST_F(KeptWorldTest, EveryUnreadableFileIsSetAsideUnderANameOfItsOwn) {
    // In order: an empty file, one cut off in the middle, valid JSON of the wrong shape, another
    // format number, an account whose state is no object, and a shared world that is none.
    const std::vector<std::string> contents{"",
                                            R"({"format": 1, "accounts": {"t": {"sta)",
                                            "[1]",
                                            R"({"format": 2, "accounts": {}})",
                                            R"({"format": 1, "accounts": {"t": {"state": 3, "given": {}}}})",
                                            R"({"format": 1, "accounts": {}, "shared": 3})"};
    for (const std::string& content : contents) {
        files::write(file, content);
        // The run must neither fail nor take over anything from the file, but begin anew from the
        // start data.
        run(R"({"gold": 9})");
        expectState(R"({"gold": 9})");
    }
    // The numbers count from 1 in the order of the runs, and each file keeps its full contents. A
    // name used twice would lose an earlier one.
    for (std::size_t i = 0; i < contents.size(); ++i)
        EXPECT_EQ(files::read(text::of(file, ".unreadable-", i + 1)), contents[i]);
}

TEST(KeptWorld, APlayerReturnsToHisCityAlsoAfterAWriteThatFailed) {
    const TemporaryFolder folder;
    const std::string file = folder / "world.json";
    TestGame game({.developerTools = false});
    const auto enter = [&] {
        game.tap("btnTryGame");
        // Waits at most 20 seconds of game time and stops as soon as the city is there.
        for (int tries = 0; tries < 20 && !game.has("cityView"); ++tries) game.pass(1s);
    };
    enter();
    game.server.with([&](World& world) {
        KeptWorld kept(file);
        // Refers to the account's own contents, so the score set below is saved with it. It also
        // keeps them for the comparison after the accounts are cleared.
        Data state = world.accounts.begin()->second.state;
        EXPECT_NE(state["pw"], state["uid"]) << "a guest's password is his uid";
        state["user_info"]["score"].set("D", 77);
        // A folder of the same name stands in the way of the file.
        std::filesystem::create_directory(file);  // the first write fails
        kept.save(world, game.clock.now());
        std::filesystem::remove(file);
        // Nothing has changed since the failed attempt. This one has to write all the same, so a
        // failure mustn't count as saved.
        kept.save(world, game.clock.now());

        // Empties the world, so that what is found afterwards can only come from the file.
        world.accounts.clear();
        world.shared = {};
        KeptWorld(file).load(world, game.clock.now());
        // As text, because the file keeps fewer digits than a sum of fractions has.
        EXPECT_EQ(writeJson(world.accounts.begin()->second.state), writeJson(state));
    });
    game.expectError("The world can't be saved");
    game.restart();
    enter();
    EXPECT_EQ(gUser->getItem("D"), 77);
}

TEST(KeptWorld, AnHourInWhichNobodyPlaysIsNotWritten) {
    const TemporaryFolder folder;
    const std::string file = folder / "world.json";
    ManualClock clock;
    Clerk clerk(clock);
    clerk.tell = [](const auto&...) {};
    clerk.world.assets = "assets";
    clerk.world.tables = localserver::Tables("assets/config");
    setUnknownAccounts(clerk.world, clock.now(), UnknownAccounts::HaveNoLord);
    // Passes an action to the clerk directly, without a network, drops what it would push and
    // returns the `info` of the answer.
    const auto ask = [&](const char* action, const Data& fields) {
        return clerk.act(action, fields, [](const auto&...) {}).info;
    };
    std::string token = ask("login", Data::map({{"uid", "marshal"}}))["access_token"].text();
    const auto enter = [&] { ask("IndexAction.run", Data::map({{"access_token", token}})); };
    enter();

    KeptWorld kept(file);
    kept.saveIfPlayed(clerk.world, clock.now());
    const std::string before = files::read(file).value_or("");
    // 3600 / 20 = 180 rounds of what goes on without a player: the server's own upkeep, the
    // heartbeat and the refreshing of stamina. None of it may lead to a write.
    for (int seconds = 0; seconds < 3600; seconds += 20) {
        clock.pass(20);
        clerk.lookAfter(token, [](const auto&...) {});
        clerk.obey("Req_Heart_Beat", {}, token, [](const auto&...) {});
        ask("LordAction.reflashLordStamina", Data::map({{"access_token", token}}));
        kept.saveIfPlayed(clerk.world, clock.now());
    }
    EXPECT_EQ(files::read(file), before);
    // The same action as in the loop, but with a `guide_id`, which makes it the player's doing and
    // worth a write.
    ask("LordAction.reflashLordStamina", Data::map({{"access_token", token}, {"guide_id", "recordId_7"}}));
    kept.saveIfPlayed(clerk.world, clock.now());
    const std::string guided = files::read(file).value_or("");
    EXPECT_NE(guided, before) << "the tutorial's progress came along";
    // Entering the game counts as playing too, so the file changes once more.
    enter();
    kept.saveIfPlayed(clerk.world, clock.now());
    EXPECT_NE(files::read(file), guided);
}
