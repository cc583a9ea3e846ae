/*
 * Checks the tree of red tip counts: how a part that is set reaches the totals above it, which
 * notifications a change sends, and how counts from the server and from the login are taken in.
 * The fixture enters the city and gives the player a lord before each test.
 */
#include "game/redtips/RedTips.h"

#include "core/TestCore.h"
#include "core/player/LoginStep.h"

#include <gtest/gtest.h>

namespace {

struct RedTipsTest : testing::Test {
    RedTipsTest() {
        core.enter<BaseScene>(SceneId::CityScene);
        tips.setHasLord(true);
    }

    template <class Code>
    void count(int& heard) {
        gNotificationCenter->addEventListener<Code>(scope, [&heard](const Code&) { ++heard; });
    }

    Scope scope;
    TestCore core;
    RedTips& tips = *gRedTips;
};

}  // namespace

TEST_F(RedTipsTest, TotalsFollowTheirParts) {
    tips.lord.canExchange.set(1);
    tips.lord.gemData.set(4);
    tips.lord.talentData.set(2);
    // The second value replaces the first, so the total is 1 + 3 + 2 = 6. The 1 shows in
    // canSpecial and in mountData, yet enters the total only once.
    tips.lord.gemData.set(3);
    EXPECT_EQ(tips.lord.canSpecial.get(), 1);
    EXPECT_EQ(tips.lord.mountData.get(), 1);
    EXPECT_EQ(tips.lord.totalNums.get(), 6);
    EXPECT_EQ(tips.enhance.totalNums.get(), 3) << "the strengthen hub shows the gems, too";
}

TEST_F(RedTipsTest, AChangeTellsItsTotalTwiceButTheMailOnce) {
    int guild = 0, help = 0, mail = 0;
    count<REDTIP_GUILD_IN_MAIN_UI_VIEW>(guild);
    count<REDTIP_GUILD_HELP_NUMS>(help);
    count<REDTIP_MAIL_UNREAD_TOTAL_NUMS>(mail);
    tips.guild.helpNums.set(5);
    tips.mail.systemNums.set(1);
    EXPECT_EQ(guild, 2);
    EXPECT_EQ(help, 1);
    EXPECT_EQ(mail, 1);
}

TEST_F(RedTipsTest, TheServerSetsCountsAndBadOnesAreNone) {
    tips.mail.battleNums.set(7);
    // The mail ends at 2 + 1 = 3, so the 7 set before is gone. The unreadable x and the negative
    // -4 leave nothing in the guild's total. The entry whose key is the number 3, not the text, is
    // passed over, or systemNums would be 9; the bare 5 must do no harm.
    tips.onRecvRedTips(Data::list({Data::map({{"k", "3"}, {"v", "2"}}), Data::map({{"k", "4"}, {"v", 1}}),
                                   Data::map({{"k", "5"}, {"v", "x"}}), Data::map({{"k", "6"}, {"v", -4}}),
                                   Data::map({{"k", "77"}, {"v", 1}}), Data::map({{"k", 3}, {"v", 9}}), 5}));
    EXPECT_EQ(tips.mail.systemNums.get(), 2);
    EXPECT_EQ(tips.mail.totalNums.get(), 3);
    EXPECT_EQ(tips.guild.totalNums.get(), 0);
}

TEST_F(RedTipsTest, AMemberOfAGuildGetsItsCountsAtTheLoginAndLosesThemWithIt) {
    const Data group = Data::map({{"tipNum", Data::map({{"help", 4}, {"gift", 2}})}});
    const auto& step = *LoginSteps::find("redTips");
    step.take(Data::map({{"group", group}}));
    EXPECT_EQ(tips.guild.totalNums.get(), 0) << "the player has no lord yet";
    // The same group now comes with a lord, so its counts are taken: 4 + 2 = 6.
    step.take(Data::map({{"group", group}, {"lord", Data::map({{"lv", 1}})}}));
    EXPECT_EQ(tips.guild.totalNums.get(), 6);
    tips.cleanGuildRedTip();
    EXPECT_EQ(tips.guild.helpNums.get(), 0);
    EXPECT_EQ(tips.guild.totalNums.get(), 0);
}
