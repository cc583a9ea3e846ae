/*
 * Lays up to five buttons on an arc around a building and shows its name above them. The
 * constructor makes the buttons folded, at scale and opacity 0; entering the map unfolds them, at
 * once after the tutorial, or during it when the map has travelled to the building. Once they have
 * arrived, the map is shifted so that the ring fits the free part of the screen. Folding only
 * hides the same buttons, so unfolding needs no rebuilding.
 */
#include "game/city/views/buildings/BuildControlView.h"

#include "base/Text.h"
#include "core/messages/Questions.h"
#include "core/player/GuideState.h"
#include "engine/Engine.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/buildings/BuildingEffects.h"
#include "game/city/views/map/CityView.h"
#include "game/hud/FreeMapAreaMessages.h"
#include "ui/screens/Controls.h"
#include "ui/widgets/QVButton.h"

#include <array>

namespace {

// Seconds that one button moves, and the delay between neighbours. With five buttons the last
// starts at 0.04 and arrives at 0.24.
constexpr float popTime = 0.2f, popInterval = 0.01f;

/// Where the buttons of a ring come to lie, by their number: an arc whose middle is lowest.
const std::vector<Vec2>& placesFor(std::size_t buttons) {
    // The index is the number of buttons, so it must not exceed `mostButtons`; the empty first row
    // serves a ring with none. Three buttons lie at x -93, 24 and 141, the middle one 60 lower
    // than the others.
    static const std::array<std::vector<Vec2>, BuildControlView::mostButtons + 1> places{{
        {},
        {{19, 0}},
        {{-41, 0}, {81, 0}},
        {{-93, 60}, {24, 0}, {141, 60}},
        {{-150, 60}, {-33, 0}, {84, 0}, {201, 60}},
        {{-238, 130}, {-121, 50}, {-4, 0}, {113, 50}, {230, 130}},
    }};
    return places[buttons];
}

}  // namespace

BuildControlView::BuildControlView(BuildingBase& building, const std::vector<BuildingBtn>& buttons)
    : building_(building) {
    setName("buildControl");
    make<Sprite>("city_btn_black_down.png").setPosition({20, 20});
    // Further buttons are dropped, as `placesFor` has no row for them. The order of the list
    // therefore decides which ones stay.
    for (const BuildingBtn& button : buttons)
        if (buttons_.size() < mostButtons) addButton(button);
    addName();
}

void BuildControlView::addName() {
    // Places with a number above 48 get a lower plate: 230 / 1.3 + 18 is about 195, against about
    // 264 for the others.
    const float height = (building_.building().build_idu > 48 ? 230 : 320) / 1.3f;
    auto& plate = make<Bar>("build_name_bg.png", BarFill::Middle);
    plate.align(anchor::centre, {20, height + 18});
    plate.setOpacity(0);
    plate.setShare(0);
    plate.fillTo(1, popTime);
    plate.run(act::fadeTo(popTime, 200));

    auto& name = add(createLabel({.text = Words::key("build_name_" + building_.building().build_id),
                                  .size = QVFont::qv_22,
                                  .color = QVColor::ricewhite,
                                  .align = Align::Centre}));
    name.setPosition(plate.position());
    name.setOpacity(0);
    name.run(act::fadeIn(popTime));
}

void BuildControlView::addButton(const BuildingBtn& options) {
    QVButton& button = add(createButton({.images = "icon_frame_bg.png"}));
    button.setName(options.name);
    button.setAnchor(anchor::centre);
    // Glow, icon and text are children, and would not fade with the button unless it passes its
    // opacity on.
    button.setCascade(true, true);
    button.setScale(0);
    button.setOpacity(0);
    button.onClicked([function = options.onClicked] { function(); });

    const Vec2 middle = button.size().at(anchor::centre);
    if (options.blinks) button.add(pulsingGlow(), 1).setPosition(middle);
    auto& icon = button.add(std::make_unique<Sprite>(options.icon), 2);
    icon.setPosition(middle);
    icon.setScale(options.scale);
    button
        .add(createLabel({.text = options.text,
                          .size = QVFont::qv_22,
                          .color = QVColor::ricewhite,
                          .outline = QVColor::black,
                          .box = {120, 54},
                          .align = Align::Centre}),
             3)
        .align(anchor::top, middle - Vec2{0, 22});
    // Stays after the children are added, because the hit area is to take them in.
    button.setHitAreaWithChildren();
    buttons_.push_back(&button);
}

