// Every registered screen opens with its sample arguments on the smallest and on a large display, looks sound
// (SoundScreen.h) and closes, and the log knows of no error then. Each screen is a test of its own. It opens
// twice in a scene, and what it has written at one place the first time must not stand at another one.
//
// With LORWICK_PICTURES set to a folder, as `./check --pictures` does, the screens are saved there: those
// whose name holds LORWICK_SCREENS, and a third time on a display of 1024 x 768.

#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/Sight.h"
#include "engine/TestDisplay.h"
#include "game/ScreenList.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Mediator.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <map>
#include <set>

namespace {

std::string environment(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

/// By the second time their lists have another order, or another offer is chosen.
const std::set<std::string> showOtherContent{"GuildAssistView", "GuildGodHelpView", "RandomBoxView"};

class AllScreens : public testing::TestWithParam<ListedScreen> {
protected:
    void look() {
        const auto close = open();
        expectSoundScreen(game);
        if (!folder.empty())
            game.savePicture(text::of(folder, "/", GetParam().name, "_", game.window().width(), "x",
                                      game.window().height(), ".png"));
        const auto places = placesOfTexts();
        if (close) close();
        game.pass(0.1s);
        if (!close || showOtherContent.contains(GetParam().name)) return;

        const auto closeAgain = open();
        for (const auto& [text, place] : placesOfTexts())
            if (const auto before = places.find(text); before != places.end())
                EXPECT_LT(length(before->second - place), 1) << text << " has moved";
        closeAgain();
        game.pass(0.1s);
    }

    ListedScreen::Close open() {
        behind_.clear();
        for (const Sight sight(*engine().scene()); const Sight::Thing& thing : sight.things())
            behind_.insert(thing.node);
        auto close = GetParam().open();
        game.pass(1s);
        return close;
    }

    /// Of the opened screen's texts that stand there once.
    std::map<std::string, Vec2> placesOfTexts() const {
        std::map<std::string, std::vector<Vec2>> all;
        for (const Sight sight(*engine().scene()); const Sight::Thing& thing : sight.things())
            if (thing.text && !thing.strokes.empty() && !behind_.contains(thing.node))
                all[*thing.text].push_back(thing.ink.origin());
        std::map<std::string, Vec2> places;
        for (const auto& [text, found] : all)
            if (found.size() == 1) places[text] = found.front();
        return places;
    }

    const std::string folder = environment("LORWICK_PICTURES");
    TestDisplay display{1334, folder.empty() ? 750 : 768,  // it can only shrink
                        folder.empty() ? TestDisplay::Pixels::NotDrawn : TestDisplay::Pixels::Drawn};
    TestGame game;

private:
    std::set<const Node*> behind_;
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
