#include "game/hero/HeroTable.h"

#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"

template <>
Fields<HeroRow> fieldsOf() {
    return {
        {"name", &HeroRow::name, required}, {"type", &HeroRow::type, required},
        {"quality", &HeroRow::quality},     {"star", &HeroRow::star},
        {"race", &HeroRow::race},           {"job", &HeroRow::job},
        {"soulstone", &HeroRow::soulstone}, {"model", &HeroRow::model},
        {"sort", &HeroRow::sort},           {"soldier_type", &HeroRow::soldier_type},
        {"hero_coe", &HeroRow::hero_coe},   {"sk", &HeroRow::sk},
    };
}
const ConfigTable<HeroRow> heroes{"hero"};

namespace hero {

std::string getTypeImage(std::string_view id) {
    static constexpr std::pair<std::string_view, const char*> images[] = {
        {"DPS", "heroBrowse_item_attack.png"},
        {"SP", "heroBrowse_item_support.png"},
        {"T", "heroBrowse_item_defense.png"},
    };
    for (const auto& [type, image] : images)
        if (heroes[id].type == type) return image;
    return "heroBrowse_item_almighty.png";
}

double getHeroCoe(std::string_view id, std::string_view key) {
    for (const auto& [name, share] : heroes[id].hero_coe)
        if (name == key) return share;
    return 0;
}

std::string getSkillSidByIdSkillId(std::string_view skill) {
    for (const auto& [id, row] : heroes)
        for (const auto& [slot, held] : row.sk)
            if (held == skill) return slot;
    return {};
}

std::string portrait(std::string_view id, const std::string& fallback) {
    std::string picture = text::of("avatar_", id, ".png");
    return engine().pictures().has(picture) ? picture : fallback;
}

}  // namespace hero
