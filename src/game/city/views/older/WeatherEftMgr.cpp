/*
 * Shows a weather as a set of particle emitters picked from a table by type. The emitters belong
 * to the nodes they are added to and are held weakly here, so ending a weather means telling them
 * to run out. `WeatherEftMgr` holds at most one weather, and the old one may still be fading while
 * the next begins.
 */
#include "game/city/views/older/WeatherEftMgr.h"

#include "base/Log.h"
#include "engine/Engine.h"
#include "engine/nodes/Emitter.h"

namespace {

struct Layer {
    WeatherType type;
    const char* name;
    bool isOnMap = false;
};
// One weather may have several rows: rain makes three emitters, the second of them on the map.
constexpr Layer layers[] = {{WeatherType::eRain, "particle_rain"},
                            {WeatherType::eRain, "particle_raindrop", true},
                            {WeatherType::eRain, "particle_raindrop2"},
                            {WeatherType::eSandStorm, "particle_sandstorm"}};

constexpr int overMap = 1;
constexpr float runOutTime = 3;

}  // namespace

WeatherEftBase::WeatherEftBase(Node& view, Node& mapBg, WeatherType type) {
    for (const Layer& layer : layers) {
        if (layer.type != type) continue;
        auto emitter = std::make_unique<Emitter>(
            EmitterOptions::fromFile(text::of("particle/", layer.name, ".json")), engine().screen());
        emitter->setName(layer.name);
        layers_.emplace_back((layer.isOnMap ? mapBg : view).add(std::move(emitter), overMap));
    }
}

void WeatherEftBase::setEftVisibel(bool visible) {
    for (const Weak<Emitter>& layer : layers_)
        if (layer) layer->setVisible(visible);
}

void WeatherEftBase::onDestory() {
    // Emptying the list first means that a second call does nothing.
    for (const Weak<Emitter>& layer : std::exchange(layers_, {}))
        if (layer) layer->finishAfter(runOutTime);
}

void WeatherEftMgr::showWeather(WeatherType type) {
    // Dropping the weak references alone would leave the emitters running.
    if (effect_) effect_->onDestory();
    effect_.reset();
    if (type == WeatherType::eRain || type == WeatherType::eSandStorm)
        effect_.emplace(view_, mapBg_, type);
    else if (type == WeatherType::eNone)
        log::info("WeatherEftMgr -showWeather no weather.");
    else
        log::info("WeatherEftMgr -showWeather undifiend type[", int(type), "].");
}

void WeatherEftMgr::setWeatherVisible(bool visible) {
    // Reaches only the present weather; the setting isn't kept for the next one.
    if (effect_) effect_->setEftVisibel(visible);
}
