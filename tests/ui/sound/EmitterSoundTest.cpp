/*
 * Runs the sound manager on a fake engine that writes each interesting call into a string, so a
 * test compares what reached the engine and in which order. The fake plays nothing: a test sets
 * isOver to say that a sound has ended, and passes time to let the waiting callbacks run.
 */
#include "ui/sound/EmitterSound.h"

#include "engine/TestEngine.h"

#include <gtest/gtest.h>

namespace {

struct FakeData : SoundData {
    bool isReady() const override { return true; }
};

/// Writes down what is asked of it. Files called "none" can't be read.
class FakeEmitters : public EmitterEngine {
public:
    explicit FakeEmitters(std::string& told) : told_(told) {}

    std::shared_ptr<SoundData> load(const std::string& path, int, int group) override {
        note("load " + path, group);
        return path == "none" ? nullptr : std::make_shared<FakeData>();
    }
    // Each emitter gets the same handle, which is the 7 in the expected strings.
    Handle create(const std::shared_ptr<SoundData>&) override { return 7; }
    void destroy(Handle emitter) override { note("destroy", emitter); }
    void play(Handle emitter, int, int) override { note("play", emitter); }
    void stop(Handle emitter) override { note("stop", emitter); }
    void setCursor(Handle, double seconds) override { note("cursor", int(seconds)); }
    void setGain(Handle, float, float) override {}
    void setPitch(Handle, float, float) override {}
    void setPriority(Handle, int) override {}
    void setGroup(Handle, int group) override { note("group", group); }
    void setParameter(Handle, int, float) override {}
    bool isPlaying(Handle) const override { return !isOver; }
    bool isDone(Handle) const override { return isOver; }
    void setGroupGain(std::uint32_t groups, float, float) override { note("gain", int(groups)); }
    float getGroupGain(int) const override { return 1; }
    void stopGroups(std::uint32_t) override {}
    void pauseGroups(std::uint32_t groups) override { note("pause", int(groups)); }
    void resumeGroups(std::uint32_t) override {}
    void suspend() override {}
    void resume() override {}

    // Set by the tests. It drives isPlaying and isDone together, so the two can't contradict each
    // other.
    bool isOver = false;

private:
    void note(const std::string& what, int number) { told_ += what + " " + std::to_string(number) + "; "; }
    std::string& told_;
};

class EmitterSound : public testing::Test {
protected:
    EmitterSound() {
        auto made = std::make_unique<FakeEmitters>(told);
        // The manager takes over the engine in the next line, so the plain pointer is kept for
        // tests that need to change isOver.
        emitters = made.get();
        services.make<EmitterSoundManger>(std::move(made));
    }
    std::string takeTold() { return std::exchange(told, {}); }

    TestEngine test;
    Services services;
    std::string told;
    FakeEmitters* emitters;
};

TEST_F(EmitterSound, LoadsAFileOnceForEachGroupWhileItIsHeld) {
    auto first = gEmitterSoundManger->loadSndData("a");
    // While first is held, a second request gives the same data and no load is noted. Another
    // group loads a copy of its own, and once first is let go the file is loaded again.
    EXPECT_EQ(gEmitterSoundManger->loadSndData("a"), first);
    EXPECT_NE(gEmitterSoundManger->loadSndData("a", {}, 2), first);
    first = nullptr;
    gEmitterSoundManger->loadSndData("a");
    EXPECT_EQ(gEmitterSoundManger->loadSndData("none"), nullptr);
    EXPECT_EQ(takeTold(), "load a 1; load a 2; load a 1; load none 1; ");

    // Groups reach the engine as bits: group 5 becomes 1 << 5, or 32, and the -1 noted for
    // suspending is a mask with all bits set. Group 32 would need a bit beyond the mask and is
    // refused.
    gEmitterSoundManger->setGroupVolume(1, 5);
    gEmitterSoundManger->suspendSound();
    EXPECT_EQ(takeTold(), "gain 32; pause -1; ");
    EXPECT_THROW(gEmitterSoundManger->stopGroupSound(32), std::invalid_argument);
}

TEST_F(EmitterSound, CallsEverybodyWhoWaitsForTheEnd) {
    EmitterMusic music(gEmitterSoundManger->loadSndData("a"), 2);
    // Throws away what loading and setting up have noted, so that the later check starts with
    // play.
    takeTold();
    std::string calls;
    music.waitDone([&] { calls += "first "; });
    music.waitDone([&] {
        calls += "second ";
        // Clears the music from inside one of its own callbacks, which the loop calling them has
        // to survive.
        music.clear();
    });
    music.play(0, 3);
    test.pass(1);
    EXPECT_EQ(calls, "");
    emitters->isOver = true;
    test.pass(0.2);
    EXPECT_EQ(calls, "first second ");
    // Without an emitter this must do nothing, so no second play follows the destroy.
    music.play();
    EXPECT_EQ(takeTold(), "cursor 3; play 7; destroy 7; ");
    // Music that has been cleared counts as ended, so a late caller is still called instead of
    // waiting for good.
    music.waitDone([&] { calls += "late"; });
    test.pass(0.2);
    EXPECT_EQ(calls, "first second late");
}

}  // namespace
