/*
 * Drives avatars on a small made-up map inside a test game and reads the outcome from the node
 * tree: position, state, visible layers, placeholder and labels. Field plays the map, turning
 * cells into pixels and noting what the actors report to it. The usual course is enter(), then
 * waitForSheets(), then a walk, a change of look or an effect; some checks come before the wait on
 * purpose, to see what is shown while sheets are missing. The last test lets a thousand actors
 * come and go and compares the memory of the pictures.
 */
#include "game/camelot/avatars/views/CamelotActor.h"

#include "base/Files.h"
#include "base/TemporaryFolder.h"
#include "core/Edition.h"
#include "core/SystemSetting.h"
#include "engine/Resources.h"
#include "engine/drawing/ImageFile.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "game/TestGame.h"
#include "game/camelot/avatars/ActorAnimationManager.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

/// Cells of 40 x 40 in 14 rows; on one of them avatars are see-through.
class Field : public Node, public ActorMap {
public:
    static constexpr int rows = 14, cell = 40;

    // Gives the centre of a cell. Rows count from the top and pixels from the bottom, so cell {4,
    // 4} is at (4.5 * 40, 9.5 * 40) = (180, 380), and pixel2Gird leads from there back to {4, 4}.
    Vec2 gird2Pixel(int x, int y) const override {
        return {(float(x) + 0.5f) * cell, (float(rows - y) - 0.5f) * cell};
    }
    GridPoint pixel2Gird(Vec2 pixel) const override {
        return {int(pixel.x / cell), rows - 1 - int(pixel.y / cell)};
    }
    // The cell is a corner of the ring walked below, so each walk has to pass it.
    bool isTransparent(int x, int y) const override { return x == 8 && y == 8; }
    void lookAtPixel(Vec2 pixel, float) override { seen = pixel; }
    void pushTurning(const GridPoint&) override { ++turnings; }
    Node& getActorLayer() override { return *this; }

    Vec2 seen;
    int turnings = 0;
};

class CamelotActorTest : public testing::Test {
protected:
    CamelotActorTest() {
        game.login();
        field = &gSceneMgr->getScene().add(std::make_unique<Field>(), SceneMgr::TOP_LEVEL_2);
    }

    // enterMap takes the actor over and returns a reference to it in the field's tree. The
    // reference ends with the node, so it must not be used after removeChildren().
    CamelotActor& enter(const AvatarLook& look, GridPoint at, bool isPlayer = false) {
        auto& actor = CamelotActor::enterMap(
            *field, std::make_unique<CamelotActor>(ActorOptions{
                        .look = look, .texts = {.name = "Aldous", .title = "TT10"}, .isPlayer = isPlayer}));
        actor.mapMoveTo(*field, at.x, at.y);
        return actor;
    }
    // Takes 40 * 0.05 s = 2 s of game time. Decoding and frames alternate, so that loads which
    // start during the wait are finished too. Walks and effects go on meanwhile.
    void waitForSheets() {
        for (int i = 0; i < 40; ++i) {
            engine().pictures().finishDecoding();
            game.pass(0.05s);
        }
    }
    // Relies on the container of the layers being the first child of the figure. A node put in
    // front of it would make the layer counts meaningless.
    static Node& layers(CamelotActor& actor) { return *actor.child("figure")->children().front(); }
    static std::size_t visibleLayers(CamelotActor& actor) {
        return static_cast<std::size_t>(std::ranges::count_if(
            layers(actor).children(), [](const auto& layer) { return layer->isVisible(); }));
    }

    TestGame game;
    // The scene owns the field, and this pointer just refers to it. It can be set after the login
    // alone, as the scene is needed for it.
    Field* field;
    const AvatarLook knight{.clothes = 1004, .wing = 1204, .weapon = 1104};
};

}  // namespace

