/*
 * Checks how JSON files are turned into trees of nodes. The tests write small files into a
 * temporary folder that is searched before the other resource roots, load a layout from there by
 * name and look up its parts by name or dotted path. Faulty input is expected to give a usable
 * layout plus logged messages, so the tests compare the messages as well as the parts that
 * survive.
 */
#include "engine/layout/Layout.h"

#include "base/Files.h"
#include "base/LoggedErrors.h"
#include "base/TemporaryFolder.h"
#include "engine/Resources.h"
#include "engine/TestEngine.h"
#include "engine/text/Label.h"
#include "engine/widgets/PushButton.h"
#include "engine/widgets/ScrollView.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class LayoutTest : public testing::Test {
protected:
    // The folder goes in front so that a test's file is found before one of the same name in
    // another root.
    LayoutTest() { test.engine.resources().addRootInFront(folder.path()); }

    std::unique_ptr<Layout> load(const std::string& name, const std::string& json) {
        write(name, json);
        return Layout::load(name + ".layout");
    }
    void write(const std::string& name, const std::string& json) {
        files::write(folder / (name + ".layout"), json);
        // The same name is written again and again within a test, so the resources are told to
        // look anew after each write, before anything is loaded.
        test.engine.resources().rebuild();
    }

    TemporaryFolder folder;
    TestEngine test;
    LoggedErrors errors;
};

TEST_F(LayoutTest, MakesTheNamedParts) {
    const auto page = load("page", R"({"panel": "root", "size": [400, 300], "children": [
        {"label": "title", "at": [200, 280], "text": "word_prompt", "size": 22, "color": "#ff8000", "align": "centre"},
        {"panel": "bg", "at": [10, 10], "size": [380, 200], "children": [
            {"label": "title", "text": "below"},
            {"pushButton": "btnJoin", "at": [190, 40], "image": "button_green_160_50_normal", "text": "word_ok"},
            {"node": "mark", "at": [1, 1]},
            {"node": "mark", "at": [2, 2], "scale": 0.5, "rotation": 90, "opacity": 100, "visible": false, "order": 7}
        ]}]})");
    EXPECT_THAT(errors.take(), ElementsAre());

    // Both the page and its panel bg have a title. The bare name gives the outer one although the
    // inner one comes later in the file; the path bg.title reaches the inner one.
    const Label& title = page->part<Label>("title");
    EXPECT_EQ(title.text(), "word_prompt");
    // Each pair of hex digits is one channel: ff is 255, 80 is 128 and 00 is 0.
    EXPECT_EQ(title.options().color, (Color{255, 128, 0}));
    // With "align": "centre", the point in "at" is the middle of the label's box, not its corner.
    EXPECT_EQ(title.box().centre(), (Vec2{200, 280}));
    EXPECT_EQ(page->part<Label>("bg.title").text(), "below");
    // btnJoin lies inside bg but is found without a path, so the search goes down into nested
    // panels.
    EXPECT_EQ(page->part<PushButton>("btnJoin").label()->text(), "word_ok");
    const Node& mark = page->part("mark");
    EXPECT_EQ(mark.position(), (Vec2{2, 2})) << "of two equal names the later one counts";
    EXPECT_TRUE(mark.scale().x == 0.5f && mark.rotation() == 90 && mark.opacity() == 100 &&
                !mark.isVisible() && mark.order() == 7);
}

TEST_F(LayoutTest, TheErrorNamesLayoutAndPart) {
    const auto page = load("page", R"({"panel": "", "children": [{"label": "title"}]})");
    // Gives the text of the exception, or an empty string when nothing was thrown, so that a call
    // that wrongly succeeds fails the comparison too.
    const auto messageOf = [&](auto call) -> std::string {
        try {
            call();
        } catch (const std::exception& error) {
            return error.what();
        }
        return "";
    };
    EXPECT_EQ(messageOf([&] { page->part("btnJoin"); }), "page.layout has no part btnJoin");
    // Only fragments are compared, which leaves open how the class names are written out around
    // them.
    EXPECT_THAT(
        messageOf([&] { page->part<PushButton>("title"); }),
        AllOf(HasSubstr("title of page.layout is a "), HasSubstr("Label"), HasSubstr("no PushButton")));
    // Unlike part(), find() answers a missing name with null instead of an exception.
    EXPECT_EQ(page->find("btnJoin"), nullptr);
}

