/*
 * Loads animation sheets through ActorAnimationManager with a test core, a service container and a
 * log of the loaded signal. Requests are asynchronous: a first getAnimationAsync returns null,
 * deliver() completes the decoding and runs a frame, and after that the frames can be read and the
 * signal has been heard. The second test puts made-up sheets into a temporary folder, one complete
 * and one with a single frame.
 */
#include "game/camelot/avatars/ActorAnimationManager.h"

#include "base/Files.h"
#include "base/LoggedErrors.h"
#include "base/TemporaryFolder.h"
#include "base/Text.h"
#include "core/TestCore.h"
#include "engine/Resources.h"
#include "engine/drawing/ImageFile.h"
#include "engine/drawing/Pictures.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;

namespace {

class ActorAnimationTest : public testing::Test {
protected:
    ActorAnimationTest() {
        services_.make<ActorAnimationManager>();
        gActorAnimation->loaded.connect(scope_,
                                        [this](ActorKind, const std::string& id) { loaded_.push_back(id); });
    }
    // The order matters: the frame hands on what has been decoded, and run first it would find the
    // pictures unfinished.
    void deliver() {
        engine().pictures().finishDecoding();
        core_.frame();
    }

    // Members are destroyed from the last to the first, so the scope of the connection goes before
    // the services, and these before the core they run on.
    TestCore core_;
    Services services_;
    Scope scope_;
    std::vector<std::string> loaded_;
};

}  // namespace

TEST_F(ActorAnimationTest, ASheetIsLoadedOnceForAllUntilItsKindIsReleased) {
    const ActorAnimation up{ActorKind::Mounts, "3", "mrun", 4, "up"};
    const ActorAnimation bottom{ActorKind::Mounts, "3", "mrun", 4, "bottom"};
    EXPECT_EQ(gActorAnimation->getAnimationAsync(up), nullptr);
    // Both halves of the mount come from one sheet, so the second request starts no load of its
    // own and the signal is heard once.
    EXPECT_EQ(gActorAnimation->getAnimationAsync(bottom), nullptr);
    deliver();
    EXPECT_THAT(loaded_, ElementsAre("3"));
    ASSERT_NE(gActorAnimation->getAnimation(up), nullptr);
    EXPECT_EQ(gActorAnimation->getAnimation(bottom)->frames.size(), 24u);
    // With true as the second argument the frames are there at once, without deliver().
    EXPECT_EQ(gActorAnimation->getAnimation({ActorKind::NPC, "model_10002", "fun"}, true)->frames.size(),
              59u);

    gActorAnimation->releaseAll();
    EXPECT_EQ(gActorAnimation->getAnimation(up), nullptr);
    gActorAnimation->loadAnimationAsync(ActorKind::Wing, "1201");
    gActorAnimation->releaseAll(ActorKind::Wing);
    deliver();
    EXPECT_FALSE(gActorAnimation->isLoaded(ActorKind::Wing, "1201")) << "released on its way";
}

TEST_F(ActorAnimationTest, ADeliveredSheetIsShownAndOneThatLacksAFrameIsReportedOnce) {
    const TemporaryFolder folder;
    const auto putSheet = [&](const std::string& name, const std::string& frames) {
        files::write(folder / (name + ".png"), writePng(Image(9, 9)));
        files::write(folder / (name + ".plist"), R"({"frames": {)" + frames + "}}");
    };
    std::string frames;
    // Builds names such as Wing_1202_run_2_001.png and Wing_1202_run_2_016.png. With 16 + 32 + 24
    // + 32 = 104 frames in each of the directions 2 to 4, the sheet lists 312.
    for (const auto& [action, count] : {std::pair{"run", 16}, {"stand", 32}, {"mrun", 24}, {"mstand", 32}})
        for (int direction = 2; direction <= 4; ++direction)
            for (int frame = 1; frame <= count; ++frame)
                frames += text::of(frames.empty() ? "" : ",", "\"Wing_1202_", action, '_', direction,
                                   frame < 10 ? "_00" : "_0", frame,
                                   R"(.png": {"frame": {"x": 3, "w": 3, "h": 3}})");
    putSheet("Wing_1202", frames);
    // The first frame is there and the second is missing, which is the name expected in the error
    // below.
    putSheet("Actor_1002", R"("Actor_1002_mrun_2_001.png": {"frame": {"w": 3, "h": 3}})");
    // In front of the other roots, so these files win over assets of the same name.
    engine().resources().addRootInFront(folder.path());

    gActorAnimation->loadAnimationAsync(ActorKind::Wing, "1202");
    deliver();
    const auto run = gActorAnimation->getAnimation({ActorKind::Wing, "1202", "run", 3});
    ASSERT_NE(run, nullptr);
    EXPECT_EQ(run->frames.size(), 16u);
    // The x of 3 comes from the sheet, and the y that it leaves out reads as 0.
    EXPECT_EQ(run->frames.back().part, (Rect{3, 0, 3, 3}));
    loaded_.clear();

    LoggedErrors errors;
    for (int tries = 0; tries < 2; ++tries) {
        gActorAnimation->loadAnimationAsync(ActorKind::Actor, "1002");
        deliver();
    }
    EXPECT_THAT(errors.take(), ElementsAre(StartsWith("加载动画帧失败 Actor_1002_mrun_2_002.png")));
    EXPECT_THAT(loaded_, IsEmpty());
}