TEST_F(CamelotActorTest, AllThreeWalksTurnHimAndTakeAsLong) {
    CamelotActor& lord = enter(knight, {4, 4}, true);
    waitForSheets();
    const GridPath ring{{8, 4}, {8, 8, true}, {4, 8}, {4, 4}};
    // The three ways to walk the same ring, put into one signature so that one loop can check
    // them. The third has no callback to pass on.
    const std::function<void(std::function<void()>)> walks[] = {
        [&](auto done) { lord.mapRunPath(*field, ring, true, done); },
        [&](auto done) { lord.mapRunPath2(*field, ring, true, done); },
        [&](auto) {
            lord.mapRunQueuePath(*field, {{8, 4}, {8, 8}});
            lord.mapRunQueuePath(*field, {{4, 8}, {4, 4}});
            // The first path is being walked at once, so the second is the one that waits.
            EXPECT_EQ(lord.waitingPaths(), 1u);
        },
    };
    // Four sides of 4 cells with 40 pixels each make 640 pixels, divided by the speed.
    const double seconds = 4 * 4 * Field::cell / lord.getMoveSpeed();
    EXPECT_EQ(lord.computerRuntime({0, 0}, {3, 4}).time, 5 * lord.getMoveSpeed());
    for (const auto& walk : walks) {
        int done = 0;
        walk([&] { ++done; });
        std::set<int> directions;
        bool wasSeeThrough = false;
        const double start = game.clock.now();
        // The time limit ends the loop if he never comes to a stand, and the check of the duration
        // then fails.
        while (lord.getState() == "run" && game.clock.now() < start + 2 * seconds) {
            game.pass(0.03s);
            directions.insert(lord.getDirection());
            const float opacity = layers(lord).children().front()->opacity();
            // Collected over the whole walk, because he is see-through on a single cell and opaque
            // again at the end.
            wasSeeThrough |= opacity < 255;
        }
        EXPECT_NEAR(game.clock.now() - start, seconds, 0.3);
        EXPECT_TRUE(directions.contains(avatar::DIR_EAST) && directions.contains(avatar::DIR_SOUTH) &&
                    directions.contains(avatar::DIR_WEST) && directions.contains(avatar::DIR_NORTH));
        EXPECT_TRUE(wasSeeThrough);
        EXPECT_EQ(lord.getGirdPos(), (GridPoint{4, 4}));
        EXPECT_EQ(lord.order(), 4);
    }
    // One report in all, though two of the walks are given the ring with its marked corner.
    EXPECT_EQ(field->turnings, 1);
    EXPECT_EQ(field->seen, field->gird2Pixel(4, 4));
}

TEST_F(CamelotActorTest, AMountComesWhileHeWalksAndHeRidesOn) {
    CamelotActor& lord = enter(knight, {2, 2});
    EXPECT_EQ(lord.child("figure")->child("defaultIcon"), nullptr);
    waitForSheets();
    // Body, wing and weapon. With a mount there are five, as its upper and lower halves are layers
    // of their own.
    EXPECT_EQ(visibleLayers(lord), 3u);
    lord.mapRunPath2(*field, {{20, 2}});
    game.pass(0.2s);
    lord.change({.mount = 3, .weapon = 1104});
    EXPECT_TRUE(lord.bbHaveMounts());
    EXPECT_NE(lord.child("figure")->child("defaultIcon"), nullptr) << "until the sheet is there";
    const float before = lord.position().x;
    waitForSheets();
    EXPECT_EQ(lord.child("figure")->child("defaultIcon"), nullptr);
    EXPECT_EQ(visibleLayers(lord), 5u);
    // The 2 s of waiting must have carried him on; a change that stopped the walk would leave him
    // near the old place.
    EXPECT_GT(lord.position().x, before + 100);
    for (const auto& layer : layers(lord).children()) EXPECT_EQ(layer->scale(), (Vec2{1, 1}));

    // Parts left out of a change are kept, so mount, wing and clothes stay. The weapon is the
    // exception: left out, it is taken away.
    lord.change({});
    EXPECT_EQ(visibleLayers(lord), 4u) << "without a weapon he puts his own away";
}

TEST_F(CamelotActorTest, WhoMovesGivesUpHisStandingPictureAndIsSeenWhileHeChanges) {
    // Counts the loaded pictures by name, which shows whether the standing picture's memory has
    // been given back and not just whether it is hidden.
    const auto stills = [] {
        return std::ranges::count_if(engine().pictures().describe(),
                                     [](const auto& entry) { return entry.name.starts_with("lord_body_"); });
    };
    field->add(std::make_unique<CamelotActor>(ActorOptions{.look = knight}));
    waitForSheets();
    EXPECT_EQ(stills(), 1) << "who is on no map only stands";
    field->removeChildren();
    CamelotActor& lord = enter(knight, {4, 4});
    waitForSheets();
    EXPECT_EQ(stills(), 0);

    lord.change({.clothes = 1005, .weapon = 1104});
    // Checked before the new sheets can arrive: the old layers have to stay until then, or he
    // would vanish for a moment.
    EXPECT_EQ(visibleLayers(lord), 3u);
    waitForSheets();
    EXPECT_EQ(visibleLayers(lord), 3u);
    EXPECT_EQ(stills(), 0);
}

