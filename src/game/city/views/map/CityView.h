#pragma once

#include "base/Registry.h"
#include "engine/nodes/Node.h"
#include "game/city/views/buildings/BuildingMove.h"
#include "game/city/views/map/CityCamera.h"
#include "game/city/views/map/CityFire.h"
#include "game/city/views/map/CityGuide.h"
#include "game/city/views/map/Pedestals.h"
#include "ui/widgets/Fling.h"

#include <functional>
#include <memory>
#include <optional>

class Building;
class BuildingBase;
struct ShadeCity;

/// How the camera goes somewhere.
struct CameraMove {
    float duration = 0;  ///< seconds
    std::function<void()> done;
    Vec2 screenRatio{1, 1};  ///< see `CityCamera::lookingAt`
    std::optional<float> scale;
    bool leads = false;  ///< the map doesn't follow the finger meanwhile
};

/// The map of the player's city with all that stands on it. Where it lies and how large it is, is the camera:
/// it is dragged, pinched and flung, and always covers the screen.
class CityView : public Node {
public:
    static constexpr Size mapSize{4368, 2372};

    CityView();
    /// The bare ground, for the intro story: it shows nothing of the player's, and follows no finger.
    struct Backdrop {};
    explicit CityView(Backdrop);

    // --- Camera
    CityCamera camera() const;
    void lookAt(Vec2 place, CameraMove move = {});
    /// Also where the map ends; scale 1.5 unless the move has another one.
    void forceLookAt(Vec2 place, CameraMove move = {});
    // … which leads away from where the player was. That is remembered once, until it is forgotten.
    void presaveMovePoint();
    void clearSavedPoint() { saved_.reset(); }
    /// Goes back there and then calls `done`; does nothing when no place is remembered.
    void undoLookAt(std::function<void()> done = {});
    /// At which scale the map looks at other places.
    float usualScale() const { return saved_ ? saved_->scale : scale().x; }
    /// By so much on the screen.
    void translate(Vec2 way, float duration = 0);

    // --- What stands on the map
    static Vec2 placeOf(int slot);
    /// What is lower on the map hides what is higher.
    static int getZorderByPosY(float y);
    Pedestals& pedestals() { return pedestals_; }
    CityGuide& guide() { return guide_; }
    BuildingMove& move() { return move_; }
    CityFire& fire() { return fire_; }
    /// Nothing for a free slot.
    BuildingBase* getBuilding(int slot) const;
    void unselectAllBuildings();
    void setBuildingsOnFire(bool burn);
    /// It has taken the touch, which reaches what lies below and the map after it.
    void setClickedBuilding(BuildingBase& building);
    bool isClicked() const { return bool(clicked_); }

private:
    void addGround();
    void addBuilding(const std::shared_ptr<Building>& building);
    void refreshSoon();
    void shade(const ShadeCity& order);
    void moveCamera(const CityCamera& camera, const CameraMove& move);
    void placeCamera(const CityCamera& camera);

    void onTouch(const Touch& changed, const std::vector<Touch>& down, float distance);
    void followFinger(const Touch& touch);
    /// Harvests wherever the finger passes.
    void sweep(Vec2 onScreen);
    void endDrag(const Touch& touch);
    void onTap(Vec2 onScreen);
    void fling(float seconds);

    Pedestals pedestals_{*this};
    CityGuide guide_{*this};
    BuildingMove move_{*this};
    CityFire fire_{*this};
    std::vector<Weak<BuildingBase>> buildings_;
    Weak<BuildingBase> clicked_;
    bool mayBeTap_ = false;
    double touchBegan_ = 0, lastMove_ = 0;
    std::optional<Fling> fling_;
    TimerId flingTimer_ = 0;
    bool isRefreshDue_ = false;
    std::optional<CityCamera> saved_;
};

struct CityMapKind {
    void (*addTo)(CityView& map);
};
/// Puts what another feature shows onto each new map of the player's city:
///
///     const CityMapRow troops("troops", {addCityTroops});
using CityMapRow = Registry<CityMapKind>::Entry;
