/*
 * Operates the battle rules view by taps and checks what it shows, what it stores and what is
 * heard. The fixture opens the view over the current scene; a test that restarts the game has to
 * call open() again. slide() and percent() address a slider by its title and work in percent,
 * whatever unit the setting is stored in.
 */
#include "core/SystemSetting.h"
#include "engine/nodes/Touches.h"
#include "engine/widgets/Slider.h"
#include "game/SoundScreen.h"
#include "game/gm/FormationEditorMessages.h"
#include "game/gm/rules/StoredRules.h"

namespace {

class BattleRuleSettingTest : public testing::Test {
protected:
    BattleRuleSettingTest() { open(); }

    void open() {
        gSceneMgr->getScene().openView(BattleRules{});
        game.pass(0.1s);
    }
    void slide(const std::string& title, float percent) {
        const Node& slider = game.part(title + ".slider");
        // A single tap sets the slider: 40 percent becomes the point at 0.4 of its width and half
        // its height, converted to screen coordinates.
        engine().touches().tap(slider.toScreen(slider.size().at({percent / 100, 0.5f})));
        game.pass(0.1s);
    }
    int percent(const std::string& title) {
        // Rounded, since a tap lands on a fraction of a percent; cutting off could turn 40 into
        // 39.
        return int(std::lround(dynamic_cast<Slider&>(game.part(title + ".slider")).value()));
    }
    bool isChosen(const std::string& button) {
        return dynamic_cast<QVButton&>(game.part(button)).getIsSelected();
    }

    TestGame game;
};

TEST_F(BattleRuleSettingTest, EverythingIsThereAgainAfterARestart) {
    // The values before anything has been chosen. They differ from the choices made below, so a
    // setting that was not stored would show after the restart.
    EXPECT_TRUE(isChosen("melee.word_beeline") && isChosen("ranged.word_outflank") && isChosen("music.1"));
    EXPECT_EQ(percent("arms_name_S1"), 50);
    EXPECT_EQ(percent("word_GridSize"), 28);

    game.tap("melee.word_insert");
    game.tap("ranged.word_beeline");
    game.tap("bowman.btnSwitch");
    // Two taps bring the footman back to open, while the bowman's single tap leaves him shut.
    for (int twice = 0; twice < 2; ++twice) game.tap("footman.btnSwitch");
    game.tap("music.3");
    slide("word_SoundInterval", 50);
    slide("word_BM", 40);
    slide("word_GridSize", 60);
    expectSoundScreen(game);

    game.restart();
    open();
    EXPECT_TRUE(isChosen("melee.word_insert") && isChosen("ranged.word_beeline") && isChosen("music.3"));
    EXPECT_EQ(game.text("bowman.btnSwitch"), _T("word_shut").text);
    EXPECT_EQ(game.text("footman.btnSwitch"), _T("word_open").text);
    EXPECT_EQ(percent("word_SoundInterval"), 50);
    EXPECT_EQ(percent("word_BM"), 40);
    EXPECT_EQ(percent("word_GridSize"), 60);
}

TEST_F(BattleRuleSettingTest, SlidersStoreWholeSteps) {
    const struct {
        const char* title;
        float percent;
        const char* shown;
        int stored;
        LocalNumber number;
        const char* kind;
    } cases[] = {{"word_ASoundF", 1, "1", 1, musicTimes, "atk"},
                 {"word_DeadSoundF", 0, "0", 0, musicTimes, "dead"},
                 {"word_MSoundF", 30, "3", 3, musicTimes, "move"},
                 {"word_SoundInterval", 50, "1500", 1500, musicInterval, ""},
                 {"word_cycle", 7, "700", 700, musicCycle, ""},
                 {"arms_name_S2", 73, "1.23", 12, {"SOLDIER_SCALE", 10}, "bowman"},
                 {"word_hero", 77, "1.27", 12, {"SOLDIER_SCALE", 10}, "hero"}};
    for (const auto& each : cases) {
        slide(each.title, each.percent);
        // The title carries its label before the number, so just the end is compared.
        EXPECT_THAT(game.text(text::of(each.title, ".title")), testing::EndsWith(each.shown));
        EXPECT_EQ(gLocal->get(each.number, each.kind), each.stored) << each.title;
    }
}

TEST_F(BattleRuleSettingTest, TheMusicFollowsAtOnce) {
    slide("word_BM", 50);
    // The slider scales the system's music volume rather than replacing it: 50 percent plays at
    // half of it.
    EXPECT_FLOAT_EQ(game.sound.played.back().volume, 0.5f * gSystemSetting->getBgMusicRealVol());
    game.tap("music.2");
    EXPECT_FALSE(game.sound.music().empty());
}

}  // namespace
