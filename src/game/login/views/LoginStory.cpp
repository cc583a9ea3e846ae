/*
 * Plays a chain of timed pages: the foreword's lines, curtains that part over the first picture,
 * then the other pictures with their subtitles. Each page leaves its successor with then(), which
 * holds a single pending step, and either the timer or a tap runs that step through turnPage. The
 * script chosen in the constructor sets the pace, the text size and whether a voice replaces the
 * music. Nothing is shown before init, and both the last picture and the skip control finish in
 * end.
 */
#include "game/login/views/LoginStory.h"

#include "base/Clock.h"
#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Skeleton.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "game/guide/GuideMessages.h"
#include "game/login/views/SkipControl.h"
#include "ui/sound/MusicManager.h"
#include "ui/widgets/QVLabel.h"

#include <algorithm>
#include <span>
#include <utility>

struct LoginStory::Scene {
    const char* picture;
    // Whether a skeleton of the same name as the picture is laid over it.
    bool moves;
    const char* subtitle;
    float seconds;
    float swapsAfter = 0;  ///< when the English text goes on with its second part; 0 without one
};

/// The fourth picture comes before the third.
const LoginStory::Scene LoginStory::loginScenes[] = {
    {"sc1", true, "loading_plot_1", 6, 3.2f},    {"sc2", true, "loading_plot_2", 13.5f, 7.3f},
    {"sc4", true, "loading_plot_3", 3.5f, 0},    {"sc3", true, "loading_plot_4", 3.5f, 0},
    {"sc5", false, "loading_plot_5", 3.5f, 0},   {"sc6", true, "loading_plot_6", 2.5f, 0},
    {"sc7", false, "loading_plot_7", 4.5f, 0},   {"sc8", true, "loading_plot_8", 6.5f, 5},
    {"sc9", true, "loading_plot_9", 8.5f, 5.6f},
};

const LoginStory::Scene LoginStory::siegeScenes[] = {
    {"sc1", true, "loading_plot_1", 5},  {"sc2", true, "loading_plot_2", 13},
    {"sc3", true, "loading_plot_3", 3},  {"sc4", true, "loading_plot_4", 3},
    {"sc5", false, "loading_plot_5", 3}, {"sc6", true, "loading_plot_6", 2},
    {"sc7", false, "loading_plot_7", 4}, {"sc8", true, "loading_plot_8", 5},
    {"sc9", true, "loading_plot_9", 7},
};

struct LoginStory::Script {
    std::span<const Scene> scenes;
    /// A voice in place of the music. It can't be skipped before the voice begins, and isn't counted.
    bool isNarrated;
    float lineSeconds;     ///< of the foreword
    float curtainSeconds;  ///< while they move
    float openingSeconds;  ///< from the start of that move to the first subtitle
    float lingers;         ///< what each subtitle gets beyond the seconds of its scene
    float subtitleSize;
    SkipControlLook skip;
};

// Telling's value is the index, so the order must match the enum. The skip control's seconds are
// not computed from the scenes and have to follow them by hand: in the siege the first picture
// takes 0.5 + 5 seconds and the other eight 40 + 8 * 1, which makes 53.5 against the 53 here.
const LoginStory::Script LoginStory::scripts[] = {
    {loginScenes, false, 1, 2.5f, 3.5f, 0.5f, 25, {73, 30, 10, {30, 20}}},
    {siegeScenes, true, 3, 1, 1, 0, 30, {53, 22, 5, {60, 55}}},
};

namespace {

constexpr float fadeSeconds = 0.5f;
constexpr int pageTag = 1;
constexpr int forewordLines = 4;
constexpr float lineDistance = 45;

/// In, a while, out, and gone.
Action passBy(float seconds) {
    // Lasts seconds + 2 * fadeSeconds in all; showScene gives then() the same time, so both end
    // together.
    return act::sequence(
        {act::fadeIn(fadeSeconds), act::wait(seconds), act::fadeOut(fadeSeconds), act::remove()});
}

Vec2 middle() { return engine().screen().at(anchor::centre); }

void setCentred(RichText& text, const std::string& markup) {
    text.setMarkup("<div align='center'>" + markup + "</div>");
}

RichText& addSubtitleText(Node& parent, float size) {
    const float width = engine().screen().width - 100;
    return parent.make<RichText>(RichTextOptions{.size = size, .color = QVColor::white, .width = width});
}

}  // namespace

