// Every screen opens and closes with its sample arguments, and the log knows of no error then.

#include "game/TestGame.h"
#include "ui/scenes/GameScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Mediator.h"

#include <gtest/gtest.h>

namespace {

class PlainScene : public GameScene {
public:
    PlainScene(SceneId id, ScreenTable table) : GameScene(id), table_(table) {}

protected:
    void onEnter() override {
        createUILayer(table_);
        GameScene::onEnter();
    }

private:
    ScreenTable table_;
};

}  // namespace

TEST(AllScreens, ViewsOpenAndClose) {
    TestGame game;
    gSceneMgr->replaceScene(std::make_unique<PlainScene>(SceneId::CityScene, ScreenTable::City));
    game.pass(0.1s);
    BaseScene& scene = gSceneMgr->getScene();
    for (const auto& [name, kind] : Views::all()) {
        SCOPED_TRACE(kind.path);
        BaseView* view = scene.openView(kind.sample);
        ASSERT_TRUE(view);
        game.pass(1s);
        if (view == scene.openView(kind.sample)) scene.removeView(*view);
        game.pass(0.1s);
    }
}

TEST(AllScreens, MediatorScreensShowAndHide) {
    const std::pair<SceneId, ScreenTable> scenes[] = {{SceneId::CityScene, ScreenTable::City},
                                                      {SceneId::WorldScene, ScreenTable::World}};
    for (const auto& [id, table] : scenes) {
        TestGame game;
        game.login();
        gSceneMgr->replaceScene(std::make_unique<PlainScene>(id, table));
        game.pass(0.1s);
        for (const auto& [name, kind] : Screens::all()) {
            if (kind.table != table && kind.table != ScreenTable::Common) continue;
            SCOPED_TRACE(name);
            UiBaseNode* screen = gNotificationCenter->findScreen(name);
            ASSERT_TRUE(screen);
            kind.showSample();
            EXPECT_TRUE(screen->isShowUI());
            game.pass(1s);
            screen->refershUI();
            screen->removeUI();
            game.pass(0.1s);
        }
    }
}

TEST(AllScreens, EveryMediatorScreenHasARowOfItsOwn) {
    std::map<std::pair<ScreenTable, int>, std::string> rows;
    for (const auto& [name, kind] : Screens::all()) {
        const auto [row, isFree] = rows.try_emplace({kind.table, kind.row}, name);
        EXPECT_TRUE(isFree) << name << " has the row of " << row->second;
    }
}
