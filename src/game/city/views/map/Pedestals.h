#pragma once

#include "base/Signal.h"
#include "engine/nodes/Sprite.h"
#include "ui/screens/HasCenterRect.h"

#include <map>
#include <string>
#include <vector>

class CityView;
struct BuildingPosRow;

/// Fields lie outside the town, and further apart than the places in it.
inline bool isField(int slot) { return slot > 48; }

/// Whether a point lies in the diamond between the middles of a box's sides.
bool isPointIn45AngleRect(Size size, Vec2 point);

/// A place for a building. It takes taps also while it can't be seen.
class Pedestal : public Sprite, public HasCenterRect {
public:
    Pedestal(int slot, const BuildingPosRow& row);

    int slot() const { return slot_; }
    const BuildingPosRow& row() const { return row_; }
    /// The castle is high enough.
    bool isUnlocked() const;
    Rect getCenterRect() const override;

private:
    int slot_;
    const BuildingPosRow& row_;
};

/// All places of the city map, and the marks on those that the castle has not opened yet.
class Pedestals {
public:
    explicit Pedestals(CityView& map) : map_(map) {}

    void create();
    Pedestal* at(int slot) const;

    // --- Which are seen
    void showUnlocked();
    /// Those with buildings that can be moved.
    void showMoveable();
    void hideAll();
    void hideOtherTypes(const std::string& type);
    /// From where a building moves, until all are hidden.
    void mark(int slot);

    void refreshLocks();

    Signal<Pedestal&> tapped;

private:
    template <class Wanted>
    void show(Wanted wanted);
    void addLock(const Pedestal& pedestal);

    CityView& map_;
    std::map<int, Pedestal*> pedestals_;
    std::vector<Weak<Node>> locks_;
};
