// Every registered screen opens with its sample arguments on the smallest and on a large display, looks sound
// (SoundScreen.h) and closes, and the log knows of no error then. Each screen is a test of its own.
//
// With LORWICK_PICTURES set to a folder, as `./check --pictures` does, the screens are saved there: those
// whose name holds LORWICK_SCREENS, and a third time on a display of 1024 x 768.

#include "base/Text.h"
#include "engine/TestDisplay.h"
#include "game/ScreenList.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Mediator.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <map>

namespace {

std::string environment(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

class AllScreens : public testing::TestWithParam<ListedScreen> {
protected:
    void look() {
        const auto close = GetParam().open();
        game.pass(1s);
        expectSoundScreen(game);
        if (!folder.empty())
            game.savePicture(text::of(folder, "/", GetParam().name, "_", game.window().width(), "x",
                                      game.window().height(), ".png"));
        if (close) close();
        game.pass(0.1s);
    }

    const std::string folder = environment("LORWICK_PICTURES");
    TestDisplay display{1334, folder.empty() ? 750 : 768,  // it can only shrink
                        folder.empty() ? TestDisplay::Pixels::NotDrawn : TestDisplay::Pixels::Drawn};
    TestGame game;
};

}  // namespace

TEST_P(AllScreens, LookSound) {
    if (!GetParam().isOfLogin()) loginForScreens(game);
    if (className(gSceneMgr->getScene()) != GetParam().largeScene) enterScene(game, GetParam().largeScene);
    look();
    std::vector<std::pair<int, int>> smaller{{960, 640}};
    if (!folder.empty()) smaller.insert(smaller.begin(), {1024, 768});
    for (const auto& [width, height] : smaller) {
        display.shrinkTo(width, height);
        enterScene(game, GetParam().smallScene);
        look();
    }
}

INSTANTIATE_TEST_SUITE_P(, AllScreens, testing::ValuesIn(allScreens(environment("LORWICK_SCREENS"))),
                         testing::PrintToStringParamName());

TEST(MediatorScreens, HaveRowsOfTheirOwn) {
    std::map<std::pair<ScreenTable, int>, std::string> rows;
    for (const auto& [name, kind] : Screens::all()) {
        const auto [row, isFree] = rows.try_emplace({kind.table, kind.row}, name);
        EXPECT_TRUE(isFree) << name << " has the row of " << row->second;
    }
}
