#pragma once

#include "base/Scope.h"

#include <optional>
#include <vector>

class Emitter;
class Node;

enum class WeatherType { eNone, eRain, eSandStorm };

/// One weather: the layers of particles of its kind.
class WeatherEftBase {
public:
    WeatherEftBase(Node& view, Node& mapBg, WeatherType type);

    void setEftVisibel(bool visible);
    /// Lets the layers run out, after which they remove themselves.
    void onDestory();

private:
    std::vector<Weak<Emitter>> layers_;
};

/// The weather over the city, of which there is none until somebody asks for one.
class WeatherEftMgr {
public:
    /// Splashes lie on `mapBg`, everything else on `view`.
    WeatherEftMgr(Node& view, Node& mapBg) : view_(view), mapBg_(mapBg) {}

    /// Ends the present weather and starts this one.
    void showWeather(WeatherType type);
    void setWeatherVisible(bool visible);

private:
    Node& view_;
    Node& mapBg_;
    std::optional<WeatherEftBase> effect_;
};
