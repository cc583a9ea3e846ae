/*
 * Lays a full-screen page over the city and brings the camera to the place that `focus` names.
 * `init` finds the map and loads the layout; if it gives up, the overlay removes itself on
 * entering. Entering hides the main interface and moves the camera, and leaving brings both back
 * unless the scene itself is going.
 */
#include "game/city/views/overlays/CityOverlay.h"

#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "game/city/BuildingTexts.h"
#include "game/city/views/map/CityScene.h"
#include "game/city/views/map/CityView.h"
#include "game/hud/HudMessages.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

/// The explanation leaves the left half of the screen to the building.
float aboutWidth(float screenWidth) {
    // At a width of 940 the box gets 430, at 1000 it gets 490 - 20 = 470, and from 1042 on it
    // stays at 498.
    const float beyondNarrow = std::max(0.0f, screenWidth - 940);
    return std::min(498.0f, screenWidth - 510 - beyondNarrow / 3);
}

}  // namespace

void CityOverlay::init() {
    CityView* map = getCityView();
    if (!map || !checkPrecondition()) return;
    map_ = *map;
    setSize(engine().screen());
    onTouch([](const Touch&) { return TouchAnswer::Claim; });
    page_ = &add(Layout::load(layout_));
    page_->part<QVButton>("btnReturn").onClicked([this] { onReturn(); });
    // Comes last, when the page is loaded and the map known.
    build();
}

void CityOverlay::showAbout(const std::string& title, const std::string& build_id) const {
    constexpr float padding = 40;  // the picker's wheel reaches into the box
    const float width = aboutWidth(size().width);
    Node& line = page().part("about.line");
    line.setSize({width - padding, line.size().height});
    auto& explanation = page().part<Label>("about.explanation");
    explanation.setSize({width - 2 * padding, explanation.size().height});
    explanation.setText(buildingExplanation(build_id));
    page().part<Label>("about.title").setText(Finished{title});
    page().part("about.middle").setPosition({-width / 2, 0});
}

void CityOverlay::onEnter() {
    if (!map_) return remove();
    _GSN(REMOVE_MAINUIVIEW{});
    map_->unselectAllBuildings();
    auto [place, screenRatio] = focus();
    // With a ratio of 1 half the screen's height lies above the place, with 0.5 three quarters;
    // dividing by the zoom gives it in map units.
    const float seenAbove = size().height * (1 - screenRatio.y / 2) / zoom;
    // `forceLookAt` may go past the map's end, so the place is lowered until the screen's top
    // stays within the map.
    place.y = std::min(place.y, CityView::mapSize.height - seenAbove);
    map_->forceLookAt(place, {.duration = 0.2f, .screenRatio = screenRatio, .scale = zoom});
    BaseView::onEnter();
}

void CityOverlay::onExit() {
    // Without a page `onEnter` never reached the base class either, so there is nothing to undo.
    if (!page_) return;
    if (map_ && map_->isRunning()) {  // otherwise the whole scene goes, and the saved camera with it
        _GSN(SHOW_MAINUIVIEW{});
        map_->undoLookAt(afterCamera());
    }
    BaseView::onExit();
}

void CityOverlay::close(const std::function<void()>& after) {
    if (after) {
        after();  // goes on at the scale that the saved camera has
        // With no saved place `undoLookAt` does nothing in `onExit`, and the camera stays where
        // `after` sent it.
        map_->clearSavedPoint();
    }
    remove();
}

std::function<void()> CityOverlay::closer() {
    // The function may be called after the overlay has gone, and then does nothing.
    return [overlay = Weak<CityOverlay>(*this)] {
        if (overlay) overlay->close();
    };
}
