/*
 * Checks that voiceEngine hands calls to its kit and the kit's events to its own listeners, and
 * that it is off when the kit or the key is missing.
 */
#include "ui/sound/VoiceEngine.h"

#include "base/Text.h"
#include "core/Edition.h"
#include "ui/sound/FakeKit.h"

#include <gtest/gtest.h>

namespace {

TEST(VoiceEngine, PassesEverythingToAKitThatHasAKey) {
    Services services;
    Edition& edition = services.make<Edition>();
    edition.voiceKey = "key";
    edition.voiceSecret = "secret";
    auto made = std::make_unique<FakeKit>();
    // Taken before the move: the engine gets the pointer, but the kit itself stays at the same
    // place in memory.
    FakeKit& kit = *made;
    auto& voice = services.make<voiceEngine>(std::move(made));
    EXPECT_EQ(kit.opened, "key/secret");
    // 4 is the length of "room", as FakeKit returns it.
    EXPECT_EQ(voice.call(&VoiceKit::joinConference, "room"), 4);
    voice.call(&VoiceKit::setSpeakerMute, true);
    EXPECT_EQ(voice.call(&VoiceKit::getSpeakerMute), true);

    std::string heard;
    const Scope scope;
    voice.conferenceEvent.connect(scope, [&](int type, int error) { heard = text::of(type, " ", error); });
    kit.conferenceEvent(3, 1);
    EXPECT_EQ(heard, "3 1");
}

TEST(VoiceEngine, IsOffWithoutAKitOrAKey) {
    Services services;
    services.make<Edition>();
    EXPECT_FALSE(voiceEngine().call(&VoiceKit::joinConference, "room"));
    // Edition has been given no key here, so having a kit is not enough.
    auto& voice = services.make<voiceEngine>(std::make_unique<FakeKit>());
    EXPECT_FALSE(voice.isSDKValid());
}

}  // namespace
