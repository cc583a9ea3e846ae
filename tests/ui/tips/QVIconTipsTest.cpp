/*
 * Opens tips panels over a city scene and checks what they say, how large they are, where they
 * stand beside a node and which touches close them. Panels come up through gTips, either straight
 * from a test or by a tap on an icon, and their texts are gathered by walking the node tree. Many
 * expected words and numbers belong to the game's data, so a change there can call for a change
 * here.
 */
#include "ui/tips/QVIconTips.h"

#include "base/LoggedErrors.h"
#include "core/TestCore.h"
#include "core/player/User.h"
#include "engine/nodes/Touches.h"
#include "engine/text/Label.h"
#include "engine/widgets/PushButton.h"
#include "game/hero/HeroMessages.h"
#include "game/hero/SkillTables.h"
#include "game/lord/LordMessages.h"
#include "ui/icons/QVIcons.h"
#include "ui/tips/TipsPanel.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

using testing::Contains;
using testing::IsEmpty;
using testing::Not;

class QVIconTipsTest : public testing::Test {
protected:
    // Expects a panel to be up after the frame. The reference is good only while that panel
    // exists, so take it anew after a tap.
    QVIconTips& open(const ViewArguments& data) {
        gTips->show({.data = data, .obj = scene});
        core.frame();
        return *gTips->shown();
    }
    void tap(Vec2 point) {
        // Two frames pass, so that what the touch sets off has happened before the test looks.
        core.engine.touches().tap(point);
        core.frame();
        core.frame();
    }
    /// What the player reads, from the top down.
    std::vector<std::string> textsOf(const ViewArguments& data) {
        std::vector<std::string> texts;
        collect(open(data), texts);
        return texts;
    }
    static void collect(const Node& node, std::vector<std::string>& texts) {
        // A node's own text comes before those of its children, so the order is that of the tree.
        if (const auto* label = dynamic_cast<const Label*>(&node)) texts.push_back(label->text());
        for (const auto& child : node.children()) collect(*child, texts);
    }

    TestCore core;
    BaseScene& scene = core.enter(SceneId::CityScene);
};

TEST_F(QVIconTipsTest, EveryPanelOpens) {
    LoggedErrors errors;
    for (const auto& [name, kind] : TipsPanels::all()) {
        EXPECT_GT(open(kind.sample).size().height, 0) << name;
        // Errors are taken after each panel, so that a failure names the panel that caused it.
        EXPECT_THAT(errors.take(), IsEmpty()) << name;
    }
}

TEST(QVIconTips, StandsBesideTheNode) {
    // The panel keeps 20 from the node: 460 - 20 - 370 = 70. With the node at 260 that would be
    // negative, so the panel goes to the right: 260 + 80 + 20 = 360. Its top is level with the
    // node's, 360 + 80 = 440, but is raised to 320 when a panel 300 high would otherwise sink too
    // low. For a button the top is at the node's lower edge, 360, and is raised no further than to
    // 300.
    struct {
        Rect node;
        Size panel;
        bool isButton;
        // The panel's upper left corner, with y growing upwards.
        Vec2 place;
    } const cases[] = {
        {{460, 360, 80, 80}, {370, 300}, false, {70, 440}},  // left of it, at the same height
        {{450, 360, 80, 80}, {410, 300}, false, {20, 440}},  // exactly enough room
        {{260, 60, 80, 80}, {370, 300}, false, {360, 320}},  // right of it, above the lower edge
        {{460, 360, 80, 80}, {370, 300}, true, {70, 360}},   // hangs below
        {{460, 60, 80, 80}, {370, 300}, true, {70, 300}},    // as far as there is room
    };
    for (const auto& [node, panel, isButton, place] : cases)
        EXPECT_EQ(QVIconTips::getShowPos(node, panel, isButton), place) << node.x << " " << node.y;
}

TEST_F(QVIconTipsTest, ATapOnAnotherIconChangesThePanel) {
    // The first letter of the id chooses the place: PW2 stands at x 600, EXPH3 at 900.
    for (const char* id : {"PW2", "EXPH3"})
        scene.add(createIcon({.id = id}, {.tips = ShowTips{}}))
            .setPosition({id[0] == 'P' ? 600.0f : 900.0f, 600});
    tap({600, 600});
    ASSERT_TRUE(gTips->shown());
    EXPECT_THROW(QVIconTips({}), std::logic_error) << "there is one at a time";

    // A single tap has to do both: close the panel of the first icon and open that of the second.
    tap({900, 600});
    std::vector<std::string> texts;
    ASSERT_TRUE(gTips->shown());
    collect(*gTips->shown(), texts);
    EXPECT_THAT(texts, Contains("Great Hero Scroll"));

    tap({10, 10});
    EXPECT_FALSE(gTips->shown());
}

TEST_F(QVIconTipsTest, AnUnknownKindIsEmptyAndGoesWithTheNextTouch) {
    // A type local to this test, so no panel can be known for it. Something without size is still
    // shown, and has to go away like a real panel.
    struct Unknown {};
    EXPECT_EQ(open(Unknown{}).size(), Size{});
    tap({10, 10});
    EXPECT_FALSE(gTips->shown());
}

