#include "game/SoundScreen.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/Engine.h"
#include "engine/Sight.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/NineSlice.h"
#include "engine/text/Label.h"
#include "engine/widgets/Bar.h"
#include "engine/widgets/PushButton.h"
#include "game/TestGame.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cctype>
#include <cmath>
#include <cstdlib>

namespace {

using Thing = Sight::Thing;

/// Points by which things may stick out or touch: the box of a letter is a little larger than the letter.
constexpr float slack = 2;

Rect shrunk(const Rect& box, float by) {
    return {box.x + by, box.y + by, box.width - 2 * by, box.height - 2 * by};
}
bool fitsAcross(const Rect& inner, const Rect& outer) {
    return inner.x >= outer.x - slack && inner.right() <= outer.right() + slack;
}
bool fitsUpright(const Rect& inner, const Rect& outer) {
    return inner.y >= outer.y - slack && inner.top() <= outer.top() + slack;
}
bool fits(const Rect& inner, const Rect& outer) {
    return fitsAcross(inner, outer) && fitsUpright(inner, outer);
}

bool isAsLarge(const Rect& a, const Rect& b) {
    return std::abs(a.width - b.width) + std::abs(a.height - b.height) < 1;
}

std::string describe(const Rect& box) {
    return text::of(std::lround(box.x), ",", std::lround(box.y), " ", std::lround(box.width), "x",
                    std::lround(box.height));
}
std::string describe(const Thing& thing) {
    if (!thing.text) return text::of(pathOf(*thing.node), " (", describe(thing.box), ")");
    return text::of(pathOf(*thing.node), " \"", *thing.text, "\" (", describe(thing.ink), ")");
}

/// The runs of ASCII letters, digits and underscores that begin with a letter.
std::vector<std::string> wordsOf(std::string text) {
    std::ranges::replace_if(
        text, [](unsigned char c) { return c != '_' && !std::isalnum(c); }, ' ');
    auto words = text::split(text, ' ');
    std::erase_if(words, [](const std::string& word) { return word.empty() || !std::isalpha(word[0]); });
    return words;
}

/// What in a text was never meant for players; empty when there is nothing.
std::string rawPieceOf(const Thing& thing) {
    const std::string& shown = *thing.text;
    auto words = wordsOf(shown);
    if (const auto* label = dynamic_cast<const Label*>(thing.node)) {
        const Words& given = label->options().text;
        const bool isEnglish = gLanguage->getNowLang() == "en";  // other packs may lack keys
        if (!given.isFinished() && given.text() == shown && !words.empty() && isEnglish &&
            !gLanguage->hasKey(shown))
            return "a language key that no pack has";
    }
    for (char digit = '1'; digit <= '9'; ++digit)
        if (shown.find(text::of('{', digit, '}')) != shown.npos) return "a place without its argument";

    // Codes such as "I" and "D" are words as well: they count only alone or with an amount, as in "D x5".
    std::erase_if(words, [](const std::string& word) {
        return word[0] == 'x' && word.find_first_not_of("0123456789", 1) == word.npos;
    });
    for (const std::string& word : words) {
        const bool isOrdinary = std::ranges::all_of(word, [](char c) { return std::isalpha(c); });
        if (items.find(word) && (!isOrdinary || words.size() == 1)) return "the item code " + word;
        if (word.find('_') != word.npos) return "the language key " + word;
    }
    return {};
}

class Inspection {
public:
    std::vector<Finding> findings;

    Inspection() {
        for (const Thing* thing = front(); thing != end(); ++thing) {
            if (isButton(*thing)) checkOnScreen(*thing, thing->box);
            if (!thing->text || thing->strokes.empty()) continue;
            if (const std::string raw = rawPieceOf(*thing); !raw.empty())
                report(Flaw::RawText, *thing, "shows " + raw);
            checkOnScreen(*thing, thing->ink);
            checkOwnBox(*thing);
            checkGround(*thing);
            checkOverlaps(*thing);
        }
        checkPictures();
    }

private:
    const Thing* begin() const { return sight_.things().data(); }
    const Thing* end() const { return begin() + sight_.things().size(); }

    /// The frontmost thing that lies over the whole screen: a background, or the dark layer of a dialog.
    const Thing* front() const {
        for (const Thing* thing = end() - 1; thing != begin(); --thing)
            if (fits(screen_, thing->clipped(thing->ink)) && sight_.covers(*thing, screen_.centre()))
                return thing;
        return begin();
    }

    /// Larger touchable nodes are maps and layers that catch touches.
    bool isButton(const Thing& thing) const {
        if (dynamic_cast<const PushButton*>(thing.node)) return true;
        return thing.node->isTouchable() && !thing.box.isEmpty() && thing.box.width < screen_.width / 2 &&
               thing.box.height < screen_.height / 2;
    }

    void report(Flaw flaw, const Thing& thing, const std::string& what) {
        if (!Excuse::covers(*thing.node, flaw)) findings.push_back({flaw, describe(thing) + " " + what});
    }

    void checkOnScreen(const Thing& thing, const Rect& box) {
        if (!fits(thing.clipped(box), screen_) && !thing.clipped(box).isEmpty())
            report(Flaw::OffScreen, thing, "leaves the screen");
    }