TEST_F(CamelotActorTest, WithoutPicturesOfHisMountHeStandsOnTheGround) {
    const TemporaryFolder folder;
    files::write(folder / "Mounts_2.png", writePng(Image(9, 9)));
    // The sheet can be read but lists no frames, so the load ends in an error instead of staying
    // open. The error is announced before the actor asks for the sheet.
    files::write(folder / "Mounts_2.plist", R"({"frames": {}})");
    engine().resources().addRootInFront(folder.path());
    game.expectError("加载动画帧失败 Mounts_2_");
    CamelotActor& lord = enter(knight, {4, 4});
    lord.change({.mount = 2, .weapon = 1104});
    waitForSheets();
    // The placeholder must go after a failure as well, or it would stand there for good.
    EXPECT_EQ(lord.child("figure")->child("defaultIcon"), nullptr);
    EXPECT_EQ(visibleLayers(lord), 3u);
}

TEST_F(CamelotActorTest, ASmallPackageShowsPlainLords) {
    // Set before the actor is made, because the look is already reduced on entering: weapon 2111
    // becomes 1101. A later change goes the same way, with 2110 becoming 1100 and mount 5 becoming
    // 1.
    gEdition->IS_SMALL_PKG = true;
    CamelotActor& lord = enter({.clothes = 2004, .wing = 2204, .weapon = 2111}, {4, 4});
    EXPECT_EQ(lord.look(), (AvatarLook{.clothes = 1001, .wing = 1201, .weapon = 1101}));
    lord.change({.mount = 5, .weapon = 2110});
    EXPECT_EQ(lord.look(), (AvatarLook{.clothes = 1001, .mount = 1, .wing = 1201, .weapon = 1100}));
    waitForSheets();
    EXPECT_EQ(visibleLayers(lord), 5u);
    EXPECT_TRUE(lord.mUILayer().children()[1]->children().empty()) << "titles need the full package";
}

TEST_F(CamelotActorTest, TheSettingsHideWhatTheyName) {
    CamelotActor& member = enter(knight, {2, 4});
    CamelotActor& stranger = enter(knight, {6, 4});
    const Data info = Data::map({{"needShow", true}});
    member.checkHide(true, info);
    stranger.checkHide(false);
    const auto seen = [&] { return std::pair{member.isVisible(), stranger.isVisible()}; };
    const Node* const plate = member.mUILayer().children()[1].get();

    EXPECT_EQ(seen(), (std::pair{true, true}));
    gSystemSetting->set(setting::camelotOnlyGuild, true);
    EXPECT_EQ(seen(), (std::pair{true, false}));
    gSystemSetting->set(setting::camelotHidePlayer, true);
    EXPECT_EQ(seen(), (std::pair{false, false}));
    gSystemSetting->set(setting::camelotHidePlayer, false);
    gSystemSetting->set(setting::camelotOnlyGuild, false);
    EXPECT_EQ(seen(), (std::pair{true, true}));
    gSystemSetting->set(setting::camelotHideTitle, true);
    EXPECT_FALSE(plate->isVisible());
    gSystemSetting->set(setting::camelotHideTitle, false);
    EXPECT_TRUE(plate->isVisible());
    // Copies of Data share one record, so this write through a copy reaches the member, who was
    // given info above. The stranger is hidden by the filter instead.
    Data(info).set("needShow", false);
    stranger.setFiltered(true);
    EXPECT_EQ(seen(), (std::pair{false, false}));
}

