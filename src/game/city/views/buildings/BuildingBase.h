#pragma once

#include "base/Registry.h"
#include "base/TypeName.h"
#include "engine/nodes/Node.h"
#include "game/city/Building.h"
#include "game/city/views/buildings/BuildControlView.h"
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
    /// The middle of its ground, on the map.
    Rect getCenterRect() const;

    /// Blinks, with its buttons around it.
    void select();
    void unselect();
    bool isSelected() const { return isSelected_; }

    /// Level plate and lock, as things are now.
    void refresh() { signs_.refresh(); }
    void playUpgradeAnimation();
    virtual void setOnFire(bool burns);
    /// The output that waits to be harvested; nullopt for a building that produces nothing.
    virtual std::optional<double> getProducedNum() const { return {}; }
    /// The finger passes over the map at this point of the screen.
    virtual void sweep(Vec2) {}

protected:
    /// What it offers besides explanation and upgrade.
    virtual std::vector<BuildingBtn> ownButtons() { return {}; }
    virtual Vec2 ringOffset() const { return {-20, -20}; }
    /// False when the touch has done all that it should.
    virtual bool onTouchBegan();
    virtual void onClicked() {}
    virtual void onTick() {}  ///< each second while somebody works on it
    virtual void onLvChanged() {}
    void onNodeEvent(NodeEvent event) override;

    Sprite& getSprite() const { return *sprite_; }

private:
    void addSprite();
    void place();
    TouchAnswer onTouch(const Touch& touch);
    void onTap();

    void openRing();
    std::vector<BuildingBtn> buttons();
    void onChanged();
    void showWork();

    std::shared_ptr<Building> building_;
    Sprite* sprite_ = nullptr;
    Weak<Node> uiLayer_;
    Weak<BuildControlView> ring_;
    Weak<Node> fire_;
    BuildingSigns signs_{*this};
    BuildingWork work_{*this};
    TapDetector tap_{10};
    bool isSelected_ = false;
};

/// The classes that show buildings, by name. One stands in its own file: `const BuildingClass<ResBuilding>
/// row;`
using BuildingClasses = Registry<std::unique_ptr<BuildingBase> (*)(std::shared_ptr<Building>)>;
template <class Class>
struct BuildingClass : BuildingClasses::Entry {
    BuildingClass()
        : Entry(std::string(typeName<Class>()),
                [](std::shared_ptr<Building> building) -> std::unique_ptr<BuildingBase> {
                    return std::make_unique<Class>(std::move(building));
                }) {}
};

/// Of the class that belongs to the building's id; a plain one for ids without a class.
std::unique_ptr<BuildingBase> createBuilding(std::shared_ptr<Building> building);
/// The game knows what to do with it.
bool hasBuildingClass(const std::string& build_id);
