#include "game/login/views/LoginStory.h"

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

#include <utility>

struct LoginStory::Scene {
    const char* picture;
    bool moves;
    const char* subtitle;
    float seconds;
    float swapsAfter;  ///< when the English text goes on with its second part; 0 without one
};

/// The fourth picture comes before the third.
const LoginStory::Scene LoginStory::scenes[] = {
    {"sc1", true, "loading_plot_1", 6, 3.2f},    {"sc2", true, "loading_plot_2", 13.5f, 7.3f},
    {"sc4", true, "loading_plot_3", 3.5f, 0},    {"sc3", true, "loading_plot_4", 3.5f, 0},
    {"sc5", false, "loading_plot_5", 3.5f, 0},   {"sc6", true, "loading_plot_6", 2.5f, 0},
    {"sc7", false, "loading_plot_7", 4.5f, 0},   {"sc8", true, "loading_plot_8", 6.5f, 5},
    {"sc9", true, "loading_plot_9", 8.5f, 5.6f},
};

namespace {

constexpr float fadeSeconds = 0.5f;
constexpr int forewordLines = 4;
constexpr float lineDistance = 45;

/// In, a while, out, and gone.
Action passBy(float seconds) {
    return act::sequence(
        {act::fadeIn(fadeSeconds), act::wait(seconds), act::fadeOut(fadeSeconds), act::remove()});
}

Vec2 middle() { return engine().screen().at(anchor::centre); }

void setCentred(RichText& text, const std::string& markup) {
    text.setMarkup("<div align='center'>" + markup + "</div>");
}

RichText& addSubtitleText(Node& parent) {
    const float width = engine().screen().width - 100;
    return parent.make<RichText>(RichTextOptions{.size = 25, .color = QVColor::white, .width = width});
}

}  // namespace

void LoginStory::init() {
    auto& ground = make<ColorLayer>(Color{0, 0, 0}, engine().screen());
    ground.onTouch([](const Touch&) { return TouchAnswer::Claim; });  // the sign-in buttons lie beneath
    gMusic->playMusic("plot_bg.mp3");
    foreword_ = &make<Node>();
    foreword_->setName("foreword");
    foreword_->setCascade(true, false);
    foreword_->setOrder(1);  // fades out over the curtains
    showForeword(1);
    add(createSkipControl([this] {
            tell(ClickSkipLoginStoryBtn{});
            end();
        }),
        1);
}

// --- The foreword, line by line

void LoginStory::showForeword(int number) {
    auto& line = foreword_->add(createLabel({.text = Words::key(text::of("plot_foreword_", number)),
                                             .size = QVFont::qv_35,
                                             .color = QVColor::white,
                                             .align = Align::Centre}));
    line.setPosition(middle() + Vec2{0, 150 - lineDistance * float(number)});
    line.setOpacity(0);
    line.run(act::fadeIn(fadeSeconds));
    after(fadeSeconds + 1,
          [this, number] { number < forewordLines ? showForeword(number + 1) : endForeword(); });
}

void LoginStory::endForeword() {
    foreword_->run(act::sequence({act::fadeOut(fadeSeconds), act::remove()}));
    openCurtains();
}

// --- The pictures

void LoginStory::openCurtains() {
    Node& picture = addPicture(scenes[0]);
    openCurtain(true);
    openCurtain(false);
    constexpr float openingSeconds = 3.5f;
    after(openingSeconds, [this, &picture] {
        Node& subtitle = addSubtitle(scenes[0]);
        subtitle.run(act::fadeIn(fadeSeconds));
        after(fadeSeconds + scenes[0].seconds, [this, &subtitle, &picture] {
            subtitle.remove();
            showScene(1);
            picture.run(act::sequence({act::fadeOut(fadeSeconds), act::remove()}));
        });
    });
}

void LoginStory::openCurtain(bool isUpper) {
    const Size screen = engine().screen();
    const float half = screen.height / 2;
    auto& curtain = make<ColorLayer>(Color{0, 0, 0}, Size{screen.width, half});
    curtain.setPosition({0, isUpper ? half : 0});
    curtain.run(act::sequence({act::moveBy(2.5f, {0, isUpper ? half : -half}), act::wait(1), act::remove()}));
}

Node& LoginStory::addPicture(const Scene& scene) {
    auto& picture = make<Sprite>(text::of(scene.picture, ".jpg"));
    picture.setName(scene.picture);
    picture.align(anchor::centre, middle());
    picture.setCascade(true, false);
    if (auto figure = scene.moves ? Skeleton::load(scene.picture) : nullptr) {
        figure->setPosition(picture.size().at(anchor::centre));
        figure->play("idle");
        picture.add(std::move(figure));
    }
    return picture;
}

void LoginStory::showScene(std::size_t number) {
    if (number == std::size(scenes)) return end();
    const Scene& scene = scenes[number];
    Node& picture = addPicture(scene);
    picture.setOpacity(0);
    picture.run(passBy(scene.seconds + 1));
    addSubtitle(scene).run(passBy(scene.seconds + 0.5f));
    after(scene.seconds + 0.5f + 2 * fadeSeconds, [this, number] { showScene(number + 1); });
}

/// English, and above it the player's own language.
Node& LoginStory::addSubtitle(const Scene& scene) {
    const auto parts = text::split(gLanguage->getDefaultLangData(LangKey(scene.subtitle), {"\n"}), '\n');
    const bool isEnglish = gLanguage->getNowLang() == "en";
    const float centre = engine().screen().width / 2, bottom = isEnglish ? 30 : 20;
    Node& subtitle = make<Node>();
    subtitle.setName("subtitle");
    subtitle.setCascade(true, false);

    RichText& english = addSubtitleText(subtitle);
    const bool swaps = parts.size() > 1 && scene.swapsAfter > 0;
    setCentred(english, swaps ? parts[0] : text::join(parts, "<br/>"));
    english.align(anchor::bottom, {centre, bottom});
    if (swaps)
        english.run(act::sequence({act::wait(scene.swapsAfter), act::fadeOut(0.2f),
                                   act::call([&english, second = parts[1]] { setCentred(english, second); }),
                                   act::fadeIn(0.2f)}));
    if (!isEnglish) {
        RichText& own = addSubtitleText(subtitle);
        setCentred(own, _T(scene.subtitle, "<br/>").text);
        own.align(anchor::bottom, {centre, bottom + english.size().height + 10});
    }
    subtitle.setOpacity(0);
    return subtitle;
}

void LoginStory::end() {
    const auto ended = std::exchange(ended_, {});
    if (!ended) return;
    remove();
    ended();
}
