#pragma once

#include "engine/standins/Face.h"
#include "engine/standins/figures/Clay.h"

enum class Weapon { Sword, Axe, Hammer, Club, Pike, Lance, Trident, Bow, Crossbow, Staff, None };

/// Who a figure is and what it wears.
struct Kit {
    Face face;
    Weapon weapon = Weapon::Sword;
    /// How much metal: 1 none, 2 helm, 3 shoulders, 4 breast and shins, 5 gilded.
    int grade = 1;
    Stuff metal{{}};
    Color coat;  ///< of the horse
    Color glow;  ///< of its magic
    Stuff blade{{226, 234, 244}, Stuff::Finish::Metal};
    float reach = 1;  ///< of the weapon
    float aside = 0;  ///< degrees by which it leans away from the body
    float twist = 0;  ///< degrees by which its edge is turned to the left
    Color feathers{250, 246, 232};
    float fan = 0;  ///< how far single feathers spread; 0 for webbed wings
    bool isHero = false;
    bool isMounted = false;
    bool hasShield = false;
    bool isLeftHanded = false;  ///< the weapon is on the near side
    bool hasRobe = false;
    bool hasCloak = false;
    bool hasWings = false;
    bool isMonster = false;  ///< bare arms, glowing eyes and tusks
    float girth = 1;
    float legs = 1;  ///< their length
};

/// A row that names a weapon describes a hero. Otherwise a name such as "S7" is a soldier, whose number tells
/// kind and grade, and any other name gets a swordsman.
Kit kitOf(const Wanted& wanted);
