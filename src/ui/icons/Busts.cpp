/*
 * Turns a speaker into a base name and looks for a skeleton or a picture under it. Both public
 * functions build that name in the same helper, so figure and picture of a speaker belong
 * together. Each has a fallback: the skeleton gives way to the picture, and the picture to the
 * default one.
 */
#include "ui/icons/Busts.h"

#include "base/Text.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Skeleton.h"
#include "engine/nodes/Sprite.h"

/// Of the picture, and behind "sp_" of the figure that moves; either may be missing.
static std::string nameOf(const std::string& speaker, const std::string& name_key) {
    constexpr int usualLord = 1001;
    if (speaker == "self") return text::of("lord_bust_", ask(LordImageId{}).value_or(usualLord));
    if (text::toNumber(speaker)) return "npc_bust_" + speaker;
    // Only the prefix depends on `name_key`; the name still ends in the speaker's own id. Speaker
    // "A1" with the key "H1" gives "hero_bust_A1".
    const std::string& kind = name_key.empty() ? speaker : name_key;
    if (kind.starts_with("CH")) return "creeps_bust_" + speaker;
    if (kind.starts_with("H")) return "hero_bust_" + speaker;
    return "bust_default";
}

std::string getTextureFileById(const std::string& speaker, const std::string& name_key) {
    const std::string file = nameOf(speaker, name_key) + ".png";
    return engine().pictures().has(file) ? file : "bust_default.png";
}

std::unique_ptr<Node> createSkeletonById(const std::string& speaker, const std::string& name_key,
                                         const std::string& animation) {
    if (auto skeleton = Skeleton::load("sp_" + nameOf(speaker, name_key))) {
        skeleton->play(animation);
        return skeleton;
    }
    return std::make_unique<Sprite>(getTextureFileById(speaker, name_key));
}
