/*
 * Checks which title a lord wears, when it ends and how the lists of titles are kept up to date,
 * by calling gLordMgr->titles directly and without any screen. Requests and pushes are followed by
 * a wait, since the results are there only once the server's message has been handled. All ends
 * are reckoned from game.clock, on the server's side too, so a test can place an end a few seconds
 * ahead and then jump past it.
 */
#include "core/messages/GlobalEvent.h"
#include "game/lord/LordGame.h"
#include "game/lord/title/TitleMessages.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

constexpr double halfADay = 43200;

// The clock leaps at once, and just over a second of running game then gives the titles time to
// notice an end that has passed.
void jump(LordGame& game, double seconds) {
    game.clock.pass(seconds);
    game.pass(1.1s);
}

// The end is an absolute time, so the seconds are added to the present one, which is sent along.
void push(LordGame& game, const char* title, double seconds) {
    const Data info = Data::map({{"title", title}, {"end_time", game.clock.now() + seconds}});
    game.server.pushSide("TITLE_TIMELINESS", Data::map({{"info", info}, {"time", game.clock.now()}}));
    game.wait();
}

}  // namespace

TEST(LordTitles, TheEndBelongsToTheTitleThatIsWorn) {
    LordGame game("veteran");
    LordTitles& titles = gLordMgr->titles;
    const auto wear = [&](const char* id) {
        titles.requestSwearTitle(id);
        game.wait();
    };
    std::string takenOff;
    gEvent->addTaskListener<NO_SWEAR_TITLE>(game.scope,
                                            [&](const NO_SWEAR_TITLE& off) { takenOff = off.id; });
    // The tolerance covers the time that passes while logging in.
    EXPECT_NEAR(titles.getLordTitle().time, halfADay, 20);
    wear("TT10");
    EXPECT_EQ(titles.getLordTitleId(), "TT120") << "he doesn't own the other";
    wear("");
    EXPECT_EQ(takenOff, "TT120");
    // -1 stands for no title, not for one that has run out.
    EXPECT_EQ(titles.getLordTitle().time, -1);

    // TT120 is left with 10 seconds and then exchanged for TT1. Its end falls within the jump and
    // must not touch the title worn by then.
    game.onServer(
        [&](Data state) { state["more"]["titles"]["TT120"].set("end_time", game.clock.now() + 10); });
    wear("TT120");
    wear("TT1");
    jump(game, 10);
    EXPECT_TRUE(titles.getLordTitle().isForever) << "the end of the one before takes nothing off";

    game.onServer([&](Data state) {
        state["more"]["titles"].set("TT125", Data::map({{"end_time", game.clock.now() + 10}}));
    });
    wear("TT125");
    // The push moves the end from 10 to 20 seconds. The first jump passes the old end, the second
    // the new one.
    push(game, "TT125", 20);
    jump(game, 10);
    EXPECT_EQ(titles.getLordTitleId(), "TT125") << "prolonged";
    jump(game, 10);
    EXPECT_FALSE(titles.isWearLordTitle());
}

TEST(LordTitles, TheListsComeOnceAndFollowThePushes) {
    LordGame game;
    LordTitles& titles = gLordMgr->titles;
    push(game, "TT125", 100);
    EXPECT_FALSE(titles.bolGainFirstTitle()) << "below the level for titles";
    // The same kind of push counts only now that the level for titles is reached.
    gLordMgr->setLordLv(12);
    game.onServer([](Data state) {
        state["more"]["titles"].set("TT30", {});
        state["more"]["titles"].set("TT5", Data::map({{"permanent", 1}}));
    });
    push(game, "TT5", 0);
    EXPECT_EQ(titles.bolGainFirstTitle(), true);

    TitleLists lists;
    const auto load = [&] {
        titles.getTitleViewData(game.scope, [&](const TitleLists& loaded) { lists = loaded; });
        game.wait();
    };
    load();
    ASSERT_EQ(lists.permanent.size(), 21u);
    EXPECT_TRUE(lists.permanent[1].isHave);
    EXPECT_EQ(titles.bolGainFirstTitle(), true);
    push(game, "TT125", 100);
    load();
    // The second load is served from the lists already held, although a push came in between.
    EXPECT_EQ(game.server.received("LordAction.lordTitleView").size(), 1u);
    EXPECT_NEAR(lists.timed.at(1).time(), 86400, 2);
    // Loading the lists left this at true. It is the next title that ends it.
    EXPECT_EQ(titles.bolGainFirstTitle(), false);
}
