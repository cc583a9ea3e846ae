/*
 * Runs the mail actions on a guest account and looks at the box afterwards. The fixture keeps a
 * world, an account and a caller that refers to both; act() gives the caller to the action's
 * handler, and mailsIn() and findMail() read through the same caller. Pushed messages are dropped
 * unless a test puts its own function into caller.push.
 */
#include "localserver/mail/MailBox.h"

#include "base/Json.h"
#include "localserver/Actions.h"
#include "localserver/state/StartData.h"

#include <gtest/gtest.h>

using namespace localserver;

namespace {

class ServerMails : public testing::Test {
protected:
    Answer act(const char* action, const std::string& fields) {
        return findAction(action)->handler(caller, readJson(fields).data);
    }
    // As text, the whole box can be compared, and an earlier copy does not change with the
    // account.
    std::string box() const { return writeJson(account.state["more"]["mails"]); }

    // The order of these three matters: the account is built from the world, and the caller refers
    // to both.
    World world{.assets = "assets", .tables = localserver::Tables("assets/config")};
    Account account{.state = startOfAccount(world, "guest", 1'000'000)};
    Caller caller{world, 1'000'000, &account, [](const std::string&, const Data&) {}};
};

}  // namespace

TEST_F(ServerMails, ARefusalChangesNothing) {
    // Requests that name several mails are refused as a whole: with "s2" and "s1" to delete,
    // neither may go. A blank letter and one of 2001 characters are refused as well.
    const std::pair<const char*, std::string> requests[] = {
        {"READ_EMAIL", R"({"mail":"p9","type":"1"})"},
        {"GET_EMAIL_REWARD", R"({"mail":"s2","type":"0"})"},
        {"GET_MULTI_MAIL_REWARD", R"({"mail":"s2,p1,"})"},
        {"COLLECT_EMAIL", R"({"mail":"p9","type":"1"})"},
        {"DELETE_EMAIL", R"({"mail_json":"{\"0\":[\"s2\",\"s1\"]}"})"},
        {"WRITE_EMAIL", R"({"tp":"1","title":"","content":" ","fidk":"u2"})"},
        {"WRITE_EMAIL", R"({"tp":"1","title":"","content":")" + std::string(2001, 'x') + R"(","fidk":"u2"})"},
        {"WRITE_EMAIL", R"({"tp":"1","title":"","content":"Hello","fidk":"nobody"})"},
        {"WRITE_EMAIL", R"({"tp":"1","title":"","content":"Hello","mail_id":"r1"})"},
        {"WRITE_EMAIL", R"({"tp":"9","title":"","content":"Hello"})"},
    };
    const std::string before = box();
    for (const auto& [action, fields] : requests) {
        EXPECT_NE(act(action, fields).msg, "success") << action << fields;
        // Compared after each request, so a failure names the one that changed the box.
        EXPECT_EQ(box(), before) << action << fields;
    }
}

TEST_F(ServerMails, AFavouriteKeepsItsTypeInTheList) {
    for (int i = 0; i < 2; ++i) {  // the second time changes nothing
        EXPECT_EQ(act("COLLECT_EMAIL", R"({"mail":"r1","type":"6"})").msg, "success");
        // A saved report leaves the list of reports, yet the mail itself still has the type
        // report; only the answer to READ_EMAIL names the list in which it now stands.
        EXPECT_EQ(mailsIn(caller, mailList::report).size(), 0u);
        EXPECT_EQ(findMail(caller, "r1")["type"].whole(), mailList::report);
        EXPECT_EQ(act("READ_EMAIL", R"({"mail":"r1","type":"7"})").info["type"].whole(), mailList::saved);
    }
}

TEST_F(ServerMails, AMailWhoseGiftsAreTakenIsRead) {
    // Starts at -1, so that 0 proves a message was pushed and not merely that nothing is unread.
    int unread = -1;
    caller.push = [&](const std::string&, const Data& body) { unread = int(body["redTip"][0]["v"].whole()); };
    EXPECT_EQ(act("GET_MULTI_MAIL_REWARD", R"({"mail":"s1"})").msg, "success");
    EXPECT_EQ(unread, 0);
}

TEST_F(ServerMails, ABlockedLordsLetterIsNotCounted) {
    int unread = -1;
    // The letters from players are counted in entry 2, the mails with gifts of the test above in
    // entry 0.
    caller.push = [&](const std::string&, const Data& body) { unread = int(body["redTip"][2]["v"].whole()); };
    act("Shield", R"({"uid":"u2"})");
    EXPECT_EQ(unread, 0);
    // The count returns to 1, so blocking has hidden the letter from the count without deleting or
    // reading it.
    act("UnShield", R"({"uid":"u2"})");
    EXPECT_EQ(unread, 1);
}

TEST_F(ServerMails, OnlyAMemberWritesToHisGuild) {
    const std::string letter = R"({"tp":"2","title":"Rally","content":"At dusk"})";
    EXPECT_NE(act("WRITE_EMAIL", letter).msg, "success");
    // Membership is written straight into the guild. The same letter is refused before and
    // accepted after, so nothing else can make the difference.
    shared(caller)["guilds"]["1"]["members"].set(account.state["uid"].text(), Data::map({{"status", 1}}));
    EXPECT_EQ(act("WRITE_EMAIL", letter).msg, "success");
}
