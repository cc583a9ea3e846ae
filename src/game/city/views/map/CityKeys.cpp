/*
 * Ties function keys to actions on the city map in builds with developer tools: zooming, logging
 * the camera and sending a few messages. A pressed key is looked up in the table `effects`, and
 * one without an entry does nothing.
 */
#include "game/city/views/map/CityKeys.h"

#include "base/Log.h"
#include "core/Edition.h"
#include "engine/Engine.h"
#include "engine/nodes/Keys.h"
#include "game/chat/ChatMessages.h"
#include "game/city/views/map/CityView.h"
#include "game/hud/HudMessages.h"
#include "ui/screens/NotificationCenter.h"

#include <map>

namespace {

// Keeps the middle of the screen in place as far as the map's edge allows. `by` is added to the
// present scale, so a fixed scale is passed as a difference: to reach 0.8 from 1.0 it is -0.2.
void zoom(CityView& map, float by) {
    const CityCamera camera = map.camera();
    map.lookAt(camera.placeAt(camera.screen.at({0.5f, 0.5f})), {.scale = camera.scale + by});
}

void tellCamera(CityView& map) {
    const auto [size, screen, position, scale] = map.camera();
    log::info("city map: scale ", scale, ", position ", position.x, ", ", position.y);
}

using Effect = void (*)(CityView&);
const std::map<int, Effect> effects{
    {Keys::f1, [](CityView&) { _GSN(SHOW_BLACKLISTVIEW{}); }},
    {Keys::f1 + 1, [](CityView&) { _GSN(UPDATE_MAINUI_LEFT_POS{31}); }},
    {Keys::f1 + 3, [](CityView&) { _GSN(UPDATE_MAINUI_LEFT_POS{0}); }},
    {Keys::f1 + 5, tellCamera},
    {Keys::f1 + 7, [](CityView& map) { zoom(map, 0.8f - map.camera().scale); }},
    {Keys::f1 + 8, [](CityView& map) { zoom(map, 0.1f); }},
    {Keys::f1 + 9, [](CityView& map) { zoom(map, -0.1f); }},
};

}  // namespace

void addDeveloperKeys(CityView& map) {
    if (!gEdition->hasDeveloperTools) return;
    engine().keys().pressed.connect(map.scope(), [&map](int key) {
        if (const auto found = effects.find(key); found != effects.end()) found->second(map);
    });
}
