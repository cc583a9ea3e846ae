/*
 * Plays real files on a device from openSoundDevice() and judges by the handles it gives back:
 * lengths, volumes kept within 0 to 1, stopping, priorities, and silence for unusable files. A
 * handle whose sound is gone answers volume 0, which is how the tests see that a sound was stopped
 * or pushed out.
 */
#include "engine/device/SoundDevice.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <string>

namespace {

const std::string sounds = "assets/sounds/";
const std::string tune = sounds + "castle.mp3";  // long enough to play on while a test runs

}  // namespace

TEST(SoundDevice, GivesHandlesThatOutliveTheirSound) {
    const auto device = openSoundDevice();
    EXPECT_EQ(device->playEffect(sounds + "click_button_public.mp3").milliseconds(), 120);
    Sound music = device->playMusic(tune, 0.5f);
    Sound effect = device->playEffect(tune);
    EXPECT_EQ(music.milliseconds(), 30000);
    EXPECT_EQ(device->playEffect(tune, 3).volume(), 1);

    effect.loop();
    effect.setVolume(3);
    EXPECT_EQ(effect.volume(), 1);
    music.setVolume(-1);
    EXPECT_EQ(music.volume(), 0);

    // New music ends the old, so `music` is stale from here on and its stop() must leave `next`
    // alone.
    Sound next = device->playMusic(tune, 0.5f);
    music.stop();
    EXPECT_EQ(next.volume(), 0.5f) << "the old handle doesn't reach the new music";
    device->stopEffects(tune);
    EXPECT_EQ(effect.volume(), 0);
    EXPECT_EQ(next.volume(), 0.5f);
}

TEST(SoundDevice, TheLeastImportantSoundMakesRoom) {
    const auto device = openSoundDevice();
    Sound first = device->playEffect(tune), second = device->playEffect(tune);
    first.setPriority(1);
    for (Sound sound : {first, second}) sound.loop();
    // Two sounds and these 62 make 64, so one more has to push one out: `second`, whose priority
    // was not raised, while `first` has 1 and the others 2.
    for (int i = 0; i < 62; ++i) {
        Sound other = device->playEffect(tune);
        other.setPriority(2);
        other.loop();  // none ends before the test does
    }
    device->playEffect(tune);
    EXPECT_EQ(first.volume(), 1);
    EXPECT_EQ(second.volume(), 0);
}

TEST(SoundDevice, KeepsTimeWhereNothingCanBeHeard) {
    const char* driver = std::getenv("SDL_AUDIODRIVER");
    const std::string usual = driver ? driver : "";
    // The variable belongs to the whole process, so its old value is copied first and put back
    // below for later tests.
    setenv("SDL_AUDIODRIVER", "no such driver", 1);
    EXPECT_EQ(openSoundDevice()->playEffect(tune).milliseconds(), 30000);
    driver ? setenv("SDL_AUDIODRIVER", usual.c_str(), 1) : unsetenv("SDL_AUDIODRIVER");
}

TEST(SoundDevice, MissingAndDamagedFilesAreSilence) {
    const auto device = openSoundDevice();
    for (const std::string& path : {sounds + "missing.mp3", std::string("CMakeLists.txt")}) {
        device->preload(path);
        EXPECT_FALSE(device->playMusic(path));
        Sound nothing = device->playEffect(path);
        EXPECT_FALSE(nothing);
        nothing.setVolume(1);
    }
}
