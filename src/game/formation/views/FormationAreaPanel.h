#pragma once

#include "game/formation/views/FormationPos.h"

#include <array>

/// Where a place lies, seen from place 1. Each line runs down to the right, and the front line faces the
/// opponent.
Vec2 formationPlaceOffset(int place, FormationSide side, Vec2 step);

/// The nine places of one side. The panel's position is the middle of place 5.
class FormationAreaPanel : public Node {
public:
    static constexpr float DEFAULT_SCALE_SML = 0.75f;
    static constexpr Vec2 DEFAULT_INTER_SIZE{132, 65};

    explicit FormationAreaPanel(FormationSide side = FormationSide::eWe);

    FormationSide getFormationType() const { return side_; }
    /// Null for an id outside 1 to 9.
    FormationPos* getFormationBoxById(int id) const;
    /// The place on whose ground this point of the screen lies; 0 for none.
    int placeAt(Vec2 onScreen) const;
    /// Stands a figure that nobody drags on a place; on none for an id outside 1 to 9.
    void addFixedFigure(int id, std::unique_ptr<Node> figure);

private:
    FormationSide side_;
    std::array<FormationPos*, formation::places> places_;
};
