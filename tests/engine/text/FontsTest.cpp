/*
 * Builds Fonts over one or more folders and checks which chain of fonts a name leads to and what
 * happens when files are damaged. Folders listed first come first, so an update folder can stand
 * before the packaged assets.
 */
#include "engine/text/Fonts.h"

#include "base/Files.h"
#include "base/LoggedErrors.h"
#include "base/TemporaryFolder.h"
#include "engine/Resources.h"

#include <gtest/gtest.h>

namespace {

const std::string assets = "assets";

}  // namespace

TEST(Fonts, AnUnknownNameMeansTheUsualFontAndNumberFontsBringTheirLook) {
    LoggedErrors errors;
    const Resources resources{{assets}};
    Fonts fonts(resources);
    EXPECT_EQ(errors.take().size(), 0u);
    EXPECT_EQ(fonts.chain("Comic"), fonts.chain("tahoma"));
    EXPECT_EQ(fonts.look("tahoma"), nullptr);
    ASSERT_NE(fonts.look("battle_red.fnt"), nullptr);
    EXPECT_TRUE(fonts.look("battle_red.fnt")->letters.outline);
}

TEST(Fonts, ADamagedFileGivesWayToTheNextOne) {
    LoggedErrors errors;
    const TemporaryFolder update;
    files::write(update / "fonts.json", "{");
    files::write(update / "Loma.ttf", "no font");
    const Resources resources{{update.path(), assets}};
    Fonts fonts(resources);
    // The broken fonts.json of the update costs one error, and the packaged fonts still fill the
    // chain.
    EXPECT_EQ(fonts.chain("").size(), 3u);
    ASSERT_EQ(errors.take().size(), 1u);

    const Resources alone{{update.path()}};
    files::write(update / "fonts.json", R"({"usual": {"files": ["gone.ttf", "../fonts/Loma.ttf"]}})");
    // With no second folder to fall back on, the chain stays empty, and each of the two listed
    // files adds an error.
    EXPECT_TRUE(Fonts(alone).chain("").empty());
    EXPECT_EQ(errors.take().size(), 2u);
}
