#pragma once

#include "game/world/map/views/objects/MapObject.h"

#include <map>
#include <string>
#include <string_view>

/// Lends the objects of the map, and makes new ones only when all of a kind are in use.
class ObjectPools {
public:
    /// By the name of a tileset or of a kind of object: "castle", "BS01", "Fire".
    using Layers = std::map<std::string, Node*, std::less<>>;

    explicit ObjectPools(Layers layers) : layers_(std::move(layers)) {}

    /// The pool's name decides the class and all arguments.
    template <class Object, class... Arguments>
    Object& take(std::string_view layer, const std::string& pool, Vec2 position,
                 const Arguments&... arguments) {
        MapObjectPool& parked = pools_[pool];
        std::unique_ptr<Object> object;
        if (parked.empty()) {
            object = std::make_unique<Object>(arguments...);
            object->setPool(parked);
        } else {
            object.reset(static_cast<Object*>(parked.back().release()));
            parked.pop_back();
        }
        object->setPosition(position);
        Object& taken = layerOf(layer).add(std::move(object));
        taken.setIsActive(true);
        return taken;
    }

    Node& layerOf(std::string_view name) const;
    /// How many objects there are, in use and parked.
    std::size_t count() const;
    std::map<std::string, std::size_t> parked() const;

private:
    Layers layers_;
    std::map<std::string, MapObjectPool, std::less<>> pools_;
};
