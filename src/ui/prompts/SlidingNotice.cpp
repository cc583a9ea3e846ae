/*
 * Builds a notice that slides in when it enters the scene and out when it is closed. Entering
 * starts the movement, and the arrival is announced with `tell(true)`. Closing ends in the node's
 * removal, whose cleanup sends `tell(false)`; a notice that goes down with its scene takes the
 * same path.
 */
#include "ui/prompts/SlidingNotice.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "engine/Engine.h"
#include "engine/nodes/NineSlice.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Controls.h"
#include "ui/widgets/QVButton.h"

#include <utility>

namespace {

constexpr float slideTime = 1, gap = 5;

}  // namespace

SlidingNotice& SlidingNotice::show(std::unique_ptr<SlidingNotice> notice) {
    return gSceneMgr->getScene().getUILayer().add(std::move(notice), gSceneMgr->zOrder());
}

SlidingNotice::SlidingNotice(Form form, Data told) : told_(std::move(told)) {
    // The low ground reaches from y = 0 to 100, the full one from 20 to 190, which leaves room for
    // the button centred at y = 50.
    const Size room{width, form == Form::Low ? 100.0f : 170.0f};
    const Vec2 middle{0, form == Form::Low ? 50.0f : 105.0f};
    make<NineSlice>("usually_transparent_black_normal.png", Size{324, 94}).setPosition(middle);
    auto& ground = make<NineSlice>("new_scale9_85_texture.png", room);
    ground.setPosition(middle);
    ground.setOpacity(0.85f * 255);
    ground.onTouch([](const Touch&) { return TouchAnswer::Claim; });
    make<NineSlice>("new_scale9_inner_frame.png", room).setPosition(middle);
    auto& close = add(createButton({.images = {"close_btn_normal.png", "close_btn_press.png"}}), 1);
    // 20 inside the upper right corner: {142, 170} in the full form.
    close.setPosition(middle + Vec2{room.width / 2 - 20, room.height / 2 - 20});
    close.setName("btnClose");
    close.onClicked([this] { onClose(); });
}

void SlidingNotice::addButton(const Words& caption, std::function<void()> clicked) {
    auto& button =
        add(createButton({.images = {"button_green_127_44_normal.png", "button_green_127_44_pressed.png",
                                     "button_red_127_44_disabled.png"},
                          .text = caption}));
    button.setPosition({0, 50});
    button.setName("btnGo");
    button.onClicked(std::move(clicked));
    gControls->registerControlID("btn_float_msg_ok", {.ctrl = button});
}

void SlidingNotice::onNodeEvent(NodeEvent event) {
    if (event == NodeEvent::Enter) {
        // Starts with its left edge on the screen's right edge. On a screen 640 wide the middle
        // goes from 802 to 473, so the right edge stops at 635, `gap` short of the border.
        setPosition({engine().screen().width + width / 2, 100});
        run(act::sequence({act::moveBy(slideTime, {-width - gap, 0}), act::call([this] { tell(true); })}));
    }
    if (event == NodeEvent::Cleanup) tell(false);
}

void SlidingNotice::tell(bool isShown) {
    // Cleanup can also come while the services are being taken down, hence the check.
    if (gEvent) gEvent->dispatchTaskEvent(FloatMsgShow{.bShow = isShown, .view = *this, .data = told_});
}

void SlidingNotice::onClose() {
    // This also drops the pending `tell(true)`: a notice closed on its way in reports only that it
    // goes.
    stopActions();  // it may still be on its way in
    const Vec2 outside{engine().screen().width + width / 2, position().y};
    run(act::sequence({act::moveTo(slideTime, outside), act::remove()}));
}
