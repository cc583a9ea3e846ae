#include "ui/prompts/QVFloatMsgView.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "engine/Engine.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "ui/icons/QVIcons.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Controls.h"
#include "ui/widgets/QVButton.h"

#include <utility>

namespace {

constexpr float slideTime = 1, gap = 5;

bool isAboutEquipment(const std::string& id) { return id == "FM_NEW_MOUNT" || id == "FM_NEW_LORD_EQ"; }

}  // namespace

QVFloatMsgView& QVFloatMsgView::show(FloatMsgOptions options) {
    auto view = std::make_unique<QVFloatMsgView>(std::move(options));
    return gSceneMgr->getScene().getUILayer().add(std::move(view), gSceneMgr->zOrder());
}

QVFloatMsgView::QVFloatMsgView(FloatMsgOptions options)
    : options_(std::move(options)), room_{324, options_.isLabel ? 100.0f : 170.0f} {
    createGround();
    if (options_.isLabel)
        add(createLabel({.text = options_.text1, .color = QVColor::orange, .box = {265, 100}}))
            .align(anchor::left, {-150, 30});
    else
        createFullForm();
}

void QVFloatMsgView::createGround() {
    const Vec2 middle{0, options_.isLabel ? 50.0f : 105.0f};
    make<NineSlice>("usually_transparent_black_normal.png", Size{324, 94}).setPosition(middle);
    auto& ground = make<NineSlice>("new_scale9_85_texture.png", room_);
    ground.setPosition(middle);
    ground.setOpacity(0.85f * 255);
    ground.onTouch([](const Touch&) { return TouchAnswer::Claim; });
    make<NineSlice>("new_scale9_inner_frame.png", room_).setPosition(middle);
    auto& close = add(createButton({.images = {"close_btn_normal.png", "close_btn_press.png"}}), 1);
    close.setPosition(middle + Vec2{room_.width / 2 - 20, room_.height / 2 - 20});
    close.setName("btnClose");
    close.onClicked([this] { onClose(); });
}

void QVFloatMsgView::createFullForm() {
    const bool hasCount = !isAboutEquipment(options_.id);
    ItemIconData item{.id = hasCount ? options_.id : options_.eqId};
    if (hasCount && options_.num) item.num = *options_.num;
    add(createIcon(item, {.skipEvent = true})).align(anchor::left, {10 - room_.width / 2, 142});

    auto& first = add(createLabel({.text = options_.text1, .color = QVColor::orange, .box = {180, 0}}));
    first.align(anchor::leftTop, {-65, 172});
    add(createLabel({.text = options_.text2, .color = QVColor::ricewhite}))
        .align(anchor::leftTop, {-65, 172 - first.size().height});
    auto& button =
        add(createButton({.images = {"button_green_127_44_normal.png", "button_green_127_44_pressed.png",
                                     "button_red_127_44_disabled.png"},
                          .text = options_.btntext}));
    button.setPosition({0, 50});
    button.setName("btnGo");
    button.onClicked([this] {
        if (const auto clicked = clicked_) clicked();
    });
    gControls->registerControlID("btn_float_msg_ok", {.ctrl = button});
}

void QVFloatMsgView::onNodeEvent(NodeEvent event) {
    if (event == NodeEvent::Enter) {
        setPosition({engine().screen().width + room_.width / 2, 100});
        run(act::sequence(
            {act::moveBy(slideTime, {-room_.width - gap, 0}), act::call([this] { tell(true); })}));
    }
    if (event == NodeEvent::Cleanup) tell(false);
}

void QVFloatMsgView::tell(bool isShown) {
    const Data data =
        Data::map({{"id", options_.id}, {"eqId", options_.eqId}, {"type", options_.isLabel ? "label" : ""}});
    if (gEvent) gEvent->dispatchTaskEvent(FloatMsgShow{.bShow = isShown, .view = *this, .data = data});
}

void QVFloatMsgView::onClose() {
    run(act::sequence({act::moveBy(slideTime, {room_.width + gap, 0}), act::remove()}));
}
