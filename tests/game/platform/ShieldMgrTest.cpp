/*
 * Checks what gShieldMgr and bolFuncWork answer as the fields of gEdition change. Both tests write
 * the edition first, then call reset(), and only then ask for the new answer.
 */
#include "game/platform/ShieldMgr.h"

#include "core/Edition.h"
#include "core/language/LangManager.h"
#include "game/TestGame.h"
#include "game/hud/ButtonRules.h"
#include "game/platform/PlatformMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

TEST(ShieldMgr, OnlyThePartnersHideTheTranslation) {
    TestGame game;
    for (const auto& [channel, hides] :
         {std::pair{"ZINTPasko", true}, {"ZintGooglePlay", false}, {"ZINTTirrel", true}}) {
        gEdition->GAME_CHANNEL = channel;
        gShieldMgr->reset();
        EXPECT_EQ(gShieldMgr->isHideTranslateBtn(), hides) << channel;
    }
}

TEST(ShieldMgr, TheEditionsSwitchAloneHidesTheDownloadFromAShopsExaminers) {
    TestGame game(TestGame::Begin::AtBoot, {.edition = "IOS", .system = "ios"});
    // The server is gone before the boot reaches the manager, so the first answer has to come
    // without it.
    game.server.goAway();  // with the version file
    while (!gShieldMgr) game.pass(0.1s);
    EXPECT_FALSE(gShieldMgr->isIOSReviewe());
    game.server.comeBack();
    game.login();
    EXPECT_TRUE(bolFuncWork("DOWNLOAD_REWARD"));

    // Between the two answers for DOWNLOAD_REWARD just this switch changes; the player stays
    // logged in.
    gEdition->isStoreReview = true;
    gShieldMgr->reset();
    EXPECT_FALSE(bolFuncWork("DOWNLOAD_REWARD"));
    gSceneMgr->getScene().openView(BigPackageMain{});
    game.pass(0.5s);
    EXPECT_THAT(game.tree(), testing::HasSubstr(_T("word_funnOpen").text));
}
