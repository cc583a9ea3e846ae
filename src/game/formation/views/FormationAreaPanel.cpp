/*
 * Lays out one side's places as a slanted grid around place 5 and finds places by id or by a point
 * on the screen. Grid and thumbnail share `formationPlaceOffset`, so a change there moves both.
 */
#include "game/formation/views/FormationAreaPanel.h"

#include "base/Text.h"

#include <cmath>

Vec2 formationPlaceOffset(int place, FormationSide side, Vec2 step) {
    const float line = float((place - 1) / formation::placesInLine);
    const float inLine = float((place - 1) % formation::placesInLine);
    return Vec2{step.x, -step.y} * inLine - step * (line * float(side));
}

FormationAreaPanel::FormationAreaPanel(FormationSide side) : side_(side) {
    constexpr int middlePlace = 5;
    const Vec2 middle = formationPlaceOffset(middlePlace, side, DEFAULT_INTER_SIZE);
    for (int id = 1; id <= formation::places; ++id) {
        const Vec2 at = formationPlaceOffset(id, side, DEFAULT_INTER_SIZE) - middle;
        // Lower places are drawn later: place 6 lies 65 below place 5 and gets order 16 against 0.
        FormationPos& place = add(std::make_unique<FormationPos>(id, side), int(at.y / -4));
        place.setName(text::of("place", id));
        place.setPosition(at);
        places_[id - 1] = &place;
    }
}

FormationPos* FormationAreaPanel::getFormationBoxById(int id) const {
    return formation::isPlace(id) ? places_[id - 1] : nullptr;
}

/// The grounds are diamonds that join, each reaching one step to either side.
int FormationAreaPanel::placeAt(Vec2 onScreen) const {
    for (const FormationPos* place : places_) {
        const Vec2 way = fromScreen(onScreen) - place->position();
        if (std::abs(way.x) / DEFAULT_INTER_SIZE.x + std::abs(way.y) / DEFAULT_INTER_SIZE.y <= 1)
            return place->getId();
    }
    return 0;
}

// For an invalid id the figure is not moved on and is destroyed with the parameter.
void FormationAreaPanel::addFixedFigure(int id, std::unique_ptr<Node> figure) {
    if (const FormationPos* place = getFormationBoxById(id))
        add(std::move(figure), place->order() + 1).setPosition(place->position());
}
