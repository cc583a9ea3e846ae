#include "game/camelot/avatars/ActorAnimationManager.h"

#include "base/Files.h"
#include "base/LoggedErrors.h"
#include "base/TemporaryFolder.h"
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
    void deliver() {
        engine().pictures().finishDecoding();
        core_.frame();
    }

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
    EXPECT_EQ(gActorAnimation->getAnimationAsync(bottom), nullptr);
    deliver();
    EXPECT_THAT(loaded_, ElementsAre("3"));
    ASSERT_NE(gActorAnimation->getAnimation(up), nullptr);
    EXPECT_EQ(gActorAnimation->getAnimation(bottom)->frames.size(), 24u);
    EXPECT_EQ(gActorAnimation->getAnimation({ActorKind::NPC, "model_10002", "fun"}, true)->frames.size(),
              59u);

    gActorAnimation->releaseAll();
    EXPECT_EQ(gActorAnimation->getAnimation(up), nullptr);
    gActorAnimation->loadAnimationAsync(ActorKind::Wing, "1201");
    gActorAnimation->releaseAll(ActorKind::Wing);
    deliver();
    EXPECT_FALSE(gActorAnimation->isLoaded(ActorKind::Wing, "1201")) << "released on its way";
}

TEST_F(ActorAnimationTest, ADeliveredSheetThatLacksAFrameIsReportedOnce) {
    const TemporaryFolder folder;
    files::write(folder / "Actor_1002.png", writePng(Image(9, 9)));
    files::write(folder / "Actor_1002.plist",
                 R"({"frames": {"Actor_1002_mrun_2_001.png": {"frame": {"w": 3, "h": 3}}}})");
    engine().resources().addRootInFront(folder.path());
    LoggedErrors errors;
    for (int tries = 0; tries < 2; ++tries) {
        gActorAnimation->loadAnimationAsync(ActorKind::Actor, "1002");
        deliver();
    }
    EXPECT_THAT(errors.take(), ElementsAre(StartsWith("加载动画帧失败 Actor_1002_mrun_2_002.png")));
    EXPECT_THAT(loaded_, IsEmpty());
}
