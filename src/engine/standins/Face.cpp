/*
 * Chooses skin, hair, cloth, cut, beard and gear for a person. If the description names a cut, its
 * other words are looked up in the tables and gaps get defaults; without a cut those words are
 * ignored and a hash of the name decides. A colour in the description sets the cloth either way.
 */
#include "engine/standins/Face.h"

#include "engine/standins/Palette.h"
#include "engine/standins/Wanted.h"

#include <array>

namespace {

constexpr Named<Color> skins[] = {
    {"fair", palette::skin}, {"pale", {246, 208, 176}}, {"tan", {198, 146, 108}}, {"dark", {142, 98, 70}}};
constexpr Named<Color> hairs[] = {{"chestnut", {70, 46, 34}},  {"blond", {214, 172, 96}},
                                  {"raven", {34, 32, 40}},     {"auburn", {168, 74, 38}},
                                  {"silver", {206, 206, 212}}, {"hazel", {110, 76, 48}}};
constexpr Named<Cut> cuts[] = {{"short", Cut::Short},
                               {"long", Cut::Long},
                               {"parted", Cut::Parted},
                               {"braids", Cut::Braids},
                               {"bald", Cut::Bald}};
constexpr Named<Beard> beards[] = {{"beard", Beard::Short}, {"longbeard", Beard::Long}};
constexpr Named<Gear> gears[] = {{"helm", Gear::Helm}, {"horns", Gear::Horns}, {"hood", Gear::Hood},
                                 {"hat", Gear::Hat},   {"crown", Gear::Crown}, {"circlet", Gear::Circlet}};

}  // namespace

Face faceOf(const Wanted& wanted, std::string_view person) {
    constexpr std::array cloths{palette::blue,       palette::red,     palette::green, palette::violet,
                                Color{50, 120, 120}, palette::leather, palette::orange};
    // The hash is read like a number with mixed digits: 4 skins, 6 hairs, 7 cloths, 4 styles, 3
    // beard cases. The divisors 24, 168 and 672 are products of these counts and must follow the
    // table sizes. A value of 1000 gives fair skin, silver hair, orange cloth, long hair and no
    // beard.
    const unsigned hash = hashOf(person) >> 3;
    const Color cloth = wanted.color().value_or(cloths[hash / 24 % cloths.size()]);
    if (const auto cut = wanted.named(cuts))
        return {wanted.named(skins).value_or(palette::skin),
                wanted.named(hairs).value_or(hairs[0].second),
                cloth,
                *cut,
                wanted.named(beards).value_or(Beard::None),
                wanted.named(gears).value_or(Gear::None),
                wanted.has("armour")};
    // Style 3 wraps round to the short cut and adds a helm.
    const unsigned style = hash / 168 % 4;
    return {skins[hash % std::size(skins)].second,
            hairs[hash / 4 % std::size(hairs)].second,
            cloth,
            cuts[style % 3].second,
            hash / 672 % 3 == 0 ? Beard::Short : Beard::None,
            style == 3 ? Gear::Helm : Gear::None};
}
