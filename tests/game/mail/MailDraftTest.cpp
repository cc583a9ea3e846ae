/*
 * Checks how draftFor turns a request to open the writing screen, together with the lord's own id,
 * into a draft: whom it names, which title and ids it carries and whether the title can be edited.
 * A request holds either a chosen recipient or a thread to answer. For a thread, the own id
 * decides which side is the other one.
 */
#include "game/mail/MailDraft.h"

#include "core/TestCore.h"
#include "core/language/LangManager.h"

#include <gtest/gtest.h>

namespace {

/// A thread whose list entry has this sub-kind and id.
MailThread thread(W_E_Type type, const std::string& id, const std::string& uid = "0") {
    MailThread thread;
    thread.entry = {.smallType = static_cast<int>(type), .id = id, .uid = uid, .msgKey = {.key = "word_ok"}};
    // The mail goes from u2, Ysolde, to Tester. A lord with another id than u2 therefore answers
    // Ysolde.
    thread.mail.sender = "u2";
    thread.mail.sender_name = "Ysolde";
    thread.mail.receiver_name = "Tester";
    return thread;
}

}  // namespace

TEST(MailDraft, SaysToWhomAMailGoes) {
    TestCore core;
    const std::string bug = _T("mail_function_178").text;
    struct Case {
        SHOW_SENDMAILVIEW open;
        std::string recipient, title, fidk, mail_id;
        W_E_Type type;
        bool canEditTitle;
    };
    using enum W_E_Type;
    // The first three rows start a new mail, the others answer a thread. Personal and GM_BUG
    // threads go on under their mail_id. Another lord's guild mail is answered with a new personal
    // one: fidk is u4 where the entry has that uid, though the sender is u2, and u2 where the uid
    // is "0".
    const Case cases[] = {
        {{.uid = "u3", .name = "Corwin"}, "Corwin", "", "u3", "", Personal, true},
        {{.type = AllGuildMembers, .name = "All"}, "All", "", "", "", AllGuildMembers, true},
        {{.type = GM_BUG, .name = "Staff"}, "Staff", bug, "", "", GM_BUG, false},
        {{.thread = thread(Personal, "w1", "u2")}, "Ysolde", "word_ok", "", "w1", Personal, false},
        {{.thread = thread(GM_BUG, "w2")}, "Ysolde", bug, "", "w2", GM_BUG, false},
        {{.thread = thread(AllGuildMembers, "u2_15")}, "Ysolde", "word_ok", "u2", "", Personal, false},
        {{.thread = thread(AllGuildMembers, "w3", "u4")}, "Ysolde", "word_ok", "u4", "", Personal, false},
    };
    for (const Case& expected : cases) {
        // The pointer difference is the row's index, which a failure then shows.
        SCOPED_TRACE(&expected - cases);
        const MailDraft draft = draftFor(expected.open, "me");
        EXPECT_EQ(draft.recipient, expected.recipient);
        EXPECT_EQ(draft.mail.title, expected.title);
        // An id that is not set and an empty one count as the same here.
        EXPECT_EQ(draft.mail.fidk.value_or(""), expected.fidk);
        EXPECT_EQ(draft.mail.mail_id.value_or(""), expected.mail_id);
        EXPECT_EQ(draft.mail.tp, expected.type);
        EXPECT_EQ(draft.canEditTitle, expected.canEditTitle);
    }
    // The lord u2 sent this mail, so the recipient is its receiver.
    EXPECT_EQ(draftFor({.thread = thread(Personal, "w1")}, "u2").recipient, "Tester");
    EXPECT_EQ(draftFor({.thread = thread(AllGuildMembers, "w3")}, "u2").mail.mail_id, "w3")
        << "who has written to the whole guild goes on";
}
