/*
 * Whole logins are played through the clerk here: an account is entered, chooses a lord, binds
 * another service, is saved and loaded again, and works on its first tasks. The fixture remembers
 * the access token of the last login and sends it with each request, so the token decides whose
 * account a test acts on. Some tests write into the account's state directly to build a situation
 * that would take many requests to reach, or one that an older build left behind.
 */
#include "localserver/login/Accounts.h"

#include "base/Clock.h"
#include "base/Json.h"
#include "base/TemporaryFolder.h"
#include "base/Text.h"
#include "localserver/Clerk.h"
#include "localserver/KeptWorld.h"
#include "localserver/state/StartData.h"
#include "localserver/task/Tasks.h"

#include <gtest/gtest.h>

#include <set>

using namespace localserver;

namespace {

// A login through enter() has to come before state() and beginAt's direct access, which look the
// account up by token. Tests change between accounts by storing a token and assigning it back. The
// clock is declared before the clerk, which is constructed from it.
struct ServerAccounts : testing::Test {
    ServerAccounts() {
        clerk.world = {.assets = "assets", .tables = localserver::Tables("assets/config")};
        // Comes after the assignment above, which replaces the whole world. With this setting an
        // unknown uid logs in without a lord and must choose one first.
        setUnknownAccounts(clerk.world, clock.now(), UnknownAccounts::HaveNoLord);
    }
    Answer ask(const std::string& action, const std::string& json = "{}") {
        Data fields = readJson(json).data;
        // Set after parsing, so the token of the current login goes along whatever the JSON holds;
        // before the first login it is empty.
        fields.set("access_token", token);
        return clerk.act(action, fields, [](auto&&...) {});
    }
    // A refusal is recorded as a failure but doesn't end the test, which goes on with the info of
    // the refused answer.
    Data must(const std::string& action, const std::string& json = "{}") {
        const Answer answer = ask(action, json);
        EXPECT_EQ(answer.msg, "success") << action << json;
        return answer.info;
    }
    /// True for an account with a lord.
    bool enter(const std::string& uid, int world = 2) {
        // The uid serves as password too and is put into the JSON unescaped, so it must not
        // contain quotes.
        const Data info =
            must("IndexAction.index", text::of(R"({"name": "Ann", "world": )", world, R"(, "uid": ")", uid,
                                               R"(", "pw": ")", uid, R"("})"));
        token = info["access_token"].text();
        return info["have_lord"].whole() == 1;
    }
    // Puts a new account with a lord straight at the given main task, without playing through
    // those before it.
    void beginAt(const std::string& task) {
        enter("new");
        must("IndexAction.run", R"({"lord": 1001})");
        Caller caller{clerk.world, clock.now(), &clerk.world.accounts.at(token), {}};
        Tasks(caller).setMainTask(task);
    }
    // The returned Data shares its content with the account, so a set() on something inside it
    // changes the account itself.
    Data state() { return clerk.world.accounts.at(token).state; }

    ManualClock clock;
    Clerk clerk{clock};
    std::string token;
};

}  // namespace

TEST_F(ServerAccounts, TheChoiceOfALordMakesABeginnerAndKeepsWhatIsTheAccounts) {
    EXPECT_FALSE(enter("new"));
    must("TaskAction.setTask", R"({"task_id": "MQ_1"})");
    must("AttackAction.cViewForm");
    must("AttackAction.cAttackPreInfo");
    must("TaskAction.setTask", R"({"task_id": "MQ_2", "guide_id": "recordId_1"})");
    // A missing lord, two unknown numbers and a text that is no number are refused, and the login
    // after them still finds no lord.
    for (const char* wrong : {"{}", R"({"lord": 1002})", R"({"lord": 4001})", R"({"lord": "x"})"})
        EXPECT_NE(ask("IndexAction.run", wrong).msg, "success") << wrong;
    EXPECT_FALSE(enter("new"));

    // The number is accepted as text as well; head shows below that it was read as 3001.
    const Data info = must("IndexAction.run", R"({"lord": "3001"})"), lord = info["lord"];
    EXPECT_EQ(Data::list({lord["name"], lord["lv"], lord["head"]}), Data::list({"Ann", 1, 3001}));
    EXPECT_EQ(info["task_data"]["main_task"]["MQ_10"]["fn"], taskState::offered);
    // The guide step was stored before there was a lord and must survive the making of the
    // beginner.
    EXPECT_EQ(info["client_data"]["task"], "recordId_1");
    EXPECT_EQ(info["w"], 2);

    EXPECT_TRUE(enter("new"));
    // With a lord in place the same action succeeds but ignores the new choice: the head stays
    // 3001, not 1001.
    EXPECT_EQ(must("IndexAction.run", R"({"lord": 1001})")["lord"]["head"], 3001);
    EXPECT_NE(ask("TaskAction.setTask", R"({"task_id": "MQ_151"})").msg, "success");
}

