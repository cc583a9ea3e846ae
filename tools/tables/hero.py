#!/usr/bin/env python3
"""Writes the config tables of heroes, their ranks and legion skills, and their rows of item.json."""

import math

from rows import replace, write

# --- Heroes: one pattern for each kind. `slots` names the kinds of rank item; the third slot takes two in turn.
PATTERNS = {
    "mage": dict(type="DPS", atk_type="m", attack=138, def_p=60, def_m=96, hp=306, coe=(0, 0.2, 0.09, 0.14, 0.43),
                 growth={"int": 2.25, "def": 1.25, "con": 1.5}, slots=(1, 3, (18, 19), 4, 5), passive={"atk_m": 0.05}),
    "fighter": dict(type="DPS", atk_type="p", attack=144, def_p=90, def_m=60, hp=330, coe=(0.21, 0, 0.13, 0.09, 0.46),
                    growth={"str": 2.25, "def": 1.2, "con": 1.6}, slots=(2, 7, (8, 9), 4, 5), passive={"atk_p": 0.05}),
    "guard": dict(type="T", atk_type="p", attack=84, def_p=132, def_m=102, hp=444, coe=(0.08, 0, 0.2, 0.15, 0.62),
                  growth={"str": 1.1, "def": 1.9, "con": 2.1}, slots=(6, 7, (19, 18), 9, 2),
                  passive={"hp": 0.1, "def_p": 0.04}),
    "helper": dict(type="SP", atk_type="m", attack=108, def_p=72, def_m=90, hp=360, coe=(0.05, 0.15, 0.1, 0.12, 0.5),
                   growth={"int": 1.8, "def": 1.4, "con": 1.8}, slots=(16, 3, (15, 18), 8, 5), passive={"hp": 0.06}),
    "captain": dict(type="BALAN", atk_type="p", attack=114, def_p=96, def_m=90, hp=384, coe=(0.15, 0.05, 0.14, 0.13, 0.52),
                    growth={"str": 1.7, "def": 1.6, "con": 1.8}, slots=(2, 6, (18, 15), 8, 19),
                    passive={"atk_p": 0.03, "def_m": 0.03}),
}

# From H1 on: pattern, quality, race, and the soldier types that he leads; the first of them is his job.
HEROES = [
    ("mage", 1, 1, [4]), ("guard", 1, 1, [1]), ("helper", 1, 1, [2, 4]), ("fighter", 1, 1, [3]),
    ("guard", 1, 2, [5]), ("captain", 1, 1, [2]), ("captain", 2, 1, [3, 1]), ("fighter", 2, 2, [1]),
    ("mage", 2, 1, [4]), ("fighter", 2, 1, [2]), ("helper", 2, 1, [4]), ("guard", 1, 1, [1, 5]),
    ("fighter", 1, 1, [5]), ("helper", 1, 1, [4]), ("guard", 2, 2, [1]), ("fighter", 1, 1, [2]),
    ("captain", 2, 1, [5]), ("mage", 3, 1, [4]), ("helper", 2, 2, [2]), ("guard", 3, 1, [3]),
    ("captain", 1, 1, [1]), ("fighter", 3, 1, [3]), ("mage", 2, 1, [4]), ("guard", 3, 2, [5, 1]),
    ("helper", 3, 1, [4]), ("fighter", 2, 2, [2]), ("captain", 3, 1, [3, 5]), ("guard", 2, 1, [1]),
    ("mage", 4, 1, [4]), ("helper", 4, 1, [2, 4]), ("captain", 4, 1, [3]),
]
# The computer's heroes from CH1 on: pattern and job.
CREEPS = [
    ("captain", 1), ("fighter", 5), ("guard", 1), ("fighter", 2), ("guard", 5), ("captain", 3), ("fighter", 2),
    ("mage", 4), ("helper", 4), ("mage", 4), ("fighter", 3), ("mage", 4), ("helper", 4),
]
# Who strikes from afar, with an effect that flies. Those among them who lead no ranged soldiers throw.
SHOOTERS = [f"H{n}" for n in (1, 2, 3, 6, 9, 10, 11, 14, 16, 18, 19, 23, 25, 26, 29, 30)]
SHOOTERS += [f"CH{n}" for n in (4, 7, 8, 9, 10, 12, 13)]
RANGED_JOBS = (2, 4)
SOLDIER_TYPES = 5
RANKS = 12

