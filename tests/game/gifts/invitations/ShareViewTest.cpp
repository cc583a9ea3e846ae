/*
 * Follows the offer to invite friends from the check that opens it, which depends on a mark in the
 * local data, to the platform calls that its button makes.
 */
#include "core/LocalData.h"
#include "game/SoundScreen.h"
#include "game/activity/ActivityMgr.h"
#include "game/city/FirstOffers.h"
#include "game/gifts/invitations/InvitationMessages.h"
#include "game/platform/TestStore.h"

#include <gtest/gtest.h>

#include <algorithm>

TEST(SocialInvite, IsOfferedOnceAfterALoginAndLeadsToTheNetwork) {
    TestStore game("ZintGooglePlay");
    game.login();
    gUser->getModuleData("lordInfo").set("lv", 13);
    // The level alone doesn't bring the offer: the mark of a fresh login is missing.
    gActivityMgr->friends.checkInviteFriend();
    EXPECT_FALSE(gActivityMgr->getView<InviteToGame>()) << "the player has not come anew";
    gLocal->set(firstEnterCity, 1);
    gActivityMgr->friends.checkInviteFriend();
    game.pass(1s);
    EXPECT_EQ(game.text("labelTitle"), "Play with Friends");
    EXPECT_EQ(game.part("friends").children().size(), 3u);
    // Each tap makes one platform call, and the window stays open.
    for (int i = 0; i < 2; ++i) game.tap("btnInvite");
    EXPECT_EQ(game.calls("invateFriend").size(), 2u);
    EXPECT_TRUE(gActivityMgr->getView<InviteToGame>());
    // The offer has used up the mark, so another check needs a new login.
    EXPECT_EQ(gLocal->get(firstEnterCity), 0);
}