TEST_F(LayoutTest, AFullScreenFollowsTheSizeOfTheWindow) {
    // The screen is 1136 x 640 here, so 176 points wider than in the file.
    struct Case {
        const char* keep;
        Rect box;
    };
    // The extra 176 points go where "keep" sends them. Left alone stays at 100; right moves by all
    // of it, to 276; with no horizontal side named the part moves by half, 100 + 88 = 188; left
    // and right together stretch it, 50 + 176 = 226. The heights are equal, so nothing changes
    // vertically.
    const Case cases[] = {
        {R"("left")", {100, 200, 50, 40}},
        {R"("right top")", {276, 200, 50, 40}},
        {R"("bottom")", {188, 200, 50, 40}},
        {R"("left right")", {100, 200, 226, 40}},
    };
    for (const auto& [keep, box] : cases) {
        const auto page = load(
            "page", std::string(R"({"panel": "", "size": [960, 640], "children": [
            {"panel": "part", "at": [100, 200], "size": [50, 40], "keep": )") +
                        keep + R"(, "children": [{"node": "inner", "at": [50, 0], "keep": "right"}]}]})");
        EXPECT_EQ(page->size(), (Size{1136, 640}));
        EXPECT_EQ(page->part("part").box(), box) << keep;
        // The inner node starts at the right edge of a part 50 wide and keeps to that edge. It
        // stays at 50 where the part only moves and goes to 226 where the part is stretched, which
        // shows that a change of size is passed on to the children.
        EXPECT_EQ(page->part("inner").position().x, box.width) << keep;
    }
    const auto ground = load("page", R"({"panel": "", "size": [960, 640], "children": [
        {"nineSlice": "ground", "image": "x", "size": [100, 20], "keep": "cover"}]})");
    // Cover enlarges by the greater of the two ratios, 1136 / 100 = 11.36 and 640 / 20 = 32, so
    // the box becomes 3200 x 640. It is centred, which puts the left edge at (1136 - 3200) / 2 =
    // -1032.
    EXPECT_EQ(ground->part("ground").box(), (Rect{-1032, 0, 3200, 640}));

    // One point narrower than the 960 x 640 above, this layout doesn't count as a full screen and
    // keeps its size.
    EXPECT_EQ(load("cell", R"({"panel": "", "size": [959, 640]})")->size(), (Size{959, 640}));
}

TEST_F(LayoutTest, IncludesOtherFiles) {
    write("frame", R"({"panel": "", "size": [300, 200], "children": [
        {"label": "title", "text": "$title", "size": 30}, {"label": "hint", "text": "$hint"}]})");
    // Fields of the include fill the $ placeholders in the included file. The part is called after
    // the file unless "name" says otherwise, which lets the same file be used twice, and the
    // include's own children are added to those from the file.
    const auto page = load("page", R"({"panel": "", "children": [
        {"include": "frame", "at": [5, 6], "title": "word_prompt", "children": [{"node": "content"}]},
        {"include": "frame", "name": "other", "title": "word_ok"}]})");
    EXPECT_THAT(errors.take(), ElementsAre());
    EXPECT_EQ(page->part("frame").position(), (Vec2{5, 6}));
    EXPECT_EQ(page->part<Layout>("frame").part<Label>("title").text(), "word_prompt");
    EXPECT_EQ(page->part<Label>("other.title").text(), "word_ok");
    // A placeholder that gets no value becomes an empty text, and line by line the log above stays
    // empty: that is no error.
    EXPECT_EQ(page->part<Label>("frame.hint").text(), "");
    EXPECT_TRUE(page->find("frame.content"));
}

TEST_F(LayoutTest, ContainersSetTheirPartsThemselves) {
    const auto page = load("page", R"({"panel": "", "children": [
        {"box": "row", "gap": 5, "children": [{"node": "a", "size": [10, 10]}, {"node": "b", "size": [10, 30]}]},
        {"scroll": "scroll", "size": [100, 100], "children": [{"node": "tall", "size": [100, 300]}]},
        {"list": "list", "size": [100, 100], "children": [{"node": "first", "size": [100, 80]},
                                                          {"node": "second", "size": [100, 80]}]}]})");
    // The width is 10 + 5 + 10 = 25 and the height that of the tallest child, 30. The second child
    // therefore starts at 10 + 5 = 15.
    EXPECT_EQ(page->part("row").size(), (Size{25, 30}));
    EXPECT_EQ(page->part("b").position(), (Vec2{15, 0}));
    // The starting offset is the height of the view less that of the content: 100 - 300 = -200
    // here, and 100 - (80 + 80) = -60 for the list, which stacks its two entries.
    EXPECT_EQ(page->part<ScrollView>("scroll").offset().y, -200);
    EXPECT_EQ(page->part<ScrollView>("list").offset().y, -60);
}