# How many times the pattern's growth a level brings, by quality and star.
GROWTH = {
    "grow_up": (1, 2, 3, 4, 5),
    "rare_grow_up": (6, 7, 8, 9, 10),
    "epic_grow_up": (11.5, 13, 14.5, 16, 17.5),
    "legend_grow_up": (20, 22, 24, 26, 28),
}

# Two lines for each star: the numbers of its four qualities, the effect, and its rate at the first quality.
LEGION = [
    (((404, 405, 406, 407), "hp", 0.04), ((215, 219, 223, 227), "atk_p", 0.03)),
    (((408, 409, 410, 411), "def_m", 0.05), ((216, 217, 221, 225), "def_p", 0.05)),
    (((412, 413, 414, 415), "atk_p", 0.04), ((416, 417, 418, 419), "hp", 0.05)),
    (((420, 421, 422, 423), "def_p", 0.06), ((424, 425, 426, 427), "def_m", 0.06)),
    (((220, 224, 228, 232), "dmg_down", 0.03), ((428, 429, 430, 431), "atk_p", 0.05)),
]

# Rank items by the number in their id: what the first tier adds. Each tier doubles it.
RANK_ITEMS = {
    1: {"atk_m": 75}, 2: {"atk_p": 75}, 3: {"def_m": 20, "hp": 110}, 4: {"crit": 30}, 5: {"hp": 10, "crit_r": 20},
    6: {"def_p": 45}, 7: {"def_p": 20, "hp": 110}, 8: {"hit": 30}, 9: {"aegis": 30}, 15: {"atk_m": 30, "hit_r": 15},
    16: {"atk_m": 60}, 18: {"def_p": 22, "def_m": 22}, 19: {"hp": 150},
}
RING = 4  # from the second tier on it adds attack, too
# The items of the tier below in a recipe, where they are not just the same kind.
PARTS = {1: (15, 16), 2: (8, 19), 4: (8,), 5: ()}
TIERS = (1, 2, 3)

# The stages that drop these items; campaign.py takes them from item.json. Better items lie further on.
SECTIONS = (4, 4, 4, 4, 4, 8, 8)
STAGES = [f"{chapter}_{section}" for chapter, count in enumerate(SECTIONS, 1) for section in range(1, count + 1)]
EXP_STAGES = ("BR1_2", "BR1_4", "BRE1_1", "BRE5_1")
TIER_STAGES = {1: STAGES[:8], 2: STAGES[8:20], 3: STAGES[20:]}

EXP_NEED = """
0 60 140 240 360 520 710 910 1130 1470
1880 2400 3070 3950 5130 7380 10580 15080 22080 33080
49080 71080 100080 137080 183080 239080 306080 384080 474080 577080
694080 826080 974080 1139080 1322080 1524080 1746080 1989080 2254080 2542080
2854080 3191080 3554080 3944080 4362080 4809080 5286080 5794080 6334080 6907080
7520080 8193080 8966080 9989080 11412080 13385080 16058080 19581080 24104080 29777080
36750080 45173080 55196080 66969080 80642080 96365080 114288080 134561080 157334080 182757080
210980080 242153080 276426080 313949080 354872080 399345080 447518080 499541080 555564080 615737080
680210080 749133080 822656080 900929080 984102080 1072325080 1165748080 1279171080 1442594080 1706017080
"""
SOUL_STONES = [[10, 15, 20, 25, 30], [35, 40, 50, 60, 70], [75, 80, 90, 100, 120], [150, 200, 250, 300, 350]]
SKILL_BOOKS = (5, 7, 9, 11, 14, 16, 18, 20, 22, 25, 27, 29, 31, 33, 36, 38, 40, 43, 46, 48, 51)


