#!/usr/bin/env python3
"""Writes the tables of the lord's talents, mounts and suits, with the materials and the names of the suits."""

import rows

ATTRIBUTES = ("t_attack", "t_def", "t_hp", "t_wisdom")

# --- Talents

# The first talents are soon learned. Together they take the 201 points that the lord's levels bring up to the 90th.
FIRST_TOPS, TOP = {"G1": 5, "G3": 5, "G5": 5, "GE1": 10}, 22

# Column, row, tree, the buff with its share for each level, and the talents that it needs.
TALENTS = {
    "G1": (2, 1, 1, "10_spd_train", 0.01, {}),
    "G2": (1, 2, 1, "1_atk_p", 0.01, {"G1": 1}),
    "G3": (3, 2, 1, "1_def_p", 0.01, {"G1": 2}),
    "G4": (2, 3, 1, "1_hp", 0.01, {"G2": 2, "G3": 2}),
    "G5": (4, 1, 2, "10_spd_build", 0.01, {}),
    "G6": (4, 2, 2, "10_spd_technology", 0.01, {"G5": 2}),
    "GE1": (2, 4, 1, "9_atk_p", 0.005, {}),
    "GE2": (1, 4, 1, "9_def_p", 0.01, {"GE1": 3}),
    "GE3": (2, 5, 1, "9_hp", 0.0125, {"GE1": 8}),
    "GM1": (3, 5, 2, "20_p_speed", 0.01, {}),
    "GM4": (4, 5, 2, "20_h_limit", 0.02, {"GM1": 2}),
    "GM5": (3, 6, 2, "10_spd_build", 0.02, {"GM1": 5}),
}


def talent_level(id, level):
    *_, buff, share, needs = TALENTS[id]
    row = {"name_key": f"genius_name_{id}", "describe_key": f"genius_describe_{id}", "pic_key": f"genius_{id}"}
    row["consume"] = 1
    if needs:
        row["need_tech"] = needs
    if level:
        row["buff_effect"] = {buff: round(share * level, 6)}
    return row


def talents():
    tops = {id: FIRST_TOPS.get(id, TOP) for id in TALENTS}
    rows.write_deep("brannock_genius", {
        "geniusPos": ({id: {"x": x, "y": y, "type": tree} for id, (x, y, tree, *_) in TALENTS.items()}, 1),
        "geniusLv": ({id: {"minLv": 0, "maxLv": top} for id, top in tops.items()}, 1),
        "sourceData": ({id: {level: talent_level(id, level) for level in range(top + 1)} for id, top in tops.items()}, 2)})


# --- Mounts

NORMAL_GRADES = 8
STAR_PRICES = (1500, 2500, 3000, 4500, 6000)
# What the first star adds, in the order of ATTRIBUTES.
SPECIAL_MOUNTS = {
    501: (30, 20, 15, 30),
    502: (40, 25, 25, 40),
    503: (30, 35, 35, 50),
    504: (55, 30, 40, 40),
    505: (50, 40, 35, 65),
    506: (70, 45, 45, 55),
    507: (75, 40, 50, 85),
    512: (70, 60, 60, 80),
}


def effect(buff, share):
    target, key = buff.split("_", 1)
    return {"target_f": int(target), "effect": {key: round(share, 6)}}


def mounts():
    rides, effects, stars = {}, {}, {}
    for grade in range(1, NORMAL_GRADES + 1):
        id = f"MT1_{grade}"
        rides[id] = {"key": "normal", "grade": str(grade), "name": id, "type": 1, "advance": {"MT3": 2 * grade}}
        city = ("10_spd_train", "10_spd_build")[grade % 2]
        effects[id] = [effect("9_atk_p", 0.005 * grade), effect("9_hp", 0.005 * grade), effect(city, 0.01)]
    for place, (number, bonus) in enumerate(SPECIAL_MOUNTS.items()):
        id, fragment = f"MT2_{number}", f"MTIT2_{number}"
        grade = str(NORMAL_GRADES + 1 + place)
        rides[id] = {"key": "special", "grade": grade, "name": id, "type": 2, "exchange": {fragment: 30}}
        effects[id] = [effect(f"{place % 3 + 1}_{key}", 0.02 + 0.005 * place) for key in ("atk_p", "hp")]
        stars[id] = {
            "rising_star_consume": {star: {fragment: price} for star, price in enumerate(STAR_PRICES, 1)},
            "rising_star_attribute": {
                star: {name: star * value for name, value in zip(ATTRIBUTES, bonus)} for star in range(1, 6)
            },
        }
    rows.write("brannock_mount_FB", rides)
    rows.write("brannock_mount_effect_FB", effects)
    rows.write("lord_mount_star", stars)


# --- Suits

