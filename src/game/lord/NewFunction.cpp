/*
 * Works out how a newly unlocked function is announced: its icon file, and the point to which the
 * icon flies, asked from whoever answers for the main screen's buttons.
 */
#include "game/lord/NewFunction.h"

#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "engine/Engine.h"
#include "game/hud/FunctionPlaceMessages.h"

#include <algorithm>

namespace {

std::string tbLockIconImg(const std::string& id) {
    const std::string& icon = functions::getConfigById(id).click_icon;
    // A function without an icon of its own borrows that of "FORMATION".
    return (icon.empty() ? functions::getConfigById("FORMATION").click_icon : icon) + "1.png";
}

Vec2 tbLockIconPos(const std::string& id) {
    // The folded menu is reached by the button behind the five of the bottom bar.
    constexpr functions::ButtonPlace moreButton{MAINUI_POS::MP_Buttom, 6};
    functions::ButtonPlace place = functions::getIconPosWeight(id);
    if (place.direction == MAINUI_POS::MP_Menu) place = moreButton;

    const auto points = ask(FunctionPlaces{place.direction}).value_or(FunctionPlaces::Answer{});
    // Without an answer, or with an empty one, the icon goes to the bottom right corner.
    if (points.empty()) return engine().screen().at(anchor::rightBottom);
    // Places count from 1 and are held inside the list: of 5 points, index 9 takes the fifth and 0
    // the first.
    return points[std::size_t(std::clamp(place.index, 1, int(points.size())) - 1)];
}

}  // namespace

NewFunctions::Function newFunctionOf(const std::string& id) {
    return {.id = id, .img = tbLockIconImg(id), .pos = tbLockIconPos(id)};
}