def heroes():
    """Number, id, pattern, quality, race and soldier types of each hero."""
    return [(n, f"H{n}", PATTERNS[kind], *rest) for n, (kind, *rest) in enumerate(HEROES, 1)]


def creeps():
    """The same of the computer's heroes."""
    return [(n, f"CH{n}", PATTERNS[kind], 1, 1, [job]) for n, (kind, job) in enumerate(CREEPS, 1)]


def exact(value, places=5):
    """Rounds halves up, and writes 3.0 as 3."""
    value = math.floor(value * 10**places + 0.5 + 1e-9) / 10**places
    return int(value) if value == int(value) else value


def without_zeros(row):
    return {name: value for name, value in row.items() if value != 0}


def skill_ids(id):
    """A hero's own skills by their slots."""
    kind = id.rstrip("0123456789")
    slots = (1, 2, 3, 4) if kind == "H" else (1, 2) if id == "CH13" else (1, 3)
    before = (500 if kind == "H" else 2500) + 5 * (int(id[len(kind):]) - 1)
    return {slot: f"SK{before + slot}_{id}" for slot in slots}


def hero_row(number, id, pattern, quality, race, types):
    ranged = id in SHOOTERS
    reach = 4 if not ranged else 22 if types[0] in RANGED_JOBS else 10
    # Rarer heroes begin stronger, and no two after the first three are quite alike.
    scale = 1 + 0.1 * (quality - 1) + (0.01 * (number % 7) if number > 3 else 0)
    row = {"name": f"hero_name_{id}", "type": pattern["type"], "quality": quality, "star": 1, "race": race,
           "job": types[0], "soulstone": f"{id}S", "head": f"H{id}", "whole": f"W{id}", "model": f"M{id}", "sort": 1,
           "soldier_type": types}
    row["lead_soldier_ids"] = [f"S{tier * SOLDIER_TYPES + kind}" for kind in types for tier in (3, 2, 1, 0)]
    row["lead_soldier_types"] = types
    row["hero_coe"] = without_zeros(dict(zip(("a_atk_p", "a_atk_m", "a_def_p", "a_def_m", "a_hp"), pattern["coe"])))
    row["atk_type"] = pattern["atk_type"]
    row["atk_" + pattern["atk_type"]] = exact(pattern["attack"] * scale, 0)
    row.update({name: exact(pattern[name] * scale, 0) for name in ("def_p", "def_m", "hp")})
    row.update(hp_max=row["hp"], crit=150, crit_r=100, aegis=150, aegis_r=100, hit=80, hit_r=100, crit_dmg=1.5, dmg=1,
               ph=1, mh=1, spd_a=3 if ranged else 2, spd_m=2 if types[0] == 3 else 3, ran_h=reach,
               ran_v=5, range=2 if ranged else 1, s_num=12, loop_1="1020", loop_2="10020",
               site=[4, 5, 6, 7, 8, 9, 1, 2, 3] if ranged else list(range(1, 10)), ssort_type=[3])
    if id == "H1":
        row.update(c_hp=0.17, c_hp_max=0.17, c_atk_m=0.39, c_def_p=0.17, c_def_m=0.27, c_crit=0.03, c_crit_r=0.02,
                   c_aegis=0.02, c_aegis_r=0.01, c_hit=0.02, c_hit_r=0.01)
    row.update({f"sk{slot}": skill for slot, skill in skill_ids(id).items()})
    for grade in range(4):
        for star, lines in enumerate(LEGION):
            numbers = lines[(number - 1) >> star & 1][0]
            row[f"sk{6 + 5 * grade + star}"] = f"SK{numbers[grade]}"
    for field, times in GROWTH.items():
        row[field] = [{stat: exact(gain * n * scale, 1) for stat, gain in pattern["growth"].items()} for n in times]
    return row


