/*
 * Builds the animation of a monster's state from a config table: the row gives picture names and
 * the pace, and each name is looked up in the engine's pictures.
 */
#include "game/world/map/views/objects/WorldAnimations.h"

#include "engine/drawing/Pictures.h"

template <>
Fields<CreepsAnimationRow> fieldsOf() {
    return {{"frame", &CreepsAnimationRow::frame, required}, {"interval", &CreepsAnimationRow::interval}};
}
const ConfigTable<std::map<std::string, CreepsAnimationRow>> CreepsAnimationConfigs{"CreepsAnimationConfigs"};

std::shared_ptr<const Animation> getCreepsAnimation(CreepsType type, const std::string& state) {
    auto animation = std::make_shared<Animation>();
    const auto& states = CreepsAnimationConfigs[int(type)];
    const auto row = states.find(state);
    // A state without a row yields an animation with no frames rather than a null pointer.
    if (row == states.end()) return animation;
    animation->interval = row->second.interval;
    for (const std::string& frame : row->second.frame)
        animation->frames.push_back(engine().pictures().get(frame));
    return animation;
}