LoginStory::LoginStory(std::function<void()> ended, Telling telling)
    : script_(scripts[static_cast<int>(telling)]), ended_(std::move(ended)) {}

void LoginStory::init() {
    auto& ground = make<ColorLayer>(Color{0, 0, 0}, engine().screen());
    ground.onTap([this] { turnPage(); });  // and no tap reaches the sign-in buttons beneath
    foreword_ = &make<Node>();
    foreword_->setName("foreword");
    foreword_->setCascade(true, false);
    foreword_->setOrder(1);  // fades out over the curtains
    showForeword(1);
    // With a narrator the skip control has to wait until openCurtains starts the voice.
    if (script_.isNarrated) return;
    gMusic->playMusic("plot_bg.mp3");
    addSkipControl();
}

void LoginStory::addSkipControl() {
    const auto skip = [this] {
        if (!script_.isNarrated) tell(ClickSkipLoginStoryBtn{});
        end();
    };
    // The count-down starts now, so seconds saved by earlier taps must not shorten it; with a
    // narrator the whole foreword has passed by then.
    leftOut_ = 0;
    add(createSkipControl(
            script_.skip, [this] { return leftOut_; }, skip),
        1);
}

// Expects no other page timer to be running. That holds because the calls come from init or from a
// step that turnPage runs after stopping the timer.
void LoginStory::then(float seconds, std::function<void()> next) {
    next_ = std::move(next);
    due_ = engine().clock().now() + seconds;
    run(act::sequence({act::wait(seconds), act::call([this] { turnPage(); })}), pageTag);
}

void LoginStory::turnPage() {
    stop(pageTag);
    // A page due at 20.0 and tapped away at 17.5 adds 2.5 seconds. A timer that fires a little
    // late would give a negative number, which max turns into 0.
    leftOut_ += std::max(0.0, due_ - engine().clock().now());
    // next_ is emptied before the call because the step usually sets a new one through then(); the
    // local copy also keeps the running function alive while that happens.
    if (const auto next = std::exchange(next_, {})) next();
}

// Scenes count from 0 and the sound files from 1, so scene 0 plays "plot_1.mp3".
void LoginStory::narrate(std::size_t number) {
    voice_.stop();
    if (script_.isNarrated) voice_ = gMusic->playEffect(text::of("plot_", number + 1, ".mp3"));
}

// --- The foreword, line by line

void LoginStory::showForeword(int number) {
    auto& line = foreword_->add(createLabel({.text = Words::key(text::of("plot_foreword_", number)),
                                             .size = QVFont::qv_35,
                                             .color = QVColor::white,
                                             .align = Align::Centre}));
    // The first line stands 150 - 45 = 105 above the middle, the fourth 30 below it.
    line.setPosition(middle() + Vec2{0, 150 - lineDistance * float(number)});
    line.setOpacity(0);
    line.run(act::fadeIn(fadeSeconds));
    // Earlier lines stay while the next one appears. With a lineSeconds of 1 a new line comes
    // every 1.5 seconds, and the fourth leads on to the curtains.
    then(fadeSeconds + script_.lineSeconds,
         [this, number] { number < forewordLines ? showForeword(number + 1) : endForeword(); });
}

// foreword_ is a plain pointer and the node removes itself after the fade, so it must not be used
// after this.
void LoginStory::endForeword() {
    foreword_->run(act::sequence({act::fadeOut(fadeSeconds), act::remove()}));
    openCurtains();
}

// --- The pictures

void LoginStory::openCurtains() {
    // Added before the curtains so that they cover it; it needs no fade, since their parting
    // reveals it.
    addPicture(script_.scenes[0]);
    openCurtain(true);
    openCurtain(false);
    then(script_.openingSeconds, [this] {
        if (script_.isNarrated) addSkipControl();
        narrate(0);
        addSubtitle(script_.scenes[0]).run(act::fadeIn(fadeSeconds));
        // This subtitle has no fade-out of its own; it stays until showScene adds the next one,
        // which removes it.
        then(fadeSeconds + script_.scenes[0].seconds, [this] { showScene(1); });
    });
}

