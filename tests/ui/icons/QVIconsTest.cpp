/*
 * Creates icons from item and hero data in a city scene, writes to that data and reads the effect
 * back from labels, boxes and the tips window. add() puts each icon at the same point, and tap()
 * sends a touch there, runs one frame and takes the heading from whatever window is shown. The
 * fixture enters its scene anew for each test.
 */
#include "ui/icons/QVIcons.h"

#include "core/TestCore.h"
#include "engine/nodes/Sprite.h"
#include "engine/nodes/Touches.h"
#include "engine/text/Label.h"
#include "ui/icons/IconLayout.h"
#include "ui/icons/ItemLook.h"
#include "ui/tips/QVIconTips.h"

#include <gtest/gtest.h>

namespace {

class QVIconsTest : public testing::Test {
protected:
    Icon<ItemIconData>& add(const ItemIconData& data, IconOptions options = {}) {
        auto& icon = scene.add(createIcon(data, std::move(options)));
        icon.setPosition({200, 200});
        return icon;
    }
    /// Returns the heading of the tips window that is open then.
    std::string tap(Node& icon) {
        core.engine.touches().tap(icon.screenPosition());
        core.frame();
        return gTips->shown() ? firstText(*gTips->shown()) : "";
    }
    static std::string firstText(const Node& node) {
        if (const auto* label = dynamic_cast<const Label*>(&node)) return label->text();
        std::string text;
        // Depth first: the search goes on through the siblings until a text isn't empty, so a
        // blank label doesn't end it.
        for (const auto& child : node.children())
            if (text.empty()) text = firstText(*child);
        return text;
    }
    static std::string count(const QVIcons& icon) {
        const Label* label = icon.getLayout()->numLabel;
        // "none" means that the layout has no label for the count, an empty string that it has one
        // without text.
        return label ? label->text() : "none";
    }

    TestCore core;
    // Must stay below core, since members are initialised in the order of their declaration and
    // this one calls core.
    BaseScene& scene = core.enter(SceneId::CityScene);
};

TEST_F(QVIconsTest, CountsOfZeroAndLess) {
    struct {
        ICON_TYPE style;
        // Counts in the order unset, 0 and 1500; the format "-%s" shows up in the last style
        // alone.
        const char *none, *zero, *some;
    } const cases[] = {{ICON_TYPE::ITEM, "", "", "1.5k"},
                       {ICON_TYPE::LIGHT_ITEM, "", "0", "1.5k"},
                       {ICON_TYPE::ITEM_NO_RRAME, "none", "-0", "-1.5k"}};
    for (const auto& [style, none, zero, some] : cases) {
        auto& icon = add({.id = "G"}, {.style = style, .num_format = "-%s"});
        EXPECT_EQ(count(icon), none);
        icon.data().num = 0;
        EXPECT_EQ(count(icon), zero);
        icon.data().num = 1500;
        // The -1 follows 1500, so the text expected is still that of 1500, such as "1.5k".
        icon.data().num = -1;
        EXPECT_EQ(count(icon), some) << "a negative count is no news";
    }
}

TEST_F(QVIconsTest, ATapExplainsTheItemOnShow) {
    auto& icon = add({.id = "PW2", .num = 3}, {.tips = ShowTips{}});
    icon.update({.num = 5});
    EXPECT_EQ(tap(icon), "Hearty Meal");
    icon.update({.id = "H1S", .num = 1});
    EXPECT_EQ(tap(icon), "Elenor's Soul Stone");
    icon.update({.id = ""});
    EXPECT_EQ(tap(icon), "");

    // Data given with the tips wins over the icon's own: the icon is "D", the heading that of "G".
    EXPECT_EQ(tap(add({.id = "D"}, {.tips = ShowTips{.data = ItemTips{"G"}}})), "Gold");
}

TEST_F(QVIconsTest, AHeroShowsWhatIsWrittenToHim) {
    auto& icon =
        static_cast<Icon<HeroIconData>&>(scene.add(createIcon(HeroIconData{.id = "H1", .hp_rate = 0.5})));
    const Size withoutBars = icon.boxWithChildren().size();
    EXPECT_FALSE(icon.getLayout()->level);
    icon.data().lv = 8;
    EXPECT_EQ(icon.getLayout()->level->text(), "Lv.8");
    // The same 0.5 was given at creation and brought no bars; writing it is what adds them.
    icon.data().hp_rate = 0.5;
    EXPECT_GT(icon.boxWithChildren().height, withoutBars.height) << "bars come with the first share written";
}

TEST_F(QVIconsTest, OneOfAnUnknownStyleIsEmpty) {
    // No style has the value 7 here, so the calls below run on an icon whose layout is null.
    auto& icon = add({.id = "G"}, {.style = ICON_TYPE(7), .tips = ShowTips{}});
    icon.update({.id = "D"});
    icon.showStampEft();
    EXPECT_EQ(tap(icon), "");
    EXPECT_FALSE(icon.getLayout());
}

}  // namespace

TEST_F(QVIconsTest, PicturesBesideTexts) {
    EXPECT_EQ(getItemIconPath("G", 40), "G_40_40.png");
    EXPECT_EQ(getItemIconPath("noItem", 40), "DEF_40_40.png");
}
