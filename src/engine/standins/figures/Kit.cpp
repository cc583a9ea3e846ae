/*
 * Decides from the id and words of a wanted picture how its person is built, dressed and armed.
 * `kitOf` sorts people into soldiers, whose number picks weapon and grade, and heroes, whose words
 * pick them piece by piece. Both ways end in a `Kit`, from which the pose and the puppet are made.
 * Nothing is remembered between calls, so frames agree only as far as their ids and words lead to
 * the same choices.
 */
#include "engine/standins/figures/Kit.h"

#include "engine/standins/Palette.h"
#include "engine/standins/Sketch.h"
#include "engine/standins/Wanted.h"
#include "engine/standins/battle/Elements.h"

#include <algorithm>

namespace {

constexpr Stuff iron{{150, 158, 170}, Stuff::Finish::Metal};
constexpr Stuff steel{{182, 192, 208}, Stuff::Finish::Metal};
constexpr Stuff blackIron{{104, 100, 112}, Stuff::Finish::Metal};
constexpr Stuff gilded{{240, 196, 92}, Stuff::Finish::Metal};
constexpr Color bay{146, 96, 58}, whiteCoat{228, 224, 216}, blackCoat{66, 58, 62};

// `kitOf` looks here too: a word from this table makes a hero of someone who would otherwise be a
// soldier.
constexpr Named<Weapon> weapons[] = {
    {"sword", Weapon::Sword},       {"axe", Weapon::Axe},     {"hammer", Weapon::Hammer},
    {"club", Weapon::Club},         {"pike", Weapon::Pike},   {"lance", Weapon::Lance},
    {"trident", Weapon::Trident},   {"longbow", Weapon::Bow}, {"staff", Weapon::Staff},
    {"crossbow", Weapon::Crossbow}, {"unarmed", Weapon::None}};
// Such a word gives the colour of the coat and also puts a hero on horseback.
constexpr Named<Color> horses[] = {{"bay", bay}, {"dapple", whiteCoat}, {"sable", blackCoat}};
// Such a word replaces the skin and also marks a hero as a monster.
constexpr Named<Color> hides[] = {{"orc", {112, 150, 74}},
                                  {"undead", {214, 214, 196}},
                                  {"demon", {196, 76, 56}},
                                  {"golem", {138, 134, 128}},
                                  {"troll", {116, 164, 190}}};

struct Kind {
    Weapon weapon;
    Gear gear;
};
/// Footman, bowman, cavalryman, magicman and pikeman, in the order of the soldiers' numbers.
constexpr Kind kinds[] = {{Weapon::Sword, Gear::Helm},
                          {Weapon::Bow, Gear::Hood},
                          {Weapon::Lance, Gear::Helm},
                          {Weapon::Staff, Gear::Hat},
                          {Weapon::Pike, Gear::Helm}};
constexpr int kindCount = std::size(kinds);

constexpr std::string_view digits = "0123456789";

/// What all frames of one person share: "Lord1001" in "Lord1001attack_3".
std::string_view personOf(std::string_view id) {
    // In "Lord1001attack_3" the digits start at 4 and end before 8, which leaves "Lord1001".
    // Without digits, or with nothing after them, the whole id is returned.
    return id.substr(0, id.find_first_not_of(digits, id.find_first_of(digits)));
}

/// The letters before the first number: "MS" in "blue_MS1_run_back_3".
std::string_view familyOf(std::string_view id) {
    const auto digit = id.find_first_of(digits);
    if (digit == id.npos) return {};
    id = id.substr(0, digit);
    // "blue_MS1_run_back_3" is cut to "blue_MS" and then to "MS". Without an underscore, `npos` +
    // 1 wraps round to 0 and all the letters stay.
    return id.substr(id.rfind('_') + 1);
}

Kit soldier(const Wanted& wanted, bool isComputers) {
    // Counted from 0 from here on; anything below 1 is taken as the first soldier.
    const int number = std::max(1, wanted.firstNumber()) - 1;
    const Kind& kind = kinds[number % kindCount];
    const Color camp = wanted.color().value_or(isComputers ? palette::crimson : palette::blue);
    // Small figures need stronger colours than plates do.
    const Color cloth = camp == palette::blue  ? Color{48, 112, 214}
                        : camp == palette::red ? Color{210, 52, 44}
                                               : camp;
    const bool isMage = kind.weapon == Weapon::Staff, isRider = kind.weapon == Weapon::Lance;
    // Each five numbers are one grade. Number 8 becomes 7: the remainder 2 is the lancer, and 7 /
    // 5 + 1 gives grade 2. From 26 on the grades start again at 1.
    const int grade = number / kindCount % 5 + 1;
    // The order of the choices matters: grade 5 is gilded even for the computer's troops, who
    // otherwise wear black iron, while their horses stay black at every grade. Riders get a shield
    // from grade 3.
    return {.face = {.skin = palette::skin,
                     .hair = isMage ? Color{214, 214, 220} : Color{84, 56, 38},
                     .cloth = cloth,
                     .beard = isMage ? Beard::Short : Beard::None,
                     .gear = kind.gear},
            .weapon = kind.weapon,
            .grade = grade,
            .metal = grade == 5    ? gilded
                     : isComputers ? blackIron
                     : grade > 2   ? steel
                                   : iron,
            .coat = isComputers ? blackCoat
                    : grade > 3 ? whiteCoat
                                : bay,
            .glow = camp == palette::blue ? Color{130, 220, 255} : Color{255, 170, 70},
            .isMounted = isRider,
            .hasShield = kind.weapon == Weapon::Sword || (isRider && grade > 2),
            .hasRobe = isMage};
}

Kit hero(const Wanted& wanted) {
    // The face gets the part of the id that all frames of a person share, not the pose and frame
    // number behind it.
    Kit kit{.face = faceOf(wanted, personOf(wanted.id)), .isHero = true};
    const auto hide = wanted.named(hides), coat = wanted.named(horses);
    if (hide) kit.face.skin = *hide;
    if (kit.face.cloth == palette::slate) kit.face.cloth = {78, 94, 124};  // or it would drown in its outline
    kit.weapon = wanted.named(weapons).value_or(Weapon::Sword);
    kit.grade = kit.face.hasArmour ? 4 : 1;
    // The word "gilded" goes before the black iron that crimson cloth brings.
    kit.metal = wanted.has("gilded") ? gilded : kit.face.cloth == palette::crimson ? blackIron : steel;
    kit.coat = coat.value_or(bay);
    kit.glow = elementOf(wanted).bright;
    kit.isMounted = coat.has_value();
    kit.hasShield = wanted.has("shield");
    kit.hasRobe = wanted.has("robe");
    kit.hasWings = wanted.has("wings");
    // Wings take the place of the cloak, and a brute has none either way.
    kit.hasCloak = !kit.hasWings && !wanted.has("brute");
    kit.isMonster = hide.has_value();
    // A brute who is also a dwarf gets the brute's girth but, by the next line, the dwarf's short
    // legs.
    kit.girth = wanted.has("brute") ? 1.5f : wanted.has("dwarf") ? 1.3f : 1.08f;
    kit.legs = wanted.has("dwarf") ? 0.66f : 1.08f;
    return kit;
}

}  // namespace

Kit kitOf(const Wanted& wanted) {
    const std::string_view family = familyOf(wanted.id);
    // These don't end in S, so they need a test of their own, which also tells `soldier` whose
    // colours to use.
    const bool isComputers = family == "C" || family == "MC";
    const bool isSoldier =
        isComputers || family.ends_with('S') || family == "soldier" || wanted.has("soldier");
    return isSoldier && !wanted.named(weapons) ? soldier(wanted, isComputers) : hero(wanted);
}