void BuildControlView::onNodeEvent(NodeEvent event) {
    if (event != NodeEvent::Enter) return;
    if (isGuideFinished()) return popOut();
    // The ring may be removed while the map still travels, so the callback holds it weakly and
    // checks it.
    building_.map().lookAt(building_.position(), {.duration = popTime,
                                                  .done =
                                                      [ring = Weak<BuildControlView>(*this)] {
                                                          if (ring) ring->popOut();
                                                      },
                                                  .scale = 1});
}

void BuildControlView::popOut() {
    for (std::size_t i = 0; i < buttons_.size(); ++i) popOut(*buttons_[i], int(i));
    // Waits until the last button has arrived, 0.25 seconds for five, since `moveOntoScreen`
    // measures the ring with its buttons at full size.
    after(popTime + popInterval * float(buttons_.size()), [this] { moveOntoScreen(); });
}

void BuildControlView::toggle() {
    if (!isVisible()) {
        setVisible(true);
        return popOut();
    }
    for (Node* button : buttons_)
        button->run(act::together({act::scaleTo(popTime, 0), act::fadeOut(popTime)}));
    // Hiding waits for the folding to end; hidden at once, the buttons would vanish without it.
    after(popTime, [this] { setVisible(false); });
}

void BuildControlView::popOut(Node& button, int place) {
    const Vec2 end = placesFor(buttons_.size())[std::size_t(place)];
    // Each button starts 50 above its place and drops into it. Setting the start here also makes
    // unfolding after a `toggle` look like the first time.
    button.setPosition(end + Vec2{0, 50});
    button.run(act::sequence(
        {act::wait(popInterval * float(place)),
         act::together({act::scaleTo(popTime, 1), act::moveTo(popTime, end), act::fadeIn(popTime)}),
         act::call([this, &button, place] {
             // Registers the button only on arrival, when it stands in its final place. Ids count
             // from 1, so place 0 becomes "btn_enter_summon_1" and "btn_enter_build_1". The side
             // follows the camera: at scale 1.5 it is 120.
             const float side = 80 * building_.map().camera().scale;
             for (const char* id : {"btn_enter_summon_", "btn_enter_build_"})
                 gControls->registerControlID(text::of(id, place + 1),
                                              {.ctrl = button, .size = Size{side, side}});
         })}));
}

void BuildControlView::moveOntoScreen() {
    constexpr float margin = 50;
    constexpr float room = 45;  // above the name, for the sign of the work that begins here
    const Rect own = parent()->toScreen().box(boxWithChildren());
    const Size screen = engine().screen();
    // Without an answer, the whole screen less a strip of 50 at top and bottom counts as free.
    const Rect free = ask(FreeMapArea{}).value_or(Rect{0, margin, screen.width, screen.height - margin});
    Vec2 way;
    if (own.x < free.x) way.x = free.x + margin - own.x;
    if (own.right() > free.right()) way.x = free.right() - margin - own.right();
    // With the ring's top at 700 and the free top at 720, 700 + 45 is too high, so `way.y` becomes
    // -25.
    if (own.top() + room > free.top()) way.y = free.top() - own.top() - room;
    // Checks the bottom after the shift from the top, so the lower edge wins when both cannot fit.
    // If the ring's bottom is at 60 and the free area starts at 50, a shift of -25 is cut to -10.
    if (own.y + way.y < free.y) way.y = free.y - own.y;
    if (way != Vec2{}) building_.map().translate(way, 0.5f);
}
