/*
 * Adds a click pause, long presses, tips, zoom and selection to the engine's push button. A press
 * starts the hold timers in `hold`, and `showState` ends them through `letGo` as soon as the state
 * is no longer pressed. A click may disable the button for a while, with `rest_` as the timer that
 * enables it again. `setIsEnabled` cancels that timer first, so an explicit choice outlasts the
 * pause.
 */
#include "ui/widgets/QVButton.h"

#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/drawing/Shader.h"
#include "engine/layout/LayoutKind.h"
#include "engine/nodes/Sprite.h"
#include "ui/tips/QVIconTips.h"

#include <algorithm>
#include <limits>
#include <utility>

/// One name, or those of the states in a list.
static bool readValue(ButtonImages& value, const Data& data, Reading& reading) {
    std::vector<std::string> names;
    if (data.isText())
        names = {data.text()};
    else if (!readValue(names, data, reading))
        return false;
    // Missing names become empty and surplus ones are dropped, so the three reads below are valid
    // for a list of any length.
    names.resize(3);
    value = {names[0], names[1], names[2]};
    return true;
}

template <>
Fields<ButtonOptions> fieldsOf() {
    return {
        {"image", &ButtonOptions::images, required},
        {"text", &ButtonOptions::text},
        {"font", &ButtonOptions::font},
        {"size", &ButtonOptions::size},
        {"color", &ButtonOptions::color},
        {"textOffset", &ButtonOptions::textOffset},
        {"zoom", &ButtonOptions::zoom},
        {"limitSecond", &ButtonOptions::limitSecond},
        {"longPress", &ButtonOptions::longPress},
        {"flipX", &ButtonOptions::flipX},
        {"flipY", &ButtonOptions::flipY},
        {"enabled", &ButtonOptions::enabled},
    };
}

namespace {

constexpr const char* spareImage = "Button01.png";
constexpr float tipsDelay = 1;
constexpr int beforeAllOthers = std::numeric_limits<int>::max();

const LayoutKind<QVButton, ButtonOptions> kind("button");

std::string knownImage(const std::string& name) {
    // An empty name passes unchanged because it means that the state has no picture of its own;
    // only a name that is not found gets the spare one.
    return name.empty() || engine().pictures().has(name) ? name : spareImage;
}

PushButtonOptions baseOptions(const ButtonOptions& options) {
    const auto& [normal, pressed, disabled] = options.images;
    return {.image = knownImage(normal),
            .pressedImage = knownImage(pressed),
            .disabledImage = knownImage(disabled),
            .flipX = options.flipX,
            .flipY = options.flipY,
            .textOffset = options.textOffset};
}

}  // namespace

ButtonImages ButtonImages::plate(const std::string& name) {
    const std::string start = "button_" + name;
    return {start + "_normal.png", start + "_pressed.png", start + "_disabled.png"};
}

ButtonImages ButtonImages::red() {
    return {"button_red_160_50_normal.png", "button_red_160_50_pressed.png",
            "button_green_160_50_disabled.png"};
}
ButtonImages ButtonImages::green() {
    return {"button_green_160_50_normal.png", "button_green_160_50_pressed.png",
            "button_red_160_50_disabled.png"};
}

// The base is built first, so it reads the options before they are moved into the member.
QVButton::QVButton(ButtonOptions options) : PushButton(baseOptions(options)), options_(std::move(options)) {
    const LabelOptions label =
        options_.text.options({.size = options_.size, .color = options_.color, .font = options_.font});
    if (!options_.text.isEmpty()) setLabel(State::Normal, label);

    pressed.connect(scope(), [this](const Press&) { hold(); });
    // This has to run ahead of the other click handlers. If one of them calls
    // `setIsEnabled(false)`, it then cancels the pause just begun; in the reverse order the pause
    // would enable the button again.
    clicked.connect(
        scope(),
        [this](const Press&) {
            if (options_.limitSecond <= 0) return;
            // Comes before the timer is stored, as it clears `rest_`.
            setIsEnabled(false);
            setTouchable(true);  // no further tap reaches what lies beneath
            rest_ = after(options_.limitSecond, [this] { setIsEnabled(true); });
        },
        beforeAllOthers);
    setEnabled(options_.enabled);
}

QVButton& QVButton::onClicked(std::function<void()> function) {
    PushButton::onClicked(std::move(function));
    return *this;
}

QVButton& QVButton::onLongPressed(std::function<void()> function) {
    longPressed_ = std::move(function);
    return *this;
}

QVButton& QVButton::onLongPressedShowTips(Words text, Weak<Node> pointsAt) {
    showTips_ = [text = std::move(text), pointsAt] {
        if (!pointsAt) return;
        // The delay runs on the node pointed at and not on the button, so `letGo` cannot cancel
        // it. With the default `longPress` the tip appears 1.3 s after the press.
        pointsAt->after(tipsDelay, [=] { gTips->show({LabelTips{text}, pointsAt}); });
    };
    return *this;
}

QVButton& QVButton::touchMargin(float points) {
    setHitTest([this, points](Vec2 at) {
        // A margin of 10 on a button of 100 x 40 accepts x from -10 to 110 and y from -10 to 50.
        // The size is read at each test, so a later resize counts.
        return Rect{-points, -points, size().width + 2 * points, size().height + 2 * points}.contains(at);
    });
    return *this;
}

void QVButton::setIsEnabled(bool enabled) {
    forceStopLimit();
    setEnabled(enabled);
}

void QVButton::setIsSelected(bool selected) {
    selected_ = selected;
    const std::string& image = selected ? options_.images.pressed : options_.images.normal;
    // Without a picture for the wanted state only the flag changes.
    if (!image.empty()) setImage(State::Normal, knownImage(image));
}

void QVButton::forceStopLimit() {
    // 0 stands for no timer, here as in `longPress_` and `tipsWait_`.
    if (rest_ == 0) return;
    cancel(std::exchange(rest_, 0));
    // Undoes the touchability that the pause gave to the disabled button.
    setTouchable(isEnabled());
}

Rect QVButton::getCenterRect() const { return toScreen().box({0, 0, size().width, size().height}); }

void QVButton::showState() {
    PushButton::showState();
    // Covers each way out of a press, be it a release or the button being disabled meanwhile.
    if (state() != State::Pressed) letGo();
    // Grey only replaces a missing disabled picture; in other cases the shader is cleared, or the
    // button would stay grey once enabled.
    const bool grey = state() == State::Disabled && !hasImage(State::Disabled);
    setShader(grey ? Shader::grey() : nullptr);
}

void QVButton::hold() {
    held_ = true;
    if (options_.zoom > 0) setScale(options_.zoom);
    const float interval = std::max(options_.longPress, 0.0f);
    if (longPressed_)
        longPress_ = every(interval, [this] {
            // Calls a copy, since the function may itself set another one through `onLongPressed`
            // and would otherwise be destroyed while it runs.
            if (const auto function = longPressed_) function();
        });
    if (showTips_) tipsWait_ = after(interval, [this] { showTips_(); });
}

void QVButton::letGo() {
    // The state is also shown when no press came before. Without this test each such call would
    // reset a scale set from outside.
    if (!std::exchange(held_, false)) return;
    if (options_.zoom > 0) setScale(1);
    cancel(std::exchange(longPress_, 0));
    cancel(std::exchange(tipsWait_, 0));
}
