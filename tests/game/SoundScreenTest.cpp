/*
 * Checks the screen inspection itself by laying out tiny scenes, each with one planted flaw or
 * with something that looks like a flaw but is meant. The fixture writes a layout file into a
 * temporary folder that the engine searches first, loads it into a fresh scene and lets a few
 * frames pass. A table of cases then compares what inspectScreen finds with the kind of flaw and
 * the words expected. A last test makes sure that a finding really becomes a test failure.
 */
#include "game/SoundScreen.h"

#include "base/Files.h"
#include "base/TemporaryFolder.h"
#include "engine/Resources.h"
#include "engine/layout/Layout.h"
#include "game/TestGame.h"

#include <gmock/gmock.h>
#include <gtest/gtest-spi.h>
#include <gtest/gtest.h>

namespace {

class SoundScreenTest : public testing::Test {
protected:
    // The folder and the game are both built before this body runs, so engine() already has its
    // resources when the root is added.
    SoundScreenTest() { engine().resources().addRootInFront(folder.path()); }

    /// The parts stand around the middle of an empty scene.
    void show(const std::string& parts) {
        // The parts are pasted into the children array as they are, so they must be whole JSON
        // objects with commas between them.
        files::write(folder / "case.layout",
                     R"({"panel": "case", "size": [10, 10], "children": [)" + parts + "]}");
        // The layout was written after its folder became a root, and each case overwrites it, so
        // the resources are rebuilt before the load.
        engine().resources().rebuild();
        auto scene = std::make_unique<Node>();
        scene->add(Layout::load("case.layout")).setPosition({500, 300});
        engine().show(std::move(scene));
        game.pass(0.1s);
    }
    // Finished text is not looked up as a language key, so the inspection does not report it as a
    // missing key. That is why the "nosuchkey" case puts its text into the layout instead. The
    // cast throws if the part is not a label.
    void write(const std::string& name, const std::string& text) {
        dynamic_cast<Label&>(game.part(name)).setText(Finished{text});
    }

    // Declared before the game and so destroyed after it: the files outlive the engine that reads
    // them.
    TemporaryFolder folder;
    TestGame game;
};

// The closing brace is left off here and in the next two, so that a case can append a box, a place
// or children before it closes the object. The plate is complete.
const std::string label = R"({"label": "a", "align": "centre")";
const std::string other = R"({"label": "b", "align": "centre", "text": "word_prompt")";
const std::string button = R"({"pushButton": "btn", "image": "button_green_160_50_normal")";
const std::string plate =
    R"({"nineSlice": "plate", "image": "button_green_160_50_normal", "size": [120, 60]})";
const std::string sentence = "The walls of the castle are burning";

}  // namespace

// Each flaw has sound neighbours close to the limit: the same two labels overlap at [5, 4] but not
// at [0, 22], and a plate between them or an opacity of 0 also makes them sound.
TEST_F(SoundScreenTest, NamesEachKindOfFlawAndNothingElse) {
    constexpr std::optional<Flaw> sound;
    // Places count from the panel at (500, 300). The label at -480 is thus centred on x = 20, and
    // the left half of the long sentence runs off the screen.
    const struct {
        std::string parts;
        std::string text;  ///< for the label "a"
        std::optional<Flaw> flaw;
        std::string named;
    } cases[] = {
        {label + R"(, "text": "nosuchkey"})", "", Flaw::RawText, "case.a \"nosuchkey\""},
        {label + "}", "Level: word_ok", Flaw::RawText, "language key word_ok"},
        {label + "}", "Use EXPH3 now", Flaw::RawText, "item code EXPH3"},
        {label + "}", "D x50", Flaw::RawText, "item code D"},
        {label + "}", "Costs {1} gold", Flaw::RawText, "without its argument"},
        {label + "}", "I have 3 of them", sound},

        {label + R"(, "box": [60, 26]})", sentence, Flaw::TextTooLong, "more lines than its box"},
        {label + R"(, "box": [60, 0]})", "Reinforcements", Flaw::TextTooLong,
         "inside the word Reinforcements"},
        {label + R"(, "box": [45, 90]})", "Reinforcements", Flaw::TextTooLong,
         "inside the word Reinforcements"},
        {label + R"(, "box": [150, 0]})", sentence, sound},
        {button + R"(, "text": "err_code_1"})", "", Flaw::TextTooLong, "out of case.btn"},
        {button + R"(, "text": "word_prompt"})", "", sound},
        {plate + "," + label + "}", sentence, Flaw::TextTooLong, "out of case.plate"},

        {label + "}," + other + R"(, "at": [5, 4]})", sentence, Flaw::Overlap, "lies under case.b"},
        {label + "}," + other + R"(, "at": [0, 22]})", sentence, sound},
        {label + "}," + plate + "," + other + "}", sentence, sound},
        {label + "}," + other + R"(, "opacity": 0})", sentence, sound},

        {button + R"(, "at": [600, 0]})", "", Flaw::OffScreen, "case.btn"},
        {label + R"(, "at": [-480, 0]})", sentence, Flaw::OffScreen, "case.a"},
        {R"({"scroll": "list", "size": [300, 200], "children": [)" + button + R"(, "at": [900, 0]}]})", "",
         sound},
        {button +
             R"(, "at": [600, 0], "children": [{"excuse": "", "flaw": "offScreen", "because": "slides in"}]})",
         "", sound},
        {button +
             R"(, "at": [600, 0], "children": [{"excuse": "", "flaw": "overlap", "because": "another flaw"}]})",
         "", Flaw::OffScreen},

        {R"({"picture": "p", "image": "never_drawn.png"})", "", Flaw::UnknownPicture, "never_drawn.png"},
    };
    for (const auto& [parts, text, flaw, named] : cases) {
        SCOPED_TRACE(parts + " " + text);
        show(parts);
        if (!text.empty()) write("a", text);
        const auto findings = inspectScreen();
        // Exactly one finding is asked for, so a planted flaw that also sets off a second check
        // fails the case.
        EXPECT_EQ(findings.size(), flaw ? 1u : 0u);
        for (const Finding& finding : findings) {
            EXPECT_EQ(finding.flaw, flaw) << finding.text;
            // Cases that leave out this piece have an empty one, which any text contains.
            EXPECT_THAT(finding.text, testing::HasSubstr(named));
        }
    }
}

TEST_F(SoundScreenTest, AFlawFailsTheTest) {
    show(label + R"(, "text": "nosuchkey"})");
    // The macro catches the failure and passes only if there is exactly one, non-fatal and with
    // this piece in its message.
    EXPECT_NONFATAL_FAILURE(expectSoundScreen(game), "nosuchkey");
}
