#pragma once

#include "base/Registry.h"
#include "engine/nodes/Node.h"
#include "game/city/Building.h"
#include "game/city/views/buildings/BuildControlView.h"
#include "game/city/views/buildings/BuildingEffects.h"
#include "game/city/views/buildings/BuildingJob.h"
#include "game/city/views/buildings/BuildingSigns.h"
#include "game/city/views/buildings/BuildingWork.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

class CityView;
class Sprite;

/// Shows a building on the city map and takes its taps. What it shows follows the state of the building,
/// which stands without it. Kinds of buildings that do more derive from it.
class BuildingBase : public Node {
public:
    explicit BuildingBase(std::shared_ptr<Building> building);

    Building& building() const { return *building_; }
    CityView& map() const;
    /// Lies over all buildings of the map.
    Node& getUILayer();

    /// Blinks, with its buttons around it.
    void select();
    void unselect();
    bool isSelected() const { return isSelected_; }

    /// Level plate, lock and idle animation, as things are now.
    void refresh();
    /// What keeps the player out. By default the building's row does, except during a construction.
    virtual BuildingLock lock() const;
    /// The class's job, if its timer runs.
    std::optional<BuildingJob> runningJob() const;
    void playUpgradeAnimation();
    virtual void setOnFire(bool burns);
    /// The output that waits to be harvested; nullopt for a building that produces nothing.
    virtual std::optional<double> getProducedNum() const { return {}; }
    /// The finger passes over the map at this point of the screen.
    virtual void sweep(Vec2) {}
    Sprite& getSprite() const { return *sprite_; }

protected:
    /// Called once when the node enters the map: the place to connect to the state that the class shows.
    virtual void init() {}
    /// Shows job, markers and ring as the state is now. A class calls it when that state has changed.
    void refreshState();
    /// Puts up or takes down the class's own markers and animations; a part of `refreshState`.
    virtual void showState() {}
    virtual std::optional<BuildingJob> job() const { return {}; }
    /// Whether it waits for an order. A building that is locked or worked on never looks so.
    virtual bool isIdle() const { return false; }

    /// A building without a ring is never selected; it acts in `onSelected` or `onClicked`.
    virtual bool hasRing() const { return true; }
    /// What it offers besides explanation, upgrade and the hurrying of work and job.
    virtual std::vector<BuildingBtn> ownButtons() { return {}; }
    virtual Vec2 ringOffset() const { return {-20, -20}; }

    /// False when the touch has done all that it should.
    virtual bool onTouchBegan();
    /// A touch that it took has ended on it, whether tap or drag.
    virtual void onTouchEnded() {}
    virtual void onSelected() {}
    virtual void onClicked() {}
    /// Presses the free or help button, if one stands over the building.
    bool pressWorkButton();
    bool isMapMoving() const;
    void onNodeEvent(NodeEvent event) override;

private:
    void addSprite();
    void place();
    TouchAnswer onTouch(const Touch& touch);
    void onTap();

    void playClickSound() const;
    void openRing();
    std::vector<BuildingBtn> buttons();

    std::shared_ptr<Building> building_;
    Sprite* sprite_ = nullptr;
    Weak<Node> uiLayer_;
    Weak<BuildControlView> ring_;
    BuildingSigns signs_{*this};
    BuildingWork work_{*this};
    BuildingEffects effects_{*this};
    TapDetector tap_{10};
    bool isSelected_ = false;
    std::pair<bool, bool> ringShows_;  ///< a construction, a job
};

/// A kind of building as the map shows it.
struct BuildingKind {
    std::unique_ptr<BuildingBase> (*make)(std::shared_ptr<Building>);
    BuildingLook look;
};
/// The kinds by their ids. A class names its own in its source file:
///
///     static const BuildingClass<MillBuilding> row{"B40", {.ambients = {{"mill_wheel", {5, 20}}}}};
using BuildingClasses = Registry<BuildingKind>;
template <class Class>
struct BuildingClass : BuildingClasses::Entry {
    BuildingClass(const char* build_id, BuildingLook look = {})
        : Entry(build_id, {[](std::shared_ptr<Building> building) -> std::unique_ptr<BuildingBase> {
                               return std::make_unique<Class>(std::move(building));
                           },
                           std::move(look)}) {}
};

/// Of the class that belongs to the building's id; a plain one for ids without a class.
std::unique_ptr<BuildingBase> createBuilding(std::shared_ptr<Building> building);
/// The usual one for ids without a class.
const BuildingLook& buildingLook(const std::string& build_id);
