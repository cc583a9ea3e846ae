/*
 * Finds the layers on which lent objects are placed and counts the objects for reports. An object
 * is either a layer's child or parked in a pool, so adding both counts none twice.
 */
#include "game/world/map/views/objects/ObjectPools.h"

#include <stdexcept>

Node& ObjectPools::layerOf(std::string_view name) const {
    const auto layer = layers_.find(name);
    // A wrong name fails loudly here, before a null node could be used.
    if (layer == layers_.end()) throw std::runtime_error(text::of("the map has no layer \"", name, '"'));
    return *layer->second;
}

std::size_t ObjectPools::count() const {
    std::set<const Node*> layers;  // some have two names
    for (const auto& [name, layer] : layers_) layers.insert(layer);
    std::size_t count = 0;
    for (const Node* layer : layers) count += layer->children().size();
    for (const auto& [name, pool] : pools_) count += pool.size();
    return count;
}

std::map<std::string, std::size_t> ObjectPools::parked() const {
    std::map<std::string, std::size_t> counts;
    for (const auto& [name, pool] : pools_) counts[name] = pool.size();
    return counts;
}
