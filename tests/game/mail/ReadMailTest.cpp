/*
 * Checks that readMainMail sends the message which opens the fitting reader, chosen by the type
 * and small type of a mail.
 */
#include "core/TestCore.h"
#include "game/mail/MailMessages.h"
#include "game/mail/ReadMail.h"
#include "ui/screens/HeardNames.h"

#include <gtest/gtest.h>

TEST(ReadMail, OpensTheReaderThatFits) {
    TestCore core;
    core.enter(SceneId::CityScene);
    HeardNames names;
    // Only the messages listed here are recorded.
    names.hear<SHOW_SYSTEMREWARDVIEW, SHOW_SYSTEMPAYVIEW, SHOW_SYSTEMMAILVIEW, SHOW_PERSONALMAILVIEW,
               SHOW_MONSTERVIEW, SHOW_BATTLE_INVESTIGATEDVIEW>();
    // An empty name means that none of these readers opens. The last row is a saved hunt: its
    // sourceType 6 leads to the monster view.
    const struct {
        AllSystemMailDataStruct mail;
        const char* reader;
    } cases[] = {
        {{.type = 0, .smallType = 1}, "SHOW_SYSTEMREWARDVIEW"},
        {{.type = 0, .smallType = 5}, "SHOW_SYSTEMMAILVIEW"},
        {{.type = 1, .smallType = 2}, "SHOW_PERSONALMAILVIEW"},
        {{.type = 6, .smallType = 10}, "SHOW_BATTLE_INVESTIGATEDVIEW"},
        {{.type = 6, .smallType = 4}, ""},
        {{.type = 7, .smallType = 2, .sourceType = 6}, "SHOW_MONSTERVIEW"},
    };
    for (const auto& [mail, reader] : cases) {
        readMainMail(mail);
        // Each row expects its own name alone, so heard must not repeat those of earlier rows.
        EXPECT_EQ(names.heard(), reader) << mail.type << ", " << mail.smallType;
    }
}
