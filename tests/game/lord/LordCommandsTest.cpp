/*
 * Sends the lord's requests for fashion, mounts, talents and suits to a test server and checks
 * what the commands hold afterwards. A proxy sends, the player lets 0.3 seconds pass for the
 * answer, and the command of the same subject then has the new state. Reading it without that
 * pause would show the old one. The prison test needs no server and hands its data to the command
 * directly.
 */
#include "game/lord/HLordCommand.h"
#include "game/lord/LordMessages.h"
#include "game/lord/fashion/HLordFashionCommand.h"
#include "game/lord/suit/HSuitCommand.h"
#include "game/lord/talent/HLordTalentCommand.h"
#include "net/TestPlayer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

TEST(Lord, PrisonRecordsAreCountedAndTheirEndIsTold) {
    TestPlayer player;
    auto& lord = *_GPHC<HLordCommand>();
    EXPECT_EQ(lord.getLordName(), "Tester");
    lord.setJailData(Data::map({{"name", "Gruff"}, {"ransom", 400}}));
    lord.setJailData(Data::map({{"name", "Gruff"}, {"ransom", 300}}));
    // Each record set raises the index by one, even for the same prisoner, and the later ransom
    // replaces the earlier one.
    EXPECT_EQ(lord.getBindData()["refershUIIndex"].whole(), 2);
    EXPECT_EQ(lord.getJailData()->ransom, 300);
    // Empty data stand for the end of the imprisonment.
    lord.setJailData({});
    EXPECT_TRUE(lord.getBindData()["removeJailUI"].truth());
}

TEST(LordFashion, EmptyPlacesGetWhatHisPeopleWear) {
    TestPlayer player;
    // Only the garment is chosen here; weapon and wing are filled in with 1101 and 1201.
    _GPHP<HLordFashionProxy>()->saveMassage({"1001"});
    player.pass(0.3);
    const auto fashion = _GPHC<HLordFashionCommand>()->getLordFashion();
    EXPECT_EQ(fashion->fashion, 1001);
    EXPECT_EQ(fashion->weapon, 1101);
    EXPECT_EQ(fashion->wing, 1201);
}

TEST(LordMounts, AreRiddenAndExchanged) {
    TestPlayer player("veteran");
    // A reference, so it shows what later answers bring without being fetched again.
    const auto& mounts = _GPHC<HLordFashionCommand>()->getLordMount();
    const auto& proxy = *_GPHP<HLordFashionProxy>();
    // An answer about riding alone doesn't create the mounts; they exist only once the list has
    // been asked for.
    proxy.nowLordMountMassage(3);
    player.pass(0.3);
    EXPECT_FALSE(mounts) << "nobody has looked at them yet";
    proxy.lordMountMassage();
    player.pass(0.3);
    proxy.exchangeMassage("MT2_502");
    player.pass(0.3);
    EXPECT_EQ(mounts->on, "MT2_502");
    EXPECT_TRUE(mounts->special.has("MT2_502"));
    proxy.nowLordMountMassage(1, "MT1_2");
    player.pass(0.3);
    EXPECT_EQ(mounts->on, "MT1_2");
    EXPECT_EQ(player.server.received("NowLordMount").back()["grade"].text(), "2");
}

TEST(LordTalents, AResetEmptiesThemBeforeTheListComes) {
    TestPlayer player("veteran");
    const auto& talents = *_GPHC<HLordTalentCommand>();
    EXPECT_EQ(talents.alreadyHaveTalent().at("G1").talentLv, 3);
    _GPHP<HLordTalentProxy>()->requestStudyTalent("G1", false);
    player.pass(0.3);
    // The false of the call goes out as type "1".
    EXPECT_EQ(player.server.received("Study_Talent").back()["type"].text(), "1");
    EXPECT_EQ(talents.alreadyHaveTalent().at("G1").talentLv, 4);
    EXPECT_EQ(talents.getLordTalentPoints(), 1);
    _GPHP<HLordTalentProxy>()->requestResetAllTalent(1);
    player.pass(0.3);
    EXPECT_TRUE(talents.alreadyHaveTalent().empty());
    // The one point left before and the 7 that the reset gives back.
    EXPECT_EQ(talents.getLordTalentPoints(), 8);
}

TEST(LordSuits, EveryChangeIsFollowedByTheirView) {
    TestPlayer player;
    player.hear<REFRESH_LORD_SUIT_VIEW, REFRESH_SUIT_INFO_VIEW>();
    const auto& suits = _GPHC<HSuitCommand>()->pokedexData();
    _GPHP<HSuitProxy>()->requestActivePart("1003");
    player.pass(0.3);
    EXPECT_EQ(suits.at("suit_1").part.at("1003"), 1);
    // The parts still lacking are set on the server directly; with "1003" from above the suit has
    // four, and it can be advanced.
    player.with([](Data& state) {
        for (const char* part : {"1004", "1005", "1006"})
            state["more"]["suits"]["suit_1"]["part"].set(part, 1);
    });
    _GPHP<HSuitProxy>()->requestAdvanceSuit("suit_1");
    player.pass(0.3);
    EXPECT_EQ(suits.at("suit_1").star, 1);
    // Two changes, each followed by both of the messages listened for.
    EXPECT_EQ(player.heard().size(), 4u);
}
