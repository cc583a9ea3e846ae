/*
 * Checks how the settings screen keeps or drops what the player changed. A switch works at once,
 * and closing the screen asks whether the change shall stay, unless nothing differs in the end.
 * Choosing a language asks as well before it takes effect.
 */
#include "game/settings/views/SystemSettingView.h"

#include "core/SystemSetting.h"
#include "core/language/LangManager.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/settings/SettingsMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

class SystemSettingViewTest : public testing::Test {
protected:
    SystemSettingViewTest() { open(); }

    // Starts from a new scene, so that no view of an earlier round is left. The first pause lets
    // the scene take its place before a view is opened on it.
    void open(const std::string& page = "sound") {
        gSceneMgr->replaceScene(std::make_unique<BaseScene>(SceneId::CityScene));
        game.pass(0.1s);
        gSceneMgr->getScene().openView(Settings{page});
        game.pass(0.1s);
    }
    bool heroDamage() { return gSystemSetting->get(setting::battleShowHeroHurt); }

    TestGame game;
};

}  // namespace

TEST_F(SystemSettingViewTest, ChangesStayWhenThePlayerSaysSo) {
    // The setting is already off before the question appears; closing that question must therefore
    // restore it, while btn1 keeps it.
    const auto switchOff = [this] {
        game.tap("tab_battle");
        game.tap("battleShowHeroHurt.knob");
        EXPECT_FALSE(heroDamage());
        game.tap("btnClose");
        game.pass(1s);
    };
    switchOff();
    game.tap("btnClose");  // of the question
    EXPECT_TRUE(heroDamage());
    open();
    switchOff();
    game.tap("btn1");
    // The value is read after a restart, which shows that it was stored.
    game.restart();
    EXPECT_FALSE(heroDamage());
}

TEST_F(SystemSettingViewTest, AChangeTakenBackIsNone) {
    game.tap("bgMusic.knob");
    game.pass(1s);
    // The second tap restores the first value, so the screen closes without a question and no
    // close button is left.
    game.tap("bgMusic.knob");
    game.tap("btnClose");
    game.pass(1s);
    EXPECT_FALSE(game.has("btnClose")) << "nothing is asked";
}

TEST_F(SystemSettingViewTest, TheGameStartsAnewInAnotherLanguage) {
    open("language");
    expectSoundScreen(game);
    game.tap("lang_de");
    game.pass(1s);
    game.tap("btn1");
    game.pass(0.5s);
    EXPECT_EQ(gLanguage->getNowLang(), "de");
}