void LoginStory::openCurtain(bool isUpper) {
    const Size screen = engine().screen();
    const float half = screen.height / 2;
    // Each curtain covers half the screen and moves by its own height, the upper one up and the
    // lower one down, until both are outside.
    auto& curtain = make<ColorLayer>(Color{0, 0, 0}, Size{screen.width, half});
    curtain.setPosition({0, isUpper ? half : 0});
    curtain.run(act::sequence(
        {act::moveBy(script_.curtainSeconds, {0, isUpper ? half : -half}), act::wait(1), act::remove()}));
}

/// In the place of the one before, which fades.
Node& LoginStory::addPicture(const Scene& scene) {
    if (picture_) picture_->run(act::sequence({act::fadeOut(fadeSeconds), act::remove()}));
    auto& picture = make<Sprite>(text::of(scene.picture, ".jpg"));
    picture_ = picture;
    picture.setName(scene.picture);
    picture.align(anchor::centre, middle());
    picture.setCascade(true, false);
    // A picture that doesn't move, or whose skeleton gives null, is shown without a figure.
    if (auto figure = scene.moves ? Skeleton::load(scene.picture) : nullptr) {
        figure->setPosition(picture.size().at(anchor::centre));
        figure->play("idle");
        picture.add(std::move(figure));
    }
    return picture;
}

// Called with the number after the last scene, here 9, it ends the story.
void LoginStory::showScene(std::size_t number) {
    if (number == script_.scenes.size()) return end();
    const Scene& scene = script_.scenes[number];
    Node& picture = addPicture(scene);
    picture.setOpacity(0);
    picture.run(act::fadeIn(fadeSeconds));
    const float seconds = scene.seconds + script_.lingers;
    addSubtitle(scene).run(passBy(seconds));
    narrate(number);
    // The second scene at login lasts 13.5 + 0.5 seconds plus two fades of 0.5, so the third comes
    // after 15 seconds unless a tap brings it sooner.
    then(seconds + 2 * fadeSeconds, [this, number] { showScene(number + 1); });
}

/// English, and above it the player's own language.
Node& LoginStory::addSubtitle(const Scene& scene) {
    // The line break is put in as the text's argument and then serves as the mark to split at.
    const auto parts = text::split(gLanguage->getDefaultLangData(LangKey(scene.subtitle), {"\n"}), '\n');
    const bool isEnglish = gLanguage->getNowLang() == "en";
    const float centre = engine().screen().width / 2, bottom = isEnglish ? 30 : 20;
    // A tap can turn the page before the old subtitle has faded, and two would then overlap.
    if (subtitle_) subtitle_->remove();
    Node& subtitle = make<Node>();
    subtitle_ = subtitle;
    subtitle.setName("subtitle");
    subtitle.setCascade(true, false);

    RichText& english = addSubtitleText(subtitle, script_.subtitleSize);
    // Needs both a second part and a time for it; otherwise all parts are shown together, one
    // below the other. The first scene at login changes its text 3.2 seconds after the subtitle is
    // added, its fade-in included.
    const bool swaps = parts.size() > 1 && scene.swapsAfter > 0;
    setCentred(english, swaps ? parts[0] : text::join(parts, "<br/>"));
    english.align(anchor::bottom, {centre, bottom});
    if (swaps)
        english.run(act::sequence({act::wait(scene.swapsAfter), act::fadeOut(0.2f),
                                   act::call([&english, second = parts[1]] { setCentred(english, second); }),
                                   act::fadeIn(0.2f)}));
    if (!isEnglish) {
        RichText& own = addSubtitleText(subtitle, script_.subtitleSize);
        setCentred(own, _T(scene.subtitle, "<br/>").text);
        // Uses the height of the English text, which must therefore be set first: at 60 high, this
        // one starts at 20 + 60 + 10 = 90.
        own.align(anchor::bottom, {centre, bottom + english.size().height + 10});
    }
    // Invisible until the caller runs an action that fades it in.
    subtitle.setOpacity(0);
    return subtitle;
}

void LoginStory::end() {
    // Emptying the member makes a second call do nothing, as when a skip and the last page
    // coincide. The local copy can still be called after remove(), when the story itself may be
    // gone.
    const auto ended = std::exchange(ended_, {});
    if (!ended) return;
    voice_.stop();
    remove();
    ended();
}
