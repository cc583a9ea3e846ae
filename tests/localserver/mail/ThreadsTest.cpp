/*
 * Lets two players of one world, "a" and "b", write to each other; a request without a uid is sent
 * by "a". A new letter names its receiver in fidk or goes to the guild with tp 2, while an answer
 * gives only the mail_id of a letter in the writer's own box. Each player has his own copy of the
 * conversation, which lastLetter() opens with READ_EMAIL.
 */
#include "localserver/TwoPlayers.h"
#include "localserver/mail/MailBox.h"

#include <gmock/gmock.h>

using namespace localserver;

namespace {

struct Letters : TwoPlayers {
    /// The last letter in the player's box, as he reads it.
    Data lastLetter(const char* uid) {
        Caller caller = callerOf(uid);
        const auto letters = mailsIn(caller, mailList::player).entries();
        const std::string id = letters.empty() ? "" : letters.back().first;
        // Taken before READ_EMAIL is sent, since reading may change fn; 0 means unread.
        const int unread = letters.empty() ? 0 : letters.back().second["fn"].whole() == 0;
        // Cloned, so that the field added below does not get into the stored mail.
        Data letter = ask("READ_EMAIL", R"({"mail": ")" + id + R"("})", uid).info.clone();
        letter.set("wasUnread", unread);
        return letter;
    }
};

}  // namespace

TEST_F(Letters, GoFromPlayerToPlayerAndBack) {
    ASSERT_EQ(
        ask("WRITE_EMAIL", R"({"tp": 1, "title": "Hail", "content": "Are you there?", "fidk": "b"})").msg,
        "success");
    EXPECT_THAT(told, testing::Contains("b Ack_Red_Tips"));
    const Data received = lastLetter("b");
    EXPECT_TRUE(received["wasUnread"].truth());
    EXPECT_EQ(received["sender_name"], "a");
    EXPECT_EQ(received["receiver_name"], "b");
    // Neither title nor receiver is given: the mail_id is enough to find both.
    ASSERT_EQ(ask("WRITE_EMAIL",
                  R"({"tp": 1, "content": "I am.", "mail_id": ")" + received["mail"].text() + "\"}", "b")
                  .msg,
              "success");
    const Data answered = lastLetter("a");
    EXPECT_TRUE(answered["wasUnread"].truth());
    // Messages are numbered from 1, so the answer is number 2, and the writer's copy holds his own
    // message as well.
    EXPECT_EQ(answered["con"].size(), 2u);
    EXPECT_EQ(answered["con"][2]["content"], "I am.");
}

TEST_F(Letters, ASavedOneStaysAsItIsAndTheNextMessageBeginsANewOne) {
    ask("WRITE_EMAIL", R"({"tp": 1, "title": "Hail", "content": "We meet at noon.", "fidk": "b"})");
    ask("COLLECT_EMAIL", R"({"mail": ")" + lastLetter("b")["mail"].text() + R"("})", "b");
    // Only "b" has saved his copy; "a" goes on with his, and that must not add to the saved one.
    ask("WRITE_EMAIL",
        R"({"tp": 1, "content": "At dusk.", "mail_id": ")" + lastLetter("a")["mail"].text() + "\"}");
    const Data next = lastLetter("b");
    EXPECT_TRUE(next["wasUnread"].truth());
    // The new letter begins with this message and does not repeat "We meet at noon."
    EXPECT_EQ(next["con"].size(), 1u);
    EXPECT_EQ(next["con"][1]["content"], "At dusk.");
    Caller caller = callerOf("b");
    EXPECT_EQ(mailsIn(caller, mailList::saved).values().back()["con"].size(), 1u);
}

TEST_F(Letters, ReachTheWholeGuildAndEveryLord) {
    // Both must be members, as only a member may write to the guild and only members receive it.
    for (const char* uid : {"a", "b"}) join(grade::member, uid);
    ask("WRITE_EMAIL", R"({"tp": 2, "title": "Rally", "content": "At dusk"})");
    const Data received = lastLetter("b");
    EXPECT_EQ(received["con"][1]["content"], "At dusk");
    EXPECT_EQ(received["uid"], "a") << "an answer goes to the writer alone";
    // The writer goes on with his own guild letter, and it reaches "b" in the same conversation,
    // which then has two messages.
    ask("WRITE_EMAIL",
        R"({"tp": 2, "content": "Bring food", "mail_id": ")" + lastLetter("a")["mail"].text() + "\"}");
    EXPECT_EQ(lastLetter("b")["con"].size(), 2u);
    // Goes through all lords of the world, so each of them must accept a letter, not only the two
    // players.
    for (const auto& [uid, lord] : world_.shared["lords"].entries())
        EXPECT_EQ(ask("WRITE_EMAIL", R"({"tp": 1, "content": "Hail", "fidk": ")" + uid + "\"}").msg,
                  "success")
            << uid;
}