STAR_FACTORS = (1, 2.5, 5, 9, 17)
# For the six parts of any suit: the numbers of its three materials, and their counts at each star.
PART_PRICES = (
    ((1, 2, 3), ((3, 3, 4), (6, 6, 8), (12, 12, 16), (24, 24, 32), (42, 42, 56))),
    ((2, 3, 4), ((4, 5, 5), (8, 10, 10), (16, 20, 20), (32, 40, 40), (56, 70, 70))),
    ((3, 4, 5), ((6, 6, 5), (11, 12, 10), (22, 24, 20), (45, 48, 40), (78, 84, 70))),
    ((1, 3, 5), ((4, 5, 6), (8, 11, 12), (16, 22, 24), (32, 43, 48), (56, 76, 84))),
    ((1, 2, 5), ((6, 7, 9), (12, 14, 18), (24, 28, 36), (48, 56, 72), (84, 98, 126))),
    ((1, 2, 4), ((7, 6, 9), (14, 12, 18), (28, 24, 36), (56, 48, 72), (98, 84, 126))),
)
# What the six parts do at their first star; {} is the kind of soldiers that the suit favours.
PART_EFFECTS = (
    ("{}_def_p", 0.01),
    ("{}_hp", 0.012),
    ("9_atk_a", 0.005),
    ("{}_atk_p", 0.007),
    ("9_def_p", 0.004),
    ("9_hp", 0.005),
)
# The place in the list, the favoured kind of soldiers, and the three buffs of the whole suit.
SUITS = {
    1: (4, 1, ("10_spd_build", "1_atk_p", "2_hp")),
    2: (5, 2, ("10_spd_technology", "3_hp", "4_def_p")),
    3: (6, 3, ("10_spd_train", "2_atk_p", "1_def_p")),
    20: (1, 4, ("10_spd_build", "4_atk_p", "1_hp")),
    21: (2, 1, ("10_spd_technology", "3_atk_p", "2_def_p")),
    22: (3, 3, ("10_spd_train", "4_hp", "3_def_p")),
}
SUIT_SHARES = (0.02, 0.006, 0.006)
OWNERS = {1: "Vanguard", 2: "Ranger", 3: "Rider", 20: "Archmage", 21: "Warden", 22: "Champion"}
PARTS = ("Helmet", "Weapon", "Gauntlets", "Armour", "Boots", "Ring")
MATERIALS = ("Leather", "Steel", "Yarn", "Buckle", "Rune")


def suit_effect(buff, share):
    row = effect(buff, share)
    strength = {9: 500000, 10: 200000}.get(row["target_f"], 100000)
    return row | {"judge": 1, "strength": round(share * strength), "type_num": 2 if row["target_f"] == 10 else 1}


def by_star(buffs):
    return [[suit_effect(buff, share * factor) for buff, share in buffs] for factor in STAR_FACTORS]


def suits():
    kinds, stars, parts, prices, effects = {}, {}, {}, {}, {}
    for kind, (number, (sort, soldiers, buffs)) in enumerate(SUITS.items(), 1):
        suit = f"suit_{number}"
        texts = {"item_name": f"item_name_SUIT{number}", "item_desc": f"item_desc_SUIT{number}"}
        kinds[suit] = {"icon": suit, **texts, "sort": sort, "type": kind}
        stars[suit] = by_star(list(zip(buffs, SUIT_SHARES)))
        for index, ((materials, counts), (buff, share)) in enumerate(zip(PART_PRICES, PART_EFFECTS), 1):
            id, name = f"{number}{index:03}", f"suit_name{number}_{index}"
            parts[id] = {"suit_id": suit, "part_name": name, "icon": id, "sort": len(parts) + 1}
            items = [f"SUIT{number}_{material}" for material in materials]
            prices[id] = [{"need_item": dict(zip(items, star))} for star in counts]
            effects[id] = by_star([(buff.format(soldiers), share)])
    rows.write("lord_suit", kinds)
    rows.write("lord_suit_star", stars)
    rows.write("lord_suit_part", parts)
    rows.write("lord_suit_part_star", prices)
    rows.write("lord_suit_part_advance", effects)


def materials():
    """Each can be won in an elite stage of the campaign."""
    items, texts = {}, {}
    for place, (number, owner) in enumerate(OWNERS.items()):
        for part, name in enumerate(PARTS, 1):
            texts[f"suit_name{number}_{part}"] = f"{owner}'s {name}"
        for kind, name in enumerate(MATERIALS, 1):
            id = f"SUIT{number}_{kind}"
            stage = f"BRE{place + 1}_{min(kind, 4)}"
            texts |= {f"item_name_{id}": f"{owner}'s {name}", f"item_desc_{id}": f"Raises parts of the {owner}'s Suit."}
            items[id] = {"id": id, "name": f"item_name_{id}", "describe": f"item_desc_{id}", "iconName": id, "type": 80,
                         "quality": 4 if number < 20 else 5, "sort": 8001 + 10 * place + kind, "pack": 2,
                         "get_way": [stage]}
    rows.replace("item", items)
    rows.replace_texts("suits", texts)


if __name__ == "__main__":
    talents()
    mounts()
    suits()
    materials()