def creep_row(number, id, *traits):
    """Nobody owns him, so he lacks all that serves to summon and raise a hero."""
    owned = {"soulstone", "hero_coe", "lead_soldier_ids", "lead_soldier_types", *GROWTH, *(f"sk{n}" for n in range(6, 26))}
    row = {name: value for name, value in hero_row(number, id, *traits).items() if name not in owned}
    return {**row, "name": f"creeps_name_{id}", "sort": 2, "lv": 1}


def hero2_row(id):
    return {"tra": "effect" if id in SHOOTERS else "none", **({"img": id} if id in ("H10", "H11", "H12", "H13") else {})}


def rank_item_effect(tier, kind):
    effect = dict(RANK_ITEMS[kind], **({"atk_p": 15, "atk_m": 15} if kind == RING and tier > 1 else {}))
    return {name: value * 2 ** (tier - 1) for name, value in effect.items()}


def rank_item_level(tier, kind):
    place = list(RANK_ITEMS).index(kind)
    return {1: 1, 2: 12 + place * 2 // 3, 3: 23 + place}[tier]


def rank_rows(id, pattern):
    """A rank's whole bonus is its own values and what the items of all ranks before it have added."""
    items, army = {}, 100
    for rank in range(1, RANKS + 1):
        first, second, third, *rest = pattern["slots"]
        kinds = (first, second, third[rank > 1 and rank % 2], *rest)
        slots = [(min(max(rank - (slot < 2), 1), TIERS[-1]), kind) for slot, kind in enumerate(kinds)]
        steps = rank - 1
        own = {"atk_" + pattern["atk_type"]: max(15 * steps - 8, 0), "def_p": 5 * steps, "def_m": 5 * steps,
               "hp": 11 * steps, "crit": 6 * steps}
        whole = {name: own.get(name, 0) + items.get(name, 0) for name in {**own, **items}}
        for values in (own, whole):
            values["hp_max"] = values["hp"]
        row = {"heroid": id, "rank": rank, "name": f"rank_name_RK{rank}", "army_limit": army}
        row.update({f"pos_{slot}": f"MR{tier}_{kind}" for slot, (tier, kind) in enumerate(slots, 1)})
        yield f"{id}_{rank}", without_zeros({**row, **own, **{name + "_all": value for name, value in whole.items()}})
        army += 100 + 50 * rank
        for slot in slots:
            for name, value in rank_item_effect(*slot).items():
                items[name] = items.get(name, 0) + value


def recipe_row(tier, kind):
    row = {"need_gold": 500 * 2**tier, "need_lv": rank_item_level(tier, kind), "strength": 25 * 2**tier}
    if tier > 1:
        row["need_item"] = {f"MR{tier - 1}_{part}": 1 for part in PARTS.get(kind, (kind,))}
        row["need_item"][f"MRIT{tier}_{kind}"] = 5
    return row


def legion_rows():
    for numbers, effect, rate in (line for lines in LEGION for line in lines):
        for quality, number in enumerate(numbers, 1):
            id = f"SK{number}"
            yield id, {"effect": {effect: exact(rate * quality)}, "skill_name": f"new_legion_name_{id}",
                       "desc_name": f"new_legion_desc_{id}", "judge": 2 if effect == "dmg_down" else 1,
                       "skill_type": 1, "target_e": 9, "target_f": 1}


def item(id, type, quality, place, pack, stages, **more):
    row = {"id": id, "name": f"item_name_{id}", "describe": f"item_desc_{id}", "iconName": id, "type": type,
           "quality": quality, "sort": type * 100 + place, "pack": pack}
    return id, {**row, "get_way": stages, **more}


def rank_item_stage(tier, kind, further=0):
    stages = TIER_STAGES[tier]
    return "BR" + stages[(list(RANK_ITEMS).index(kind) + further) % len(stages)]


def item_rows():
    for grade, exp in enumerate((60, 300, 1000, 5000), 1):
        yield item(f"EXPH{grade}", 21, grade, grade, 1, [EXP_STAGES[grade - 1]], useable=True, quick_buy=True, effect={"hero_exp": exp})
    by_quality = sorted(heroes(), key=lambda hero: hero[3])
    for hero in heroes():
        (number, id, *_), place = hero, by_quality.index(hero)
        yield item(f"{id}S", 2, 4, number, 2, ["BR" + STAGES[place + 3], "BRE" + STAGES[place]])
    for grade in (1, 2, 3):
        yield item(f"HS{grade}", 79, grade + 3, grade, 2, [f"BRE{2 * grade - 1}_3"])
    yield item("MT2", 7, 3, 90, 1, [], useable=True, batch_use=True, effect={"G": 20})
    for tier in TIERS:
        for place, kind in enumerate(RANK_ITEMS, 20 * (tier - 1) + 1):
            yield item(f"MR{tier}_{kind}", 3, tier, place, 2, [rank_item_stage(tier, kind)],
                       need_herolv=rank_item_level(tier, kind), effect=rank_item_effect(tier, kind),
                       sell=100 * tier, resolve={"G": 100 * tier})
    for tier in TIERS[1:]:
        for place, kind in enumerate(RANK_ITEMS, 20 * (tier - 2) + 2):
            yield item(f"MRIT{tier}_{kind}", 4, tier, place, 2, [rank_item_stage(tier, kind, 2)])


def soul_stone_prices():
    for number, id, *_ in heroes():
        yield f"{id}S", {"D_buy_num": 1, "D_num_limit": 1, "D_purchase": 400 if number in (3, 5, 6, 7) else 200}


def advance_rows():
    for quality in (1, 2, 3):
        for stage, odds in enumerate((0.002, 0.004, 0.006, 0.1), 1):
            yield f"{quality}_{stage}", {
                "lower_limit": 0 if stage == 1 else 10 * stage - 9, "upper_limit": 10 * stage, "advance_star": 1,
                "train_limit": 40, "train_consume": {f"HS{quality}": 10 * quality}, "train_add": 1,
                "direct_advance_odds": odds}


def main():
    ids = [id for _, id, *_ in heroes()]
    replace("hero", {hero[1]: hero_row(*hero) for hero in heroes()})
    replace("hero", {creep[1]: creep_row(*creep) for creep in creeps()})
    write("hero2", {id: hero2_row(id) for _, id, *_ in heroes() + creeps()})
    replace("item", dict(item_rows()))
    replace("item_sell", dict(soul_stone_prices()))
    write("hero_military", dict(row for _, id, pattern, *_ in heroes() for row in rank_rows(id, pattern)))
    write("hero_mr", {f"MR{tier}_{kind}": recipe_row(tier, kind) for tier in TIERS for kind in RANK_ITEMS})
    write("hero_exp", {f"herolv_{lv}": {"hero_lv": lv, "exp_need": int(exp)} for lv, exp in enumerate(EXP_NEED.split(), 1)})
    write("hero_advance", dict(advance_rows()))
    write("hero_soulstone", dict.fromkeys(ids, SOUL_STONES))
    write("hero_unlock", dict.fromkeys(ids, {"unlock": 1}))
    write("skill_legion", dict(legion_rows()))
    upgrades = [{"need_item": "MT2", "item_num": books, "need_rank": 2, "cool_time": 9 + lv, "time_limit": 1800}
                for lv, books in enumerate(SKILL_BOOKS, 1)]
    write("skill_upgrade", [upgrades] * 4)


if __name__ == "__main__":
    main()