    /// A label wraps at the width of its box, so a long text shows as too many lines or as a broken word.
    void checkOwnBox(const Thing& thing) {
        const auto* label = dynamic_cast<const Label*>(thing.node);
        if (!label || label->options().box.width <= 0) return;
        LabelOptions options = label->options();
        const Size box = std::exchange(options.box, {});
        const float oneLine = Label::measure(options).height;
        options.box.width = box.width;
        const float wrapped = Label::measure(options).height;
        if (wrapped <= oneLine) return;
        if (box.height > 0 && thing.ink.height > thing.box.height + 2 * slack)
            return report(Flaw::TextTooLong, thing, "has more lines than its box " + describe(thing.box));
        options.size *= 0.5f;  // so far the label shrinks a text to its box
        options.box = {};
        for (const std::string& word : wordsOf(label->text())) {
            options.text = Finished{word};
            if (Label::measure(options).width > box.width)
                return report(Flaw::TextTooLong, thing, "is broken inside the word " + word);
        }
    }

    /// The picture right under a text has to hold it, if that is a plate, a panel or the text's own button.
    void checkGround(const Thing& text) {
        const Thing* ground = &text;
        const auto isUnder = [&](const Thing& thing) {  // the text's own plate may be as faint as it likes
            if (dynamic_cast<const Bar*>(thing.node->parent())) return false;  // its groove holds the text
            return sight_.covers(thing, text.ink.centre()) ||
                   (thing.node == text.node->parent() && !thing.text &&
                    thing.ink.contains(text.ink.centre()));
        };
        while (ground != begin() && !isUnder(*ground)) --ground;
        const auto* button = dynamic_cast<const PushButton*>(text.node->parent());
        const bool isOwnButton = button && button == ground->node->parent();
        const bool isPlate =
            dynamic_cast<const NineSlice*>(ground->node) || ground->box.width >= 2 * ground->box.height;
        if (ground == begin() || !(isOwnButton || isPlate)) return;
        const Rect room = withOtherHalf(*ground, text.ink.centre());
        // A text that stands on the edge of a picture is a caption or a badge; a wrapped one may outgrow a
        // panel.
        const bool isCaption = !fitsUpright(text.ink, room) && text.ink.height < room.height;
        if (!isCaption && !text.clipped(text.ink).isEmpty() && !fits(text.clipped(text.ink), room))
            report(Flaw::TextTooLong, text, "sticks out of " + describe(*ground));
    }

    /// A plate may be made of two mirrored halves that meet under the middle of its text.
    Rect withOtherHalf(const Thing& half, Vec2 middle) const {
        Rect whole = half.box;
        for (const Thing& other : sight_.things())
            if (&other != &half && isAsLarge(other.box, half.box) && !other.strokes.empty() &&
                shrunk(other.box, -2 * slack).contains(middle))
                whole = whole.unionWith(other.box);
        return whole;
    }

    void checkOverlaps(const Thing& lower) {
        for (const Thing* upper = &lower + 1; upper != end(); ++upper) {
            if (!upper->text || lower.ink.intersection(upper->ink).isEmpty()) continue;
            const bool isShadow = upper->text == lower.text && fits(shrunk(upper->ink, slack), lower.ink);
            if (!isShadow && !Excuse::covers(*upper->node, Flaw::Overlap) && lettersMeet(lower, *upper))
                report(Flaw::Overlap, lower, "lies under " + describe(*upper));
        }
    }

    /// In a place where no picture lies between the two texts.
    bool lettersMeet(const Thing& lower, const Thing& upper) const {
        for (const Sight::Stroke& below : lower.strokes) {
            for (const Sight::Stroke& above : upper.strokes) {
                const Rect shared = lower.clipped(shrunk(below.box, slack))
                                        .intersection(upper.clipped(shrunk(above.box, slack)));
                const auto parts = [&](const Thing& between) {
                    return sight_.covers(between, shared.centre());
                };
                if (!shared.isEmpty() && std::none_of(&lower, &upper, parts)) return true;
            }
        }
        return false;
    }

    void checkPictures() {
        constexpr std::string_view noName = ".png";            // of a sprite that has no picture yet
        constexpr std::string_view pages = "stand-in sheets";  // which hold listed pictures only
        const Pictures& pictures = engine().pictures();
        for (const Pictures::Entry& picture : pictures.describe())
            if (picture.used && picture.name != noName && picture.name != pages &&
                !pictures.has(picture.name))
                findings.push_back(
                    {Flaw::UnknownPicture, "no table of assets/images/ lists " + picture.name});
    }

    const Sight sight_{*engine().scene()};
    const Rect screen_{0, 0, engine().screen().width, engine().screen().height};
};

}  // namespace

std::vector<Finding> inspectScreen() { return Inspection().findings; }

void expectSoundScreen(TestGame& game, std::source_location place) {
    std::string all;
    for (const Finding& finding : inspectScreen()) all += "\n  " + finding.text;
    if (all.empty()) return;
    ADD_FAILURE_AT(place.file_name(), int(place.line()))
        << "The screen is broken at " << game.window().width() << "x" << game.window().height() << ":" << all;
}

void expectSoundScreen(TestGame& game, const std::string& name, std::source_location place) {
    if (const char* folder = std::getenv("LORWICK_PICTURES"))
        game.savePicture(text::of(folder, "/", testing::UnitTest::GetInstance()->current_test_suite()->name(),
                                  "_", name, ".png"));
    expectSoundScreen(game, place);
}
