/*
 * Lets a new player choose among three cards and takes him into the city. The constructor builds
 * the cards and drops them in, entering the scene adds the button, and each tap on a card moves
 * the highlight and the button to it. Confirming starts the login and a zoom side by side, and the
 * city is entered when both are through. Slots run from -1 to 1, and `index_` holds the chosen one
 * throughout.
 */
#include "game/guide/story/views/LordChoice.h"

#include "base/Text.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/drawing/Shader.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Sprite.h"
#include "game/guide/FunnelMessages.h"
#include "game/login/ChooseLord.h"
#include "game/platform/PlatformMessages.h"
#include "ui/effects/AnimationManager.h"
#include "ui/scenes/SceneMgr.h"

namespace {

constexpr float cardDistance = 295, cardHeight = 20;  ///< from the middle of the screen
constexpr float buttonHeight = -240;
constexpr float pressTolerance = 20;
constexpr int moveTag = 1;

// Slots -1, 0 and 1 stand at x = -295, 0 and 295.
Vec2 placeOf(int slot) { return {cardDistance * float(slot), cardHeight}; }

// Type 2 gives 2001, which names the picture "LordFrame_2001.png" and is also the id sent by
// `confirm`.
int lordIdOf(int lordType) { return lordType * 1000 + 1; }

/// A press that has once strayed too far is off, also when the finger comes back.
void watchPress(Layout& button, std::function<void()> confirmed) {
    // `isOn` lives in the callback itself, which must be mutable to keep it from one touch event
    // to the next.
    button.onTouch([&button, confirmed = std::move(confirmed), isOn = false](const Touch& touch) mutable {
        if (touch.phase == TouchPhase::Began) isOn = true;
        // Measured from where the touch began: 25 away switches the press off, and since Began
        // alone switches it on, coming back to 5 doesn't revive it.
        if (touch.phase == TouchPhase::Cancelled || length(touch.point - touch.start) > pressTolerance)
            isOn = false;
        // The exchange also clears `isOn`, so the lines below show the normal picture again after
        // a release.
        const bool confirms = touch.phase == TouchPhase::Ended && std::exchange(isOn, false);
        button.part("normal").setVisible(!isOn);
        button.part("pressed").setVisible(isOn);
        // After the pictures, because `confirmed` may remove the button they belong to.
        if (confirms) confirmed();
        return TouchAnswer::Claim;
    });
}

}  // namespace

LordChoice::LordChoice() : page_(add(Layout::load("lordChoice.layout"), 1)), centre_(page_.part("centre")) {
    setName("mask");
    setSize(engine().screen());
    onTouch([](const Touch&) { return TouchAnswer::Claim; });
    make<ColorLayer>(Color{0, 0, 0}, size()).setOpacity(100);
    // Every frame and glow must exist before the Enter event, whose `select` touches all of them.
    for (Card& card : heroImgs_) dropIn(card);
}

void LordChoice::onNodeEvent(NodeEvent event) {
    // The button is a child of the parent, which this node has only once it is added. For the same
    // reason it doesn't go with this node and is removed by hand at Cleanup.
    if (event == NodeEvent::Enter) addButton();
    if (event == NodeEvent::Cleanup && button_) button_->remove();
}

