#!/usr/bin/env python3
"""Writes the player's soldiers, "S1" to "S25", and the computer's, "C1" to "C25", into soldier.json and soldier2.json.

building.json tells which barracks unlock the player's."""

import json
from collections import namedtuple

from hero import RANGED_JOBS, SOLDIER_TYPES, exact, without_zeros
from rows import CONFIG, replace, write

GRADES, LEVELS = 5, 3
SOLDIERS = GRADES * SOLDIER_TYPES
TRAJECTORIES = {2: "arrow", 4: "magic"}

# The first grade of each type. `spd_a` is the seconds between blows and `spd_m` the slowness in battle;
# `speed` is the slowness on the march and `weight` the load. No soldier eats.
Kind = namedtuple("Kind", "atk_type def_p def_m hp ran_h spd_a spd_m speed weight feature")
KINDS = {
    1: Kind("p", 20, 10, 500, 4, 2, 3, 8, 8, {"dmgAdd_5": 0.6, "dmgRdu_2": 0.24}),
    2: Kind("p", 10, 5, 400, 16, 3, 3, 8, 6, {"dmgAdd_5": 0.42}),
    3: Kind("p", 15, 15, 650, 4, 2, 2, 5, 5, {"dmgAdd_1": 0.6, "dmgAdd_2": 0.3, "dmgAdd_4": 0.3}),
    4: Kind("m", 5, 10, 400, 14, 2, 3, 7, 4, {"dmgAdd_1": 0.42}),
    5: Kind("p", 15, 10, 520, 4, 2, 3, 9, 10, {"dmgAdd_3": 0.6}),
}

BUILDINGS = json.loads((CONFIG / "building.json").read_text(encoding="utf-8")).values()


def unlocked_by(id):
    """The barracks, and their lowest level that lists the soldier."""
    return min((row["build_id"], row["lv"]) for row in BUILDINGS if id in row.get("effect", {}).get("soldier_id", ()))


def fighting(kind, scale):
    values = {"atk_p": 0, "atk_m": 0, "atk_" + kind.atk_type: 50, "def_p": kind.def_p, "def_m": kind.def_m,
              "hp": kind.hp, "hp_max": kind.hp, "dmgelse": 30}
    return {"atk_type": kind.atk_type, **{name: exact(value * scale, 0) for name, value in values.items()},
            "dmg": 1, "ph": 1, "mh": 1, "dmghero": 0, "dmgrate_hero": 0.1, "ran_h": kind.ran_h, "ran_v": 5,
            "spd_a": kind.spd_a, "spd_m": kind.spd_m}


def soldier_row(number, lv):
    id, grade, type = f"S{number}", (number - 1) // SOLDIER_TYPES + 1, (number - 1) % SOLDIER_TYPES + 1
    kind = KINDS[type]
    barracks, unlock_lv = unlocked_by(id)
    cost = {"R": 20 * grade, "W": 12 * grade + 2 * type, "I": 5 * grade if grade > 1 else 0}
    row = {"soldier_id": id, "lv": lv, "name": f"arms_name_{id}", "grade": grade, "type": type, "sort": 3,
           "train_time": (3 + 2 * grade**2 + type // 3) * lv,
           "need_res": without_zeros({code: amount * lv for code, amount in cost.items()}),
           "heal_cost_rate": 0.5, "time_cost_rate": 0.5, "strength": grade + lv - 1,
           "food_consume": 0, "weight": kind.weight + 2 * (grade - 1), "speed": kind.speed,
           "up_need_build": barracks, "up_need_buildlv": unlock_lv}
    if lv > 1:
        row.update(up_need_res={"R": 1500 * lv * grade, "S": 900 * lv * grade}, up_need_time=60 * lv * grade,
                   up_need_buildlv=2 * lv + grade)
    row.update(head=f"H{id}", whole=f"W{id}", model=f"M{id}", range=2 if type in RANGED_JOBS else 1,
               feature=kind.feature, property=fighting(kind, 1 + 0.5 * (grade - 1) + 0.1 * (lv - 1)))
    return row


def creep_row(number):
    """He fights like the player's soldier of his number at level 1."""
    id, like = f"C{number}", soldier_row(number, 1)
    row = {"soldier_id": id, "lv": 1, "name": f"arms_name_{id}", "grade": like["grade"], "type": like["type"], "sort": 4,
           "head": f"H{id}", "whole": f"W{id}", "model": f"M{id}", "range": like["range"], "round_speed": 110110}
    return {**row, "feature": like["feature"], "property": {**like["property"], "skill_1": f"SK{2100 + number}_{id}"}}


if __name__ == "__main__":
    numbers = range(1, SOLDIERS + 1)
    replace("soldier", {f"S{number}_{lv}": soldier_row(number, lv) for number in numbers for lv in range(1, LEVELS + 1)})
    replace("soldier", {f"C{number}_1": creep_row(number) for number in numbers})
    write("soldier2", {f"{family}{number}": {"tra": TRAJECTORIES.get((number - 1) % SOLDIER_TYPES + 1, "none")}
                       for family in "SC" for number in numbers})
