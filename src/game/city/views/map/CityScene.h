#pragma once

#include "game/city/views/older/WeatherEftMgr.h"
#include "ui/scenes/GameScene.h"

#include <optional>

class CityView;
class Pedestal;

/// Hosts the player's city and its screens.
class CityScene : public GameScene {
public:
    CityScene() : GameScene(SceneId::CityScene) {}

    CityView& getCityMap() const { return *map_; }
    WeatherEftMgr& weather() { return *weather_; }
    void setBackgroundVisible(bool visible) override;

protected:
    void onEnter() override;
    void onExit() override;
    void onEnterForeground() override;

private:
    void addMap();
    /// It stands there as long as the player has something to get.
    void showCoach();
    void onPedestalTapped(const Pedestal& pedestal);

    CityView* map_ = nullptr;
    std::optional<WeatherEftMgr> weather_;
    Weak<Node> coach_;
};

/// The city map while it is on the screen, else nothing.
CityView* getCityView();
