/*
 * Checks the rules of research on a full game with its local server: which levels are owned,
 * shown, unlocked and studiable, and what finished levels add to the buffs. Requests go out
 * through the proxies, and the tests then read the result from TechnologyMgr and gBuffMgr. Each
 * request is followed by a short pass, since its answer arrives only while the game runs.
 */
#include "game/research/TechnologyMgr.h"

#include "core/player/User.h"
#include "game/TestGame.h"
#include "game/buffs/BuffMgr.h"
#include "game/lord/talent/HLordTalentCommand.h"
#include "game/research/HTechnologyCommand.h"
#include "net/ProxyManager.h"
#include "net/http/GameNetwork.h"

#include <gtest/gtest.h>

using namespace TechnologyMgr;

namespace {

/// The start state has an institute of level 3, TCM1 at 2, TCE1 at 1, and TCD1 on its way to level 1.
struct Scholar : TestGame {
    Scholar() { login(); }
    // The clock jumps over the 900 seconds that TCD1 needs, and the pass afterwards lets the
    // timers tick and complete the research.
    void waitForResearch() {
        clock.pass(900);
        pass(1.2s);
    }
    // The request goes out without asking checkTechnologyCanStudy first, so a test can also send
    // what the rules forbid.
    void study(const std::string& id, int lv) {
        _GPHP<HTechnologyProxy>()->requestStudyTechnology({.tech_id = id, .tech_lv = lv});
        pass(0.3s);
    }
    void studyAtOnce(const std::string& id) {
        _GPHP<HTechnologyProxy>()->requestImmediatelyStudyTechnology({.tech_id = id});
        pass(0.3s);
    }
};

}  // namespace

TEST(TechnologyRules, ALevelUnderResearchIsOwnedButNotShownAndBlocksOtherStudies) {
    Scholar game;
    EXPECT_EQ(ownedLevel("TCD1"), 1);
    EXPECT_EQ(shownLevel("TCD1"), 0);
    EXPECT_TRUE(checkTechnologyUnLock("TCD2", 1)) << "its prerequisite is the running level";
    // TCE1 is refused only because TCD1 is running; the same question is answered with yes once
    // the time is over.
    EXPECT_FALSE(checkTechnologyCanStudy("TCE1", 2));

    game.clock.pass(900);
    EXPECT_EQ(shownLevel("TCD1"), 1) << "by the clock, before any timer has ticked";
    EXPECT_TRUE(checkTechnologyCanStudy("TCE1", 2));
}

TEST(TechnologyRules, PrerequisitesInstituteAndCostsDecide) {
    Scholar game;
    game.waitForResearch();
    // The running research is over by now, so it cannot be the reason for a refusal. Each row
    // gives the level asked for, whether it is unlocked and whether it may be studied.
    const struct {
        const char* id;
        int lv;
        bool unlocked, studiable;
    } cases[] = {
        {"TCM2", 2, true, true},    // needs just the institute's level
        {"TCM2", 3, false, false},  // needs one more
        {"TCM1", 4, true, false},   // the same without prerequisites
        {"TCM3", 1, false, false},  // its prerequisite is a level short
        {"TCM1", 6, false, false},  // beyond the last level
    };
    for (const auto& [id, lv, unlocked, studiable] : cases) {
        EXPECT_EQ(checkTechnologyUnLock(id, lv), unlocked) << id << " " << lv;
        EXPECT_EQ(checkTechnologyCanStudy(id, lv), studiable) << id << " " << lv;
    }
    // The level costs 100 of G: the exact sum is enough, and one less is not.
    gUser->setItem("G", 100);
    EXPECT_TRUE(checkTechnologyCanStudy("TCM2", 1));
    gUser->setItem("G", 99);
    EXPECT_FALSE(checkTechnologyCanStudy("TCM2", 1));
}

TEST(TechnologyRules, TheServerRefusesWhatTheRulesForbidAndAddsUpTheBuffs) {
    Scholar game;
    game.study("TCE1", 2);
    EXPECT_EQ(ownedLevel("TCE1"), 1) << "one at a time";
    game.waitForResearch();
    game.study("TCE3", 1);
    game.studyAtOnce("TCE3");
    EXPECT_EQ(ownedLevel("TCE3"), 0) << "its prerequisite is missing";

    const double training = gBuffMgr->getCommonBuffById("10_spd_train");
    game.studyAtOnce("TCM1");
    // The third level of TCM1 adds 0.03 to the training speed.
    EXPECT_NEAR(gBuffMgr->getCommonBuffById("10_spd_train"), training + 0.03, 1e-9);
    game.studyAtOnce("TCM1");
    EXPECT_EQ(ownedLevel("TCM1"), 3) << "the institute is too low for the next";

    game.studyAtOnce("TCE1");
    game.studyAtOnce("TCE3");
    game.study("TCE3", 2);
    // The finished levels speed research up by 2 percent, so 150 seconds become about 147. The
    // tolerance of 1.5 allows for the time that has passed but would still notice a missing bonus.
    EXPECT_NEAR(secondsLeft("TCE3"), 150 / 1.02, 1.5);
    // A new start and login drop what the client held, so the running level has to come back from
    // the server: owned as 2, shown as 1.
    game.restart();
    game.login();
    EXPECT_EQ(ownedLevel("TCE3"), 2);
    EXPECT_EQ(shownLevel("TCE3"), 1);
}

TEST(TechnologyRules, StudiesAndTalentsShareABuff) {
    Scholar game;
    // Waits before reading, so that the answers to the requests just sent are included.
    const auto training = [&] {
        game.pass(0.3s);
        return gBuffMgr->getCommonBuffById("10_spd_train");
    };
    const double start = training();
    game.studyAtOnce("TCM1");
    _GPHP<HLordTalentProxy>()->requestStudyTalent("G1", /*unlock=*/false);
    EXPECT_NEAR(training(), start + 0.03 + 0.01, 1e-9);
    game.server.with([](localserver::World& world) {
        world.accounts.at(gNetwork->getToken()).state["bagView"]["item_list"].set("SR1", 1);
    });
    _GPHP<HLordTalentProxy>()->requestResetAllTalent(1);
    // The value is absolute: 0.06 from the three levels and 0.01 from the mount. The talent's 0.01
    // has to be gone.
    EXPECT_NEAR(training(), 0.07, 1e-9) << "three levels of the technology and his mount are left";
}
