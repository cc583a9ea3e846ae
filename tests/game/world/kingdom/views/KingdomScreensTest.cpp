/*
 * Checks the screens of the kingdom on a test world: who is offered the buttons that change
 * something, how the king's notice is shown and how a blessing is written. The tests set up the
 * kingdom's state first, then open a view and look for buttons or read its texts.
 */
#include "base/Text.h"
#include "game/world/TestWorld.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "game/world/kingdom/views/WonderBlessCell.h"
#include "net/ProxyManager.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

TEST(KingdomScreens, OnlyTheKingWrites) {
    TestWorld game;
    SHOW_KING_TITLE_VIEW title;
    title.uid = "u3";
    SHOW_KINGDOM_GRANT_VIEW grant;
    grant.uid = "u3";
    // Opens each view in turn, notes which buttons are there and closes it again. The result lists
    // the names in this order, each followed by a space, so an empty string means that none was
    // found.
    const auto writes = [&] {
        std::string found;
        const auto look = [&](const auto& show, const char* button) {
            game.open(show);
            if (game.has(button)) found += text::of(button, ' ');
            game.press("btnClose");
        };
        look(SHOW_WONDER_MAIN_VIEW{}, "btnAmnesty");
        look(SHOW_KINGDOM_NOTICE_VIEW{}, "btnWrite");
        look(title, "title_2.btnFirst");
        look(title, "title_2.btnSecond");
        look(grant, "grant_1.btnFirst");
        look(SHOW_KINGDOM_ENHANCE_VIEW{}, "enhance_KB1_1.btnUse");
        return found;
    };
    EXPECT_EQ(writes(), "");
    // Title 1 is that of the king. Nothing else changes between the two rounds, so the buttons
    // hang on it alone.
    _GPHC<HKingCommand>()->setSelfTitleId(1);
    EXPECT_EQ(
        writes(),
        "btnAmnesty btnWrite title_2.btnFirst title_2.btnSecond grant_1.btnFirst enhance_KB1_1.btnUse ");
}

// The notice holds a tag and a placeholder, and both must come out as plain characters instead of
// being formatted or filled in. It is written into the server's world before the view opens.
TEST(KingdomScreens, TheKingsNoticeIsShownAsHeWroteIt) {
    TestWorld game;
    game.server.with(
        [](localserver::World& world) { world.shared["kingdom"].set("notice", "word_ok <b>{1}</b>"); });
    game.open(SHOW_KINGDOM_NOTICE_VIEW{});
    EXPECT_EQ(game.text("text"), "word_ok <b>{1}</b>");
}

// The share is turned into percent and keeps its decimal: 0.125 becomes 12.5, with a plus sign
// before it.
TEST(KingdomScreens, ABlessingShowsItsShareAndSign) {
    TestWorld game;
    auto& cell = gSceneMgr->getScene().make<WonderBlessCell>(WonderBlessCell::Options{"1", "atk_p", 0.125});
    cell.setName("cell");
    EXPECT_EQ(game.text("cell"), "Attack+12.5%");
}
