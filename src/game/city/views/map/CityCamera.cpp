/*
 * Works out new camera positions as copies, leaving the camera itself as it is.
 */
#include "game/city/views/map/CityCamera.h"

#include <algorithm>

CityCamera CityCamera::fixed() const {
    CityCamera camera = *this;
    Vec2& p = camera.position;
    const float width = map.width * scale, height = map.height * scale;
    // With a screen 1000 wide and a scaled map of 3000, x stays between -2000 and 0.
    p.x = std::max(std::min(p.x, 0.0f), screen.width - width);
    p.y = std::min(std::max(p.y, screen.height - height), 0.0f);
    return camera;
}

CityCamera CityCamera::lookingAt(Vec2 place, Vec2 screenRatio) const {
    CityCamera camera = *this;
    camera.position = screen.at(screenRatio * 0.5f) - place * scale;
    return camera;
}
