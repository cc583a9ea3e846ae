/*
 * Shows a background chosen by number, a progress bar and a changing tip. The nodes are built when
 * the view first enters, not in the constructor, so `updatePercent` may be called only after that.
 */
#include "ui/scenes/TransitionView.h"

#include "base/Clock.h"
#include "core/language/LangManager.h"
#include "engine/Colors.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "ui/scenes/TransitionBar.h"
#include "ui/scenes/TransitionSkeletonBg.h"
#include "ui/widgets/QVBeautifulLabel.h"

namespace {

constexpr float secondsPerTip = 5;
constexpr int tips = 15;
constexpr int withdrawnTip = 11;

}  // namespace

// The clock seeds the random numbers, so that the background and the tips can differ from one
// loading to the next.
TransitionView::TransitionView(int background)
    : background_(background), random_(std::uint64_t(engine().clock().now() * 1000)) {
    setName("transition");
}

void TransitionView::onNodeEvent(NodeEvent event) {
    // `bar_` also marks the view as built, so entering again adds no second set of nodes.
    if (event == NodeEvent::Enter && !bar_) build();
}

void TransitionView::build() {
    const Size screen = engine().screen();
    addBackground();
    bar_ = &make<TransitionBar>();
    bar_->setPosition({screen.width / 2, 120});
    tip_ = &make<Label>(LabelOptions{.size = 20, .color = QVColor::ricewhite, .align = Align::Centre});
    tip_->align(anchor::centre, {screen.width / 2, 30});
    showTip();
    every(secondsPerTip, [this] { showTip(); });
}

void TransitionView::addBackground() {
    // Only `Guide` draws a number. If it isn't 2, no picture is chosen, and the animated
    // background is used as it is for `Animated` and for unknown numbers.
    const bool isGuide = background_ == Guide && random_.upTo(2) == 2;
    const char* picture = isGuide                 ? "transitionGuide.jpg"
                          : background_ == Castle ? "transition2.png"
                          : background_ == Land   ? "transition_2.png"
                                                  : nullptr;
    // The second choice for `Castle` is the picture of `Land`, otherwise that of the guide. The
    // animated background ignores it.
    const char* otherwise = background_ == Castle ? "transition_2.png" : "transitionGuide.jpg";
    Node& background = add(picture ? std::make_unique<Sprite>(engine().pictures().get(picture, otherwise))
                                   : createTransitionSkeletonBg());
    coverScreen(background);
    if (isGuide) addGuideText();
}

void TransitionView::addGuideText() {
    const float top = engine().screen().height;
    auto& title = make<QVBeautifulLabel>(BeautifulLabelOptions{
        .text = "Artword_tips1", .texture = "testText1.png", .size = 24, .outlineSize = 1});
    title.align(anchor::leftTop, {20, top - 38});
    auto& text = make<RichText>(RichTextOptions{.size = 16, .color = QVColor::ricewhite, .width = 800});
    text.setMarkup(_TM("Artword_tips2").text);
    text.align(anchor::leftTop, {20, top - 75});
}

void TransitionView::updatePercent(float share) { bar_->setShare(share); }

void TransitionView::showTip() {
    // Draws until the number is neither the last one nor the withdrawn one, so no tip follows
    // itself. After tip 4, the draws 4, 11 and 9 show tip 9.
    const int before = tipNumber_;
    while (tipNumber_ == before || tipNumber_ == withdrawnTip) tipNumber_ = random_.upTo(tips);
    tip_->setText(Finished{_TC("word_tips").text + " " + _T(text::of("loding_tips", tipNumber_)).text});
}