TEST_F(LayoutTest, LeavesOutWhatIsWrongAndNamesThePlace) {
    write("round", R"({"panel": "", "children": [{"include": "round"}]})");
    write("broken", "{");
    // One faulty part, the exact messages in the order in which they are logged, and whether a
    // part named x exists in spite of them.
    struct Case {
        const char* part;
        std::vector<std::string> problems;
        bool isThere = false;
    };
    // An unknown kind, a missing image or an include that can't be found costs the whole part. A
    // wrong or unknown field costs only that field, and the part stays. An include is named in
    // messages by its file, so the misspelt field is reported under frame although the part is
    // called x.
    const Case cases[] = {
        {R"({"buton": "x"})", {"page.layout, x: unknown kind buton"}},
        {R"({"picture": "x"})", {"page.layout, x, image: missing"}},
        {R"({"node": "x", "sice": 5})", {"page.layout, x, sice: unknown field"}, true},
        {R"({"node": "x", "size": 5, "at": [1]})",
         {"page.layout, x, size: not a list", "page.layout, x, at: not 2 numbers"},
         true},
        {R"({"node": "x", "keep": "middle"})",
         {"page.layout, x, keep: not some of left, right, bottom, top, cover"},
         true},
        {R"({"label": "x", "color": "reddish"})", {"page.layout, x, color: no colour"}, true},
        {R"({"include": "nowhere"})",
         {"nowhere.layout: no such file", "page.layout, nowhere: can't be included"}},
        {R"({"include": "round", "name": "x"})", {"round.layout, round: includes itself"}, true},
        {R"({"include": "frame", "name": "x", "titel": "word_ok"})",
         {"page.layout, frame, titel: unknown field"},
         true},
        {"5", {"page.layout: a part without a kind"}},
    };
    write("frame", R"({"panel": ""})");
    for (const Case& c : cases) {
        const auto page =
            load("page", std::string(R"({"panel": "", "children": [)") + c.part + R"(, {"node": "last"}]})");
        // Taking the messages also empties the log, so each case is compared with its own messages
        // only.
        EXPECT_EQ(errors.take(), c.problems) << c.part;
        EXPECT_EQ(page->find("x") != nullptr, c.isThere) << c.part;
        // The sibling after the faulty part has to be there: one mistake must not end the reading
        // of the list.
        EXPECT_TRUE(page->find("last"));
    }
}

TEST_F(LayoutTest, AnUnreadableFileGivesAnEmptyLayout) {
    const std::pair<const char*, const char*> cases[] = {
        {"{\"panel\": ", "page.layout: "},
        {R"({"label": "title"})", "page.layout: the outermost part is no panel"},
        {"[]", "page.layout: the outermost part is no panel"},
    };
    // The first text isn't complete JSON, the other two are valid JSON of the wrong shape. Each
    // gives exactly one message and a layout that can be used without a check for null.
    for (const auto& [json, problem] : cases) {
        const auto page = load("page", json);
        EXPECT_TRUE(page->children().empty());
        EXPECT_THAT(errors.take(), ElementsAre(HasSubstr(problem))) << json;
    }
    EXPECT_TRUE(Layout::load("nowhere.layout")->children().empty());
    EXPECT_THAT(errors.take(), ElementsAre("nowhere.layout: no such file"));
}

TEST_F(LayoutTest, ADamagedCopyGivesWayToTheNextRoot) {
    write("page", R"({"panel": "old"})");
    const TemporaryFolder update;
    files::write(update / "page.layout", R"({"panel": )");
    // No rebuild() follows here, so adding the root must itself make its files known. From now on
    // the damaged copy is the first one found.
    test.engine.resources().addRootInFront(update.path());
    // The value of the outermost "panel" is the layout's name, which tells the two copies apart.
    EXPECT_EQ(Layout::load("page.layout")->name(), "old");
    // The fallback isn't silent: the damaged copy is still reported, once.
    EXPECT_THAT(errors.take(), ElementsAre(HasSubstr("page.layout: line 1")));
}

}  // namespace