TEST_F(ServerAccounts, NamedAccountsHaveTheGrownCityAndNoFolderOfTheServerNamesOne) {
    for (const char* uid : {"grown", "veteran"}) {
        // Asserted, because without a lord the level read below would mean nothing.
        ASSERT_TRUE(enter(uid));
        EXPECT_GE(state()["lord"]["lv"].whole(), 10);
    }
    for (const char* uid : {"beginner", "newPlayer", "world"}) EXPECT_FALSE(enter(uid));
}

TEST_F(ServerAccounts, WhoLogInAtTheSameTimeGetTheirOwnAccounts) {
    // Doesn't use enter(), since this login sends neither name, world nor password. The manual
    // clock isn't moved between the two calls, so a token made from the time alone would be the
    // same for both.
    const auto tokenOf = [this](const std::string& uid) {
        return must("IndexAction.index",
                    R"({"act_unique_version": "1", "uid": ")" + uid + "\"}")["access_token"];
    };
    EXPECT_NE(tokenOf("ann"), tokenOf("bob"));
}

TEST_F(ServerAccounts, AKeptAccountGetsNewerDataOfItsOwnStartOnly) {
    const TemporaryFolder folder;
    const std::string file = folder / "world.json";
    KeptWorld kept(file);
    enter("waiting");
    const std::string waiting = token;
    enter("new");
    // The first save happens while both accounts are without a lord; the second one has to replace
    // what it wrote for "new".
    kept.save(clerk.world, clock.now());
    must("IndexAction.run", R"({"lord": 1001})");
    // Emptied so that a load which filled the account up from the data of a beginner would show in
    // the comparison below.
    state()["bagView"]["item_list"].set("CALL_REEL1", {});
    kept.save(clerk.world, clock.now());

    World later{.assets = "assets"};
    // A second KeptWorld on the same path sees what stands in the file, not what the first one
    // holds in memory.
    KeptWorld(file).load(later, clock.now());
    EXPECT_EQ(writeJson(later.accounts.at(token).state), writeJson(state()));
    EXPECT_FALSE(later.accounts.at(waiting).state.has("lord"));
}

TEST_F(ServerAccounts, AnAccountOfAnotherServiceOpensThePlayersCitiesUntilItIsReleased) {
    const char *bind = "UserAction.MbAccountsBinding", *unbind = "UserAction.MbAccountsUnbinding",
               *google = R"({"type": "GP", "bind_uid": "google1", "pf_access_token": "x"})",
               *google2 = R"({"type": "GP", "bind_uid": "google2", "pf_access_token": "x"})",
               *asGuest = R"({"type": "FB", "bind_uid": "guest", "pf_access_token": "x"})";
    const auto begin = [this](const char* uid) {
        enter(uid, 1);
        must("IndexAction.run", R"({"lord": 1001})");
    };
    begin("guest");
    const std::string city = token;
    state().set("binding_data",
                Data::map({{"GP", true}}));  // an older build didn't note whose account it was
    must(bind, google);
    // Binding again has noted google1 as the owner, so another account of the same service can't
    // release it.
    EXPECT_EQ(ask(unbind, google2).msg, "binding_isAnother");
    begin("other");
    // The first is bound to the guest's city already; the second names a uid that has a city of
    // its own.
    for (const char* taken : {google, asGuest}) EXPECT_EQ(ask(bind, taken).msg, "binding_hasCity") << taken;
    EXPECT_EQ(ask(unbind, google).msg, "binding_isAnother");

    EXPECT_TRUE(enter("google1", 1));
    EXPECT_EQ(token, city);
    // The answer tells which services are bound but not the uid noted with them.
    EXPECT_EQ(must("Suit_Login_Data")["binding_data"]["binding_data"], Data::map({{"GP", true}}));
    // The binding holds for the player, not for one city: in world 2, where he has no lord yet,
    // google1 and guest reach the same account.
    EXPECT_FALSE(enter("google1", 2));
    const std::string otherWorld = token;
    EXPECT_FALSE(enter("guest", 2));
    EXPECT_EQ(token, otherWorld);
    // Sent with the token of world 2, yet it releases google1 in world 1 too, as the next login
    // shows.
    must(unbind, google);
    EXPECT_FALSE(enter("google1", 1));
}