TEST_F(QVIconTipsTest, ALabelFitsItsText) {
    const std::string line(60, 'w');
    std::string page;
    for (int i = 0; i < 40; ++i) page += line + "\n";
    // The bounds are 70 by 40 at the least and 450 by 506 at the most. Sixty wide letters reach
    // the full width and must wrap; forty such lines reach the full height. Where least and most
    // differ, the exact size is left to the font.
    struct {
        const char* name;
        std::string text;
        Size least, most;
    } const cases[] = {{"nothing", "", {70, 40}, {70, 40}},
                       {"a word", "a", {70, 40}, {70, 50}},
                       {"a long line", line, {450, 50}, {450, 90}},
                       {"a long text", page, {450, 506}, {450, 506}}};
    for (const auto& [name, text, least, most] : cases) {
        const Size size = open(LabelTips{Finished{text}}).size();
        EXPECT_TRUE(size.width >= least.width && size.width <= most.width) << name << " " << size.width;
        EXPECT_TRUE(size.height >= least.height && size.height <= most.height) << name << " " << size.height;
    }
}

TEST_F(QVIconTipsTest, ItemsTellTheirValues) {
    EXPECT_THAT(textsOf(DailyTaskTips{.reward = {{"SG", 1}, {"RESR1", 1}}, .show = true}),
                testing::IsSupersetOf({"Your army attacks harder for an hour: Magic attack:10% Attack:10%",
                                       "Holds 1,000 food."}));
}

TEST_F(QVIconTipsTest, EquipmentWithItsGems) {
    const Data piece =
        Data::map({{"id", "EQ3_2"}, {"eq_idu", "e1"}, {"gem_s", 2}, {"gem", Data::map({{"1", "GEM1_5"}})}});
    // The record is filed under "2" and has the eq_idu "e1", which the tips below name. It has one
    // gem while gem_s is 2, and one of the expected texts is that of an empty slot.
    gUser->updateModuleData("lordInfo", Data::map({{"equip_on", Data::map({{"2", piece}})}}));
    int takenOff = 0;
    const EquipTips tips{"e1", "EQ3_2", true, 2, [&] { ++takenOff; }};
    EXPECT_THAT(textsOf(tips),
                testing::IsSupersetOf({"Attack", "5%", "+8%", "Empty slot", "Needs gear of level 60",
                                       "Needs gear of level 80", "Take off"}));

    // A std::function, because the lambda has to call itself by name. It searches depth first and
    // gives nullptr if no node is called btnWear.
    std::function<Node*(Node&)> find = [&](Node& node) -> Node* {
        if (node.name() == "btnWear") return &node;
        for (const auto& child : node.children())
            if (Node* found = find(*child)) return found;
        return nullptr;
    };
    // The point lies in the button's own coordinates and is turned into a place on the screen, so
    // the test does not depend on where the panel stands.
    tap(find(*gTips->shown())->toScreen({80, 25}));
    EXPECT_EQ(takenOff, 1);
    EXPECT_TRUE(gTips->shown()) << "the action closes it";
    // A touch away from the button closes the panel without running the action a second time.
    tap(gTips->shown()->toScreen({200, 300}));
    EXPECT_EQ(takenOff, 1);
    EXPECT_FALSE(gTips->shown());

    // The empty map takes the worn piece out of the record; the same tips must still open and tell
    // of an effect.
    gUser->updateModuleData("lordInfo", Data::map());
    EXPECT_THAT(textsOf(tips), Contains("3%")) << "its record has gone, its effects have not";
}

TEST_F(QVIconTipsTest, SkillsTellOfTheNextLevelUntilTheTop) {
    // Level 2 deals 16 and the level after it 24; both stand in one panel.
    EXPECT_THAT(textsOf(SkillTips{"SK501_H1", 2}),
                testing::IsSupersetOf({"Magic damage: 16 and a share of the hero's magic attack",
                                       "Magic damage: 24 and a share of the hero's magic attack"}));
    // Level 9 is the top of this skill, so the heading for a further level is missing.
    EXPECT_THAT(textsOf(SkillTips{"SK501_H1", 9}), Not(Contains("Next level")));
    EXPECT_THAT(textsOf(SkillTips{"SK509_H2", 1, false, true}),
                testing::IsSupersetOf({"Health: 10%, defence: 4%", "Needs military rank 8"}));
}

TEST_F(QVIconTipsTest, ABuffsTextGetsAllItsValues) {
    EXPECT_THAT(
        textsOf(SkillTips{"SK543_H9", 1}),
        Contains("For 4 seconds the enemies lose 2% health a second and take 10% more magic damage."));
    // Each buff is tried once, with the first skill that has it: insert tells false for a repeat.
    // It stands last in the condition so that a row skipped for another reason does not use up its
    // buff.
    std::set<std::string> buffs;
    for (const auto& [key, row] : skills)
        if (!row.buffid_lv.empty() && !row.skid.starts_with("SK2") &&
            buffs.insert(skill::getSkillBuffId(row)).second) {
            // A brace left in a text would be a placeholder that got no value.
            EXPECT_THAT(textsOf(SkillTips{row.skid, 1}), testing::Each(Not(testing::HasSubstr("{")))) << key;
        }
}

TEST_F(QVIconTipsTest, HeroesShareInTheLordsAttributes) {
    // ElementsAre allows no further label and no other order, so each name has to be followed by
    // its value.
    EXPECT_THAT(textsOf(HeroAttrTips{"H1"}),
                testing::ElementsAre("Share in the lord's attributes", "Attack:", "0", "Defence:", "0.09",
                                     "Magic attack:", "0.2", "Magic defence:", "0.14", "Health:", "0.43"));
}

TEST_F(QVIconTipsTest, DoubleRewardsCountDownToTheirEnd) {
    const auto last = [](const std::vector<std::string>& texts) { return texts.back(); };
    open(DoubleRewardTips{.title = "word_reward", .time = getServerTime() + 60});
    core.pass(2);
    std::vector<std::string> texts;
    // Read from the panel that is already up, since textsOf would open a new one. 60 seconds less
    // the 2 that passed leave 58.
    collect(*gTips->shown(), texts);
    EXPECT_EQ(last(texts), "00:00:58");
}

}  // namespace
