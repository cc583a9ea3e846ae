/*
 * Holds the further buttons in a panel that slides up from behind the bottom bar. `rebuild`
 * refills it and sets it down closed, and `toggle` slides it between open and closed.
 * `isReducedMore_` is true while it is closed and changes only when a slide has ended.
 */
#include "game/hud/views/MoreMenu.h"

#include "engine/Engine.h"
#include "engine/layout/LayoutKind.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/nodes/Touches.h"
#include "game/hud/views/ButtonBar.h"
#include "ui/widgets/QVButton.h"

namespace {

const LayoutKind<MoreMenu> kind("moreMenu");

// Five cells of 90 make a width of 450, so the panel begins at -455 and ends 5 to the left of the
// corner.
constexpr Size cell{90, 82};
constexpr int columns = 5;
constexpr float width = cell.width * columns;
constexpr Vec2 place{-width - 5, 105};  ///< above the bottom bar, open

}  // namespace

MoreMenu::MoreMenu() {
    panel_ = &make<Node>();
    ground_ = &panel_->make<NineSlice>("new_scale9_60_circle_texture.png", Size{width, cell.height});
    ground_->setAnchor(anchor::leftTop);
    ground_->onTouch([](const Touch&) { return TouchAnswer::Claim; });  // the bar beneath it is out of reach
    buttons_ = &panel_->make<ButtonBar>(
        ButtonBarOptions{.bar = MAINUI_POS::MP_Menu, .columns = columns, .cell = cell});

    auto& plate = make<Sprite>("circle_40x40.png");
    plate.setPosition({-27, 42});
    toggle_ = &plate.add(createButton({}));
    toggle_->setName("reduceMore");
    toggle_->setPosition(plate.size().at(anchor::centre));
    toggle_->onClicked([this] { toggle(); });
}

void MoreMenu::rebuild() {
    buttons_->rebuild();
    // Keeps room for one row even without buttons, so the ground and the slide never have a height
    // of 0.
    const float height = std::max(buttons_->size().height, cell.height);
    // The ground hangs from the panel's top and reaches beyond its foot: two rows of 82 make 164,
    // the ground is 410 high, and 246 of it lie below the buttons.
    ground_->setSize({width, 2.5f * height});
    ground_->setPosition({0, height});
    panel_->setSize({width, height});
    // A slide under way would otherwise end later and overwrite the state set here. As its end no
    // longer comes, the toggle has to be enabled again below.
    panel_->stopAll();
    panel_->setPosition(place - Vec2{0, height});
    panel_->setVisible(false);
    toggle_->setIsEnabled(true);
    isReducedMore_ = true;
    showToggle(true);
}

void MoreMenu::toggle() {
    constexpr float seconds = 0.3f;
    const bool opens = isReducedMore_;
    const float height = panel_->size().height;
    showToggle(!opens);
    // Blocked until the slide ends, because the direction is taken from a state that changes only
    // then.
    toggle_->setIsEnabled(false);
    panel_->setVisible(true);
    panel_->run(act::sequence(
        {act::moveTo(seconds, place - Vec2{0, opens ? 0 : 2 * height}), act::call([this, opens] {
             panel_->setVisible(opens);
             isReducedMore_ = !opens;
             toggle_->setIsEnabled(true);
         })}));
    engine().touches().restAfterTap();  // its second half would turn it back
}

void MoreMenu::showToggle(bool opens) {
    const std::string name = opens ? "btn_expension_" : "btn_fold_";
    toggle_->setImage(PushButton::State::Normal, name + "normal.png");
    toggle_->setImage(PushButton::State::Pressed, name + "press.png");
}
