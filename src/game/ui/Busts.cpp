/*
 * Turns a speaker code from a dialogue into something to show. getTextureFileById picks a picture
 * name by the form of the code, and createSkeletonById derives the skeleton's name from it, with
 * the still picture as a fallback.
 */
#include "game/ui/Busts.h"

#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/Pictures.h"
#include "engine/Skeleton.h"
#include "engine/Sprite.h"
#include "game/core/Questions.h"
#include "game/lord/LordMessages.h"

std::string getTextureFileById(const std::string& speaker) {
    constexpr int usualLord = 1001;
    const auto file = [&]() -> std::string {
        // Without an answer to LordImageId the lord is shown as usualLord.
        if (speaker == "self") return text::of("lord_bust_", ask(LordImageId{}).value_or(usualLord), ".png");
        if (text::toNumber(speaker)) return "npc_bust_" + speaker + ".png";
        if (speaker.starts_with("CH")) return "creeps_bust_" + speaker + ".png";
        if (speaker.starts_with("H")) return "hero_bust_" + speaker + ".png";
        return {};
    }();
    // The result is never empty, so createSkeletonById can cut the extension off without a check.
    return !file.empty() && engine().pictures().has(file) ? file : "bust_default.png";
}

std::unique_ptr<Node> createSkeletonById(const std::string& speaker, const std::string& animation) {
    const std::string file = getTextureFileById(speaker);
    // "hero_bust_H5.png" asks for the skeleton "sp_hero_bust_H5"; `animation` matters only when
    // that loads.
    if (auto skeleton = Skeleton::load("sp_" + file.substr(0, file.rfind('.')))) {
        skeleton->play(animation);
        return skeleton;
    }
    return std::make_unique<Sprite>(file);
}
