/*
 * Checks the texts made from mail keys: finding a place in a text, translating a key with its
 * values, and building the title, theme and frame of a list row. The values may be text keys
 * themselves or words typed by a lord. The tests keep the two apart, so that typed words are
 * neither translated nor taken as markup.
 */
#include "game/mail/MailTexts.h"

#include "core/TestCore.h"
#include "core/language/LangManager.h"

#include <gtest/gtest.h>

TEST(MailTexts, APlaceHasExactlyThreeNumbers) {
    const auto place = placeIn("Battle at K:12 X:345 Y:678");
    ASSERT_TRUE(place);
    EXPECT_EQ(place->kingdom, 12);
    EXPECT_EQ(place->meshId, (MeshId{345, 678}));
    // These hold no number, two, four, and three of which the last overflows even 64 bits.
    for (const char* other : {"", "K:12 X:345", "level 4 at K:12 X:345 Y:678", "1 2 99999999999999999999"})
        EXPECT_FALSE(placeIn(other)) << other;
}

TEST(MailTexts, OnlyTheGamesOwnTextsHoldMarkup) {
    TestCore core;
    // The value is itself a text key and is translated before it is put in.
    EXPECT_EQ(translatedText({"mail_fight_won", {"word_ok"}}).text,
              _T("mail_fight_won", _T("word_ok").text).text);
    EXPECT_EQ(mailMarkup({"mail_fight_won", {"<b>&"}}), _TM("mail_fight_won", "<b>&").text);
    // "{1}" has nothing to escape, so the plain text is expected.
    EXPECT_EQ(mailMarkup({"mail_fight_won", {"{1}"}}), _T("mail_fight_won", "{1}").text);
}

TEST(MailTexts, ARowShowsWhatItsListShows) {
    TestCore core;
    const AllSystemMailDataStruct hunt{.type = MailType::Report,
                                       .smallType = 2,
                                       .msnKey = {"mail_report_hunt", {"K:1 X:2 Y:3"}},
                                       .msgKey = {"mail_hunt_result", {"4", "monster_1"}}};
    // Of the values, "4" stays a number while monster_1 is translated.
    const std::string told = _T("mail_hunt_result", 4, _T("monster_1").text).text;
    for (const int list : {MailType::Report, MailType::Saved}) {
        EXPECT_EQ(previewOf(list, hunt).title, "Hunt at K:1 X:2 Y:3");
        EXPECT_EQ(previewOf(list, hunt).theme, told);
    }

    // The first value is skipped, and the second fills the text.
    const AllSystemMailDataStruct prize{.smallType = 3,
                                        .msgKey = {"achievement_mail_title", {"unused", "word_ok"}}};
    EXPECT_EQ(previewOf(MailType::System, prize).theme,
              _T("achievement_mail_title", _T("word_ok").text).text);

    // A lord may be called like a text key, and write markup.
    AllSystemMailDataStruct letter{.type = MailType::Player,
                                   .smallType = 1,
                                   .msnKey = {"word_ok"},
                                   .msgKey = {"<b>"},
                                   .msdKey = {"word_ok"}};
    const MailPreview typed = previewOf(MailType::Player, letter);
    EXPECT_EQ(typed.title + typed.theme + typed.frame, "word_ok&lt;b&gt;word_ok");
    // With small type 2 the same title is a text key and is translated.
    letter.smallType = 2;
    EXPECT_EQ(previewOf(MailType::Player, letter).title, _T("word_ok").text);
}
