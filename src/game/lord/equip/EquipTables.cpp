#include "game/lord/equip/EquipTables.h"

#include "core/tables/CoreTables.h"

#include <algorithm>

template <>
Fields<ForgingRow> fieldsOf() {
    return {{"addition", &ForgingRow::addition, required},
            {"probability", &ForgingRow::probability, required},
            {"demand", &ForgingRow::demand}};
}
const ConfigTable<ForgingRow> forgingLevels{"lord_eq_forging"};

template <>
Fields<GearEffect> fieldsOf() {
    return {{"target_f", &GearEffect::target_f, required}, {"effect", &GearEffect::effect, required}};
}
const ConfigTable<std::vector<GearEffect>> equipEffects{"brannock_eq_effect"};
const ConfigTable<GearEffect> gems{"brannock_gem"};

std::string GearEffectText::percent() const { return text::of(value * 100, "%"); }

std::vector<GearEffectText> textsOf(const GearEffect& effect) {
    std::vector<GearEffectText> texts;
    effect.effect.each([&](std::string_view name, const Data& value) {
        const std::string buff = text::of(effect.target_f, "_", name);
        if (const auto share = value.asNumber(); share && *share > 0)
            texts.push_back({buffTypes[buff].name_key, buff, *share});
    });
    std::sort(texts.begin(), texts.end(), [](const auto& a, const auto& b) { return a.buff < b.buff; });
    return texts;
}

std::vector<GearEffectText> getEquipEffect(std::string_view equip) {
    std::vector<GearEffectText> texts;
    for (const GearEffect& group : equipEffects[equip])
        for (GearEffectText& text : textsOf(group)) texts.push_back(std::move(text));
    return texts;
}

int getEquipQuailtyLv(std::string_view equip) {
    if (equip.size() < 3) return 20;
    const int quality = equip[2] - '0';
    return quality > 1 ? (quality - 1) * 20 : 1;
}

bool isSpecialEquip(std::string_view equip) { return equip.starts_with("EQ7_"); }