void LordChoice::dropIn(Card& card) {
    constexpr Vec2 bounce{0, 50};
    Sprite& frame = centre_.make<Sprite>(text::of("LordFrame_", lordIdOf(card.lordType), ".png"));
    frame.setName(text::of("card", lordIdOf(card.lordType)));
    // Starts just above the screen: with a height of 640 and a frame of 400, y is 520 from the
    // middle, so the lower edge is at 320, the screen's top.
    frame.setPosition({placeOf(card.slot).x, (size().height + frame.size().height) / 2});
    // The reference stays good because the cards sit in a member array that is never resized.
    frame.onTap([this, &card] { select(card.slot); });
    card.frame = &frame;
    card.glow = &frame.make<Node>();
    card.glow->setPosition(frame.size().at(anchor::centre));

    // Runs after the landing. All three cards get their light, but it hangs under `glow`, which
    // `select` shows for the chosen slot alone.
    const auto light = [&card] {
        for (const std::string& name :
             {std::string("HeroSelectNormal"), text::of("HeroSelect", card.lordType)}) {
            engine().pictures().loadSheet(name);
            card.glow->add(gAnimation->getPlayingAnimation(name)).setBlend(Blend::Additive);
        }
    };
    // The waits are 0, 0.2 and 0.4 seconds for slots -1, 0 and 1, so the cards fall from left to
    // right.
    frame.run(act::sequence({act::wait(0.2f * float(card.slot + 1)), act::moveTo(0.4f, placeOf(card.slot)),
                             act::moveBy(0.2f, bounce), act::moveBy(0.2f, bounce * -1), act::call(light)}),
              moveTag);
}

void LordChoice::addButton() {
    Layout& button = parent()->add(Layout::load("lordChoiceButton.layout"), SceneMgr::MAXIMUM_LEVEL + 100);
    button_ = button;
    button.setName("btnChoose");
    engine().pictures().loadSheet("quickly_task_fashion_light");
    Sprite& light = button.part("light").add(gAnimation->getPlayingAnimation("quickly_task_fashion_light"));
    light.setScale({160.f / 210, 50.f / 55});
    light.setBlend(Blend::Additive);
    watchPress(button, [this] { confirm(); });
    // Needs `button_` and puts the button under the middle card at first, since `index_` starts at
    // 0.
    select(index_);
}

void LordChoice::select(int slot) {
    index_ = slot;
    for (const Card& card : heroImgs_) {
        // A null shader gives the chosen card its own colours back.
        card.frame->setShader(card.slot == slot ? nullptr : Shader::grey());
        card.glow->setVisible(card.slot == slot);
    }
    button_->align(anchor::centre, size().at(anchor::centre) + Vec2{placeOf(slot).x, buttonHeight});
}

void LordChoice::confirm() {
    constexpr float swapSeconds = 0.5f;
    // Goes first, so that a second press can't start a second login.
    button_->remove();
    for (const char* text : {"title", "note"}) page_.part(text).setVisible(false);
    for (const Card& card : heroImgs_) {
        // A tap would call `select`, which uses the button that has just been removed.
        card.frame->setTouchable(false);
        card.frame->setVisible(card.slot == index_);
    }
    // With slot 1 chosen, its card moves to the middle and the middle card, hidden by now, to x =
    // 295. Slot 0 is in place already.
    if (index_ != 0) {
        cardAt(index_).frame->run(act::moveTo(swapSeconds, placeOf(0)), moveTag);
        cardAt(0).frame->run(act::moveTo(swapSeconds, placeOf(index_)), moveTag);
    }

    chooseLord(lordIdOf(cardAt(index_).lordType),
               [self = Weak<LordChoice>(*this)](std::function<void()> enterCity) {
                   // The login may finish after this node has gone; then there is no zoom to wait
                   // for, and the city is entered directly.
                   if (!self) return enterCity();
                   self->enterCity_ = std::move(enterCity);
                   self->enterCityWhenReady();
               });
    tell(ClickSelectLordBtn{});
    // The zoom ends after 1.5 + 2 = 3.5 seconds, so the city is not entered earlier while this
    // node lives.
    centre_.run(act::sequence({act::wait(1.5f), act::scaleBy(2, {1.2f, 1.2f}), act::call([this] {
                                   hasZoomed_ = true;
                                   enterCityWhenReady();
                               })}));
    tell(CommitInfoToSDK{"CreateRole"});
}

/// The end of the zoom and that of the login come in either order.
void LordChoice::enterCityWhenReady() {
    // Emptied before the call, so the city is entered once, and nothing of this node is touched
    // after a call that may replace its scene.
    if (hasZoomed_ && enterCity_) std::exchange(enterCity_, {})();
}
