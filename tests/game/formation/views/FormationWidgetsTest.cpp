/*
 * Shows formation widgets singly in a scene of a logged-in test game, without the screens that
 * normally hold them. A test adds a widget through show(), feeds it records or taps, lets time
 * pass where pictures have to load, and reads back named parts, sizes or the reported order. The
 * display draws no pixels, so the checks rest on layout and state rather than on pictures.
 */
#include "engine/TestDisplay.h"
#include "engine/widgets/Bar.h"
#include "game/TestGame.h"
#include "game/formation/views/DragHero.h"
#include "game/formation/views/FormationAreaPanel.h"
#include "game/formation/views/FormationAreaThumbPanel.h"
#include "game/formation/views/HeroList.h"
#include "game/formation/views/HeroListHead.h"
#include "game/formation/views/RowAreaPanel.h"
#include "game/formation/views/StandingFigure.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

struct FormationWidgetsTest : testing::Test {
    FormationWidgetsTest() { game.login(); }

    // The scene's layer owns the widget, and the caller gets a reference that holds until the
    // widget is removed. A test may call this several times; the widgets then lie at the same
    // position.
    template <class Widget, class... Arguments>
    Widget& show(Arguments&&... arguments) {
        auto& widget = gSceneMgr->getScene().getUILayer().add(
            std::make_unique<Widget>(std::forward<Arguments>(arguments)...), 1000);
        widget.setPosition({100, 200});
        return widget;
    }

    // Declared before the game, so the display exists when the game is built and outlives it.
    TestDisplay display{1136, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
    Scope scope;
};

}  // namespace

// With the same step the side alone moves place 8 from x -132 to 396 and from y -195 to 65. On our
// own side it lies 396 to the left of place 3, as 264 - 396 = -132.
TEST(FormationPlaces, TheFrontLinesFaceEachOther) {
    constexpr Vec2 step = FormationAreaPanel::DEFAULT_INTER_SIZE;
    EXPECT_EQ(formationPlaceOffset(3, FormationSide::eWe, step), (Vec2{264, -130}));
    EXPECT_EQ(formationPlaceOffset(8, FormationSide::eWe, step), (Vec2{-132, -195}));
    EXPECT_EQ(formationPlaceOffset(8, FormationSide::eEnemy, step), (Vec2{396, 65}));
}

// Two rules about loading: a picture that arrives late must not replace the one asked for after
// it, and a sheet stays loaded while one figure still uses it. The size of a figure that showed
// nothing but S1 serves as the measure.
TEST_F(FormationWidgetsTest, AFigureShowsWhatWasAskedLastAndKeepsASheetThatAnotherLetsGo) {
    auto &figure = show<StandingFigure>("back", "blue"), &other = show<StandingFigure>("back", "blue");
    other.show("S1");
    game.pass(0.5s);
    const Size soldier = other.size();
    ASSERT_NE(soldier, Size{});

    // The soldier's sheet is there at once; the hero's, of larger pictures, arrives after it.
    figure.show("H1");
    figure.show("S1");
    // Both figures use the sheet of S1 at this point. If the removal dropped it, the third figure
    // below would have to load it again and report isLoading().
    other.remove();
    game.pass(0.5s);
    EXPECT_EQ(figure.size(), soldier);
    auto& third = show<StandingFigure>("front", "blue");
    third.show("S1");
    EXPECT_FALSE(third.isLoading());
}

TEST_F(FormationWidgetsTest, BarAndBadgeOfASquadFollowItsRecord) {
    HeroRecord hero{.id = "H3", .soldier_num = 0};
    auto& squad = show<DragHero>(hero, DragHeroOptions{.bShowHp = true, .bShowSoldierNum = true});
    EXPECT_TRUE(game.has("placeholder"));
    game.pass(0.5s);
    EXPECT_FALSE(game.has("placeholder"));
    EXPECT_EQ(game.text("soldierNum"), "0");
    // Measured while the record names no row. Later just the difference of the two centres is
    // compared, so the position of the widget itself plays no part.
    const Vec2 overFrontRow = game.box("hp").centre();

    hero.rate_hp = 0.25;
    hero.soldier_num = 12;
    squad.setData(hero);
    // 0.25 has an exact binary form, so the double of the record and the float of the bar can be
    // compared without a tolerance.
    EXPECT_EQ(dynamic_cast<Bar&>(game.part("hp")).share(), 0.25f);
    EXPECT_FALSE(game.has("soldierNum"));
    hero.hero_pos = 2;
    squad.setData(hero);
    EXPECT_EQ(game.box("hp").centre() - overFrontRow, (Vec2{-70, -36}));
}

