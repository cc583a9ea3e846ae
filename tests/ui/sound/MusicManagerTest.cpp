/*
 * Runs the music manager against a sound device that records what it is asked to play, and checks
 * which pieces start, how loud they are and when they pause. Tests act through gMusic and
 * gSystemSetting and then read the list of played sounds, in which music and effects share one
 * order of starting.
 */
#include "ui/sound/MusicManager.h"

#include "core/LocalData.h"
#include "core/SystemSetting.h"
#include "engine/TestEngine.h"

#include <gtest/gtest.h>

namespace {

class MusicManagerTest : public testing::Test {
protected:
    MusicManagerTest() {
        services.make<LocalData>();
        services.make<SystemSetting>();
        services.make<MusicManager>();
    }

    TestEngine test;
    // Declared after the engine, so the services are destroyed before it.
    Services services;
    const std::vector<RecordingSound::Played>& played = test.sound.played;
};

TEST_F(MusicManagerTest, MusicIsAsLoudAsThePlayerWantsIt) {
    gSystemSetting->set(setting::bgMusic, false);
    gMusic->playMusic("castle.mp3");
    gMusic->setBackgroundMusicVolume(0.8f);
    EXPECT_EQ(played[0].volume, 0) << "silent from the start, also in the city";

    gSystemSetting->set(setting::bgMusic, true);
    EXPECT_FLOAT_EQ(played[0].volume, 0.8f) << "heard at once";
    // The setting is a percentage of the volume asked for: 50 of 0.8 is 0.4.
    gSystemSetting->set(setting::bgMusicVol, 50);
    EXPECT_FLOAT_EQ(played[0].volume, 0.4f);
    // 0.35 at 50 percent means 0.7 in full, so the 0.8 set for the piece before does not carry
    // over.
    gMusic->playMusic("warbg.mp3");
    EXPECT_FLOAT_EQ(played[1].volume, 0.35f);

    gSystemSetting->set(setting::EffectVol, 20);
    gMusic->playEffect("click_button_public.mp3");
    EXPECT_FLOAT_EQ(played[2].volume, 0.2f);
}

TEST_F(MusicManagerTest, TheSameMusicGoesOn) {
    gMusic->playMusic("no such piece.mp3");
    gMusic->playMusic("castle.mp3");
    gMusic->playMusic("no such piece.mp3");
    ASSERT_EQ(played.size(), 1) << "the castle's music stands for a missing one";

    // After a stop the same piece starts anew, as a second entry.
    gMusic->stopMusic();
    gMusic->playMusic("castle.mp3");
    EXPECT_EQ(played.size(), 2);
    // Forbidding music leaves the piece that is under way playing.
    gMusic->allowMusic(false);
    gMusic->playMusic("warbg.mp3");
    EXPECT_TRUE(played[1].playing);
}

TEST_F(MusicManagerTest, AMissingEffectIsSkipped) {
    EXPECT_FALSE(gMusic->playEffect("no such sound.mp3"));
    gMusic->allowEffects(false);
    EXPECT_FALSE(gMusic->playEffect("click_button_public.mp3"));
    EXPECT_TRUE(played.empty());
}

TEST_F(MusicManagerTest, IsQuietInTheBackground) {
    gMusic->playMusic("castle.mp3");
    test.phone.raise(Phone::toBackground);
    test.phone.deliver();
    EXPECT_TRUE(test.sound.paused);
    test.phone.raise(Phone::toForeground);
    test.phone.deliver();
    EXPECT_FALSE(test.sound.paused);
}

}  // namespace
