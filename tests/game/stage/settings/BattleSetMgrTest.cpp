/*
 * Sets battle switches, restarts the game and compares what is stored with what the sound really
 * does. Setting a switch stores it and acts on the music or effects at once, while a login only
 * reads it back.
 */
#include "game/stage/settings/BattleSetMgr.h"

#include "game/TestGame.h"
#include "game/stage/BattleMusicMgr.h"
#include "ui/sound/MusicManager.h"

#include <gtest/gtest.h>

TEST(BattleSetMgr, SwitchesAreStoredButThoseOfTheSoundActOnlyWhenSet) {
    TestGame game;
    // Stored before the login, as if left from an earlier session.
    game.store.set("SHOW_ATTACK_EFFECT", std::int64_t{2});
    game.login();
    // Nothing was stored for autoAdjust or showFps, so these are the values they start with: one
    // off, the other on.
    EXPECT_FALSE(gBattleSetMgr->isOn(BattleSwitch::autoAdjust));
    EXPECT_FALSE(gBattleSetMgr->isOn(BattleSwitch::showAttackEffect)) << "only 1 is on";
    EXPECT_TRUE(gBattleSetMgr->isOn(BattleSwitch::showFps));

    gBattleSetMgr->set(BattleSwitch::musicBgm, false);
    EXPECT_EQ(game.sound.music(), "");
    // The switch for the music is kept as a number, 0 for off.
    EXPECT_EQ(game.store.whole("BattleSetView"), 0);
    gBattleSetMgr->set(BattleSwitch::musicBgm, true);
    EXPECT_TRUE(game.sound.music().ends_with("castle.mp3"));

    for (const auto which :
         {BattleSwitch::showDropBlood, BattleSwitch::musicEffect, BattleSwitch::playDieEffect})
        gBattleSetMgr->set(which, false);
    EXPECT_FALSE(gMusic->playEffect("Battle_Win.mp3"));
    EXPECT_FALSE(gBattleMusicMgr->settings.canPlayDieEffect);

    // The store outlives the restart, but the sound starts afresh. The switch for effects
    // therefore still reads off while effects play, until it is set again.
    game.restart();
    game.login();
    EXPECT_FALSE(gBattleSetMgr->isOn(BattleSwitch::showDropBlood));
    EXPECT_FALSE(gBattleSetMgr->isOn(BattleSwitch::musicEffect));
    EXPECT_TRUE(gMusic->playEffect("Battle_Win.mp3"));
    EXPECT_TRUE(gBattleMusicMgr->settings.canPlayDieEffect);
}
