/*
 * Works the battle setting views by taps and checks when a choice takes hold: the combat settings
 * at btnConfirm, the effect switches at the tap itself, and the music tuning while sounds are
 * being played. Each test logs in first, and open lets 0.7 s pass before the taps that follow. The
 * listeners hang on a Scope declared after the game, so they end before it does.
 */
#include "core/messages/GlobalEvent.h"
#include "game/TestGame.h"
#include "game/stage/BattleMusicMgr.h"
#include "game/stage/settings/BattleSetMgr.h"
#include "game/stage/settings/BattleSettingMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/sound/MusicManager.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

class BattleSettingViews : public testing::Test {
protected:
    BattleSettingViews() { game.login(); }
    void open(const ViewArguments& view) {
        gSceneMgr->getScene().openView(view);
        game.pass(0.7s);
    }

    TestGame game;
    Scope listener;
};

TEST_F(BattleSettingViews, CombatSettingsActOnlyWhenConfirmed) {
    int confirmed = 0;
    gEvent->addTaskListener<BATTLE_SETTING_EVENT>(listener, [&](const auto&) { ++confirmed; });
    open(BattleSet{});
    game.tap("word_frameRate");
    game.tap("btnClose");
    open(BattleSet{});
    game.tap("word_sound");
    EXPECT_TRUE(gMusic->areEffectsAllowed());

    game.tap("btnConfirm");
    EXPECT_FALSE(gMusic->areEffectsAllowed());
    // The first visit tapped word_frameRate but left by btnClose, so showFps is still on;
    // confirming the second visit brings the single event.
    EXPECT_TRUE(gBattleSetMgr->isOn(BattleSwitch::showFps));
    EXPECT_EQ(confirmed, 1);
    EXPECT_FALSE(game.has("btnConfirm"));
}

TEST_F(BattleSettingViews, EffectSwitchesActAtEachTap) {
    std::vector<bool> bars;
    gEvent->addTaskListener<SHOW_TEAM_BLOOD_BAR>(
        listener, [&](const SHOW_TEAM_BLOOD_BAR& event) { bars.push_back(event.show); });
    open(BattleEffectSetting{});
    game.tap("word_HPdisplay");
    EXPECT_FALSE(gBattleSetMgr->isOn(BattleSwitch::showBloodBar));
    game.tap("btnClose");
    open(BattleEffectSetting{});
    // The first opening sends true and the tap sends false; the second opening finds the bars off
    // and sends nothing.
    EXPECT_THAT(bars, testing::ElementsAre(true, false)) << "opening tells only of bars that are on";
}

TEST_F(BattleSettingViews, TuningFollowsTheFilesOfTheBattleAndRefusesBadDurations) {
    BattleSoundSettings& settings = gBattleMusicMgr->settings;
    settings.musicDuration.clear();
    open(BattleMusicSetting{});
    game.tap("word_S3Sound");
    EXPECT_FALSE(settings.canPlayCavalrymanEffect);
    game.tap("musicVolume.btnMinus");
    EXPECT_FLOAT_EQ(gMusic->bgMusic().volume(), 0.99f);

    // The view is already open here: a sound played now must still get its row.
    gBattleMusicMgr->playEffectLimited(BattleSound::block, "block_2.mp3");
    game.tap("block_2.play");
    EXPECT_THAT(game.sound.played.back().path, testing::EndsWith("/block_2.mp3"));
    game.tap("block_2.allowed");
    EXPECT_FALSE(settings.mayPlay("block_2.mp3"));
    game.tap("block_2.duration");
    game.type("0");
    game.type("x");
    // Neither 0 nor x is taken as a duration, so the 1200 stays.
    EXPECT_EQ(settings.musicDuration["block_2.mp3"], 1200);
    EXPECT_THAT(game.text("prompt"), testing::HasSubstr("Please enter a number"));
}

}  // namespace