// An update is merged into what is shown: H1 stays on place 1 though the update names just 9 and
// 10, and the sword text stays until setSword() replaces it.
TEST_F(FormationWidgetsTest, AThumbnailKeepsThePlacesThatAnUpdateDoesNotName) {
    auto& thumb = show<FormationAreaThumbPanel>();
    thumb.setName("thumb");
    thumb.show({.order = {{1, {.id = "H1"}}}, .hsword = "12345"});
    thumb.updateFormationByAry({{.id = 9, .hId = "H2"}, {.id = 10, .hId = "H3"}});
    game.pass(1s);
    EXPECT_TRUE(game.has("thumbPlace1.hero"));
    EXPECT_TRUE(game.has("thumbPlace9.hero"));
    EXPECT_FALSE(game.has("thumbPlace5.hero"));
    EXPECT_EQ(game.text("thumb.sword"), "12345");
    thumb.setSword("???");
    EXPECT_EQ(game.text("thumb.sword"), "???");
}

TEST_F(FormationWidgetsTest, EveryTapOnARowIsReported) {
    auto& rows = show<RowAreaPanel>();
    std::vector<int> tapped;
    rows.selected.connect(scope, [&](int row) { tapped.push_back(row); });
    // The listener is already connected, yet the expected list holds no 0: a row set by code is
    // not reported, in contrast to a tap. The second tap on row2 is reported although the
    // selection stays the same.
    rows.setRowBoxSelect(0);
    for (const char* row : {"row2", "row2", "row1"}) game.tap(row);
    EXPECT_THAT(tapped, ElementsAre(2, 2, 1));
    EXPECT_EQ(rows.getSelectedRow(), 1);
}

// The five heroes differ so that one rule after the other has to decide. Names are compared by
// their number: as plain text, H10 would come before H2.
TEST_F(FormationWidgetsTest, TheListHasThreeOrders) {
    HeroRecords records;
    for (const HeroRecord& hero :
         std::vector<HeroRecord>{{.id = "H1", .lv = 60},
                                 {.id = "H2", .lv = 30, .military_lv = 2, .battle_on = 1},
                                 {.id = "H3", .lv = 30, .military_lv = 3, .battle_on = 1},
                                 {.id = "H10", .lv = 5},
                                 {.id = "H9", .lv = 5}})
        records[hero.id] = hero;
    const auto headsBy = [&](HeroListOptions::Sort sort) {
        const HeroListOptions options{.sortType = sort, .order = {{7, "H1"}, {1, "H9"}, {4, "H3"}}};
        std::vector<std::string> ids;
        for (const HeroListHead* head : show<HeroList>(records, options).getAryHeroHead())
            ids.push_back(head->getId());
        return ids;
    };
    // H3 and H2 are in battle and precede H1 despite his level 60; between them military_lv
    // decides, 3 before 2. H1 follows by level, and H9 and H10, equal at 5, go by number.
    EXPECT_THAT(headsBy(HeroListOptions::by_battle_on), ElementsAre("H3", "H2", "H1", "H9", "H10"));
    // The places 1, 4 and 7 give H9, H3 and H1. H2 and H10 have no place and follow behind.
    EXPECT_THAT(headsBy(HeroListOptions::by_fmt_pos), ElementsAre("H9", "H3", "H1", "H2", "H10"));
    EXPECT_THAT(headsBy(HeroListOptions::by_number), ElementsAre("H1", "H2", "H3", "H9", "H10"));
}