/// An older build knew both by the player's name.
TEST_F(ServerAccounts, ThePlayersLordInAnotherWorldIsAnotherOneAlsoInAnOlderGame) {
    enter("veteran");
    const std::string second = token;
    enter("veteran", 1);
    must("APPLY_GUILD", R"({"gid": "1"})");
    // Expects token to be that of the lord in world 1, who is in the guild; it changes to the
    // second lord and back, so that it can run again after the reload.
    const auto expectTwoLords = [&] {
        const std::string first = token, key = clerk.world.accounts.at(second).state["lord"]["uidk"].text();
        std::set<std::string> ranked;
        const Data list = must("Rank_View", R"({"type": 1, "page": 1, "page_num": 100})")["rank_list"];
        // Two rows with the same uid fall together in the set and make it smaller than the list.
        for (const Data& row : list.values()) ranked.insert(row["uid"].text());
        EXPECT_EQ(ranked.size(), list.size()) << "somebody stands there twice";
        must("WRITE_EMAIL", R"({"tp": 1, "title": "Hail", "content": "x", "fidk": ")" + key + "\"}");
        EXPECT_EQ(must("My_GUILD")["isMember"], 1);
        EXPECT_EQ(must("UserAction.serverInfo")["user_server"].size(), 2u) << "both are the player's";

        token = second;
        EXPECT_EQ(must("My_GUILD")["isMember"], 0);
        const Data letter = state()["more"]["mails"]["1"].values().back();
        EXPECT_EQ(letter["receiver"], key);
        EXPECT_EQ(letter["sender"], "veteran");
        token = first;
    };
    expectTwoLords();

    // Shares its content with the account, so the lines below rewrite the account into the form an
    // older build kept, with the player's name in place of the ids. The real uid is taken first,
    // to compare with after loading.
    const Data other = clerk.world.accounts.at(second).state;
    const Data uid = other["uid"];
    for (const Data& letter : other["more"]["mails"]["1"].values()) Data(letter).set("receiver", "veteran");
    for (Data record : {other, other["lord"]}) record.set("uid", "veteran");
    other["lord"].set("uidk", "veteran");
    other["lord"].set("name", "veteran");
    Data(other).set("player", {});
    // The march ends at 124, 246, the very cell marked below as held by "veteran". That match is
    // what lets the cell be given to this lord and not to his namesake.
    other["more"].set("marches", readJson(R"({"m": {"endPosX": 124, "endPosY": 246, "marchTo": 4}})").data);
    clerk.world.shared.set("changes", readJson(R"({"124,246": {"cell": {"uid": "veteran"}}})").data);
    const TemporaryFolder folder;
    KeptWorld(folder / "world.json").save(clerk.world, clock.now());
    // Emptied so that what is checked next can come from the file alone.
    clerk.world.accounts.clear();
    clerk.world.shared = {};
    KeptWorld(folder / "world.json").load(clerk.world, clock.now());
    const Data renewed = clerk.world.accounts.at(second).state;
    EXPECT_EQ(Data::list({renewed["uid"], renewed["lord"]["name"]}), Data::list({uid, "veteran"}));
    EXPECT_EQ(renewed["more"]["mails"]["1"].values().back()["receiver"], uid);
    EXPECT_EQ(clerk.world.shared["changes"]["124,246"]["cell"]["uid"], uid) << "his army stands there";
    expectTwoLords();
}

TEST_F(ServerAccounts, SoldiersWhoAreInBeforeTheirTaskIsAcceptedCountForIt) {
    beginAt("MQ_51");
    // The building is placed by hand, so that the training request for 43 finds it.
    state()["maincity"]["building_list"].set("43", Data::map({{"build_id", "B7"}, {"build_lv", 1}}));
    must("TaskAction.acceptTask", R"({"id": "MQ_51"})");
    // The soldiers are trained while MQ_51 is still open; MQ_60 must count them although it is
    // accepted later, and so is complete at once.
    must("TRAIN_SOLDIER", R"({"build_idu": 43, "soldier_id": "S1", "num_soldier": 5, "quick": 1})");
    must("TaskAction.getTaskReward", R"({"id": "MQ_51"})");
    EXPECT_EQ(must("TaskAction.acceptTask", R"({"id": "MQ_60"})")["fn"], taskState::complete);
}

TEST_F(ServerAccounts, TheNewcomersRewardIsBookedWithTheLastLedTaskAndLeftOutOfItsAnswer) {
    beginAt("MQ_151");
    // Cloned, since a plain copy would follow the account and hide the gain.
    const Data before = state()["user_info"]["score"].clone();
    must("TaskAction.acceptTask", R"({"id": "MQ_151"})");
    const Data money = must("TaskAction.getTaskReward", R"({"id": "MQ_151"})")["money"];
    // The answer may leave G out, in which case the fallback makes both sides equal; if it names
    // G, it must be the amount before the reward. The state below does hold the 100000 more.
    EXPECT_EQ(money["G"].whole(before["G"].whole()), before["G"].whole());
    EXPECT_EQ(state()["user_info"]["score"]["G"].whole(), before["G"].whole() + 100000);
    EXPECT_EQ(state()["bagView"]["item_list"]["PW1"].whole(), 1 + 10);
}