TEST_F(CamelotActorTest, TheSwordIsTakenOnceStepByStepAndTheLightEndsAWalk) {
    // Draws nothing and notes the calls, so that their order can be compared as a list.
    struct Sword : LostSword {
        void showCharge(bool shown) override { steps.push_back(shown ? "charge" : "no charge"); }
        void showSword(bool shown) override { steps.push_back(shown ? "sword" : "no sword"); }
        void showTakeEft() override { steps.push_back("taken"); }
        void showShake(bool shakes) override { steps.push_back(shakes ? "shake" : "no shake"); }
        std::vector<std::string> steps;
    } sword;
    CamelotActor& own = enter({.clothes = 1001, .weapon = 1101}, {4, 4}, true);
    CamelotActor& other = enter(knight, {8, 4});
    waitForSheets();
    int taken = 0, gone = 0;
    // Three calls, one sword: the other lord isn't the player's own actor, and the own one is
    // already busy when he is asked again.
    other.takeLostSword(&sword, [&] { ++taken; });
    own.takeLostSword(&sword, [&] { ++taken; });
    own.takeLostSword(&sword, [&] { ++taken; });
    EXPECT_EQ(visibleLayers(own), 0u) << "the effect shows him";
    other.mapRunPath2(*field, {{20, 4}});
    other.showTransferEffect([&] { ++gone; });
    // The effect stops the walk at once, so he is still on {8, 4} at the end, though the path led
    // to {20, 4}.
    EXPECT_EQ(other.getState(), "stand");
    // Four waits of 2 s give both effects 8 s to run out.
    for (int i = 0; i < 4; ++i) waitForSheets();
    // Has to stop the test here if there are too few steps, as the sort below reaches two elements
    // in.
    ASSERT_GT(sword.steps.size(), 2u);
    std::sort(sword.steps.begin(), sword.steps.begin() + 2);  // both begin half a second after the tap
    EXPECT_EQ(sword.steps,
              (std::vector<std::string>{"charge", "shake", "no shake", "no sword", "no charge", "taken"}));
    EXPECT_EQ(taken, 1);
    EXPECT_EQ(gone, 1);
    EXPECT_EQ(other.getGirdPos(), (GridPoint{8, 4}));
    // Body and weapon are shown again after the effect, and the weapon is the one he came with.
    EXPECT_EQ(visibleLayers(own), 2u);
    EXPECT_EQ(own.look().weapon, 1101);
}

TEST_F(CamelotActorTest, APeerageBadgeFollowsItsRecord) {
    Data peerage = Data::map({{"peerageLv", 3}, {"isShow", 1}});
    AvatarLabels labels({.name = "Aldous", .peerage = peerage, .showsPeerage = true}, false);
    const Node& badge = *labels.children()[2];
    EXPECT_EQ(badge.children().size(), 1u);
    peerage.set("peerageLv", 1);
    EXPECT_EQ(badge.children().size(), 1u) << "keeps the last one";
    peerage.set("isShow", 0);
    // The badge looks at its record while the game runs, so the change needs a moment to show.
    game.pass(0.1s);
    EXPECT_TRUE(badge.children().empty());
}

TEST_F(CamelotActorTest, ManyComeAndGoAndLeaveNothingBehind) {
    const auto textures = [] {
        std::size_t bytes = 0;
        // Unused pictures are freed first, so the sum covers just those that something still
        // holds.
        engine().pictures().freeUnused();
        for (const auto& entry : engine().pictures().describe()) bytes += entry.bytes;
        return bytes;
    };
    waitForSheets();
    const std::size_t before = textures();
    for (int round = 0; round < 20; ++round) {
        // The remainders mix the looks: i = 4 gives clothes 2001, wing 1205 and weapon 2101 on
        // cell {4, 4}, then mount 1 with weapon 1101. The change follows directly on entering, so
        // its sheets are asked for while the first ones are still on their way.
        for (int i = 0; i < 50; ++i)
            enter({.clothes = 1001 + i % 3 * 1000, .wing = 1201 + i % 5, .weapon = 1101 + i % 3 * 1000},
                  {i % 20, i % 12})
                .change({.mount = 1 + i % 4, .weapon = 1101});
        if (round % 5 == 0) waitForSheets();  // the others leave before their sheets have come
        field->removeChildren();
        game.pass(0.05s);
    }
    waitForSheets();
    EXPECT_TRUE(field->children().empty());
    // The manager keeps sheets for later use even without actors, and they would count as a
    // difference.
    gActorAnimation->releaseAll();
    EXPECT_EQ(textures(), before);
}
