/*
 * Builds a button whose picture depends on the type of tower, keeps it fading between faint and
 * fully visible, and opens the observation tower view when it is tapped.
 */
#include "game/world/views/ObervationTowerPrompt.h"

#include "base/Text.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

std::unique_ptr<Node> newObervationTowerPrompt(ObservationTower_Type type) {
    constexpr float seconds = 0.6f, faint = 110;
    // A type of value 2 takes "tower_warning_2.png".
    const std::string picture = text::of("tower_warning_", int(type), ".png");
    auto sign = createButton({.images = {picture}});
    sign->setName("towerWarning");
    sign->onClicked([] { _GSN(SHOW_OBSERVATIONTOWERVIEW{}); });
    sign->run(act::forever(act::sequence({act::fadeTo(seconds, faint), act::fadeTo(seconds, 255)})));
    return sign;
}
