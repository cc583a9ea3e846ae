#!/usr/bin/env python3
"""Writes barrier_h.json and barrier_s.json: the enemies of stages, tower floors and the expedition.

It takes them from every script beside it that has a function `enemies()`, which yields `Army`s. Such a script puts
`army.formation()` into its own table and calls `write_units()`. When the two files conflict in a merge, run this one.
"""

import importlib
import random
from dataclasses import dataclass, field
from pathlib import Path

from rows import read, write_packed

POWER_OF_A_LEVEL = 400
TOP_LEVEL, FULL_TROOP, SOLDIER_TYPES, SOLDIER_TIERS = 90, 12, 5, 5
# Who has the power that a stage or floor shows just wins, as the lord of `bench/run months` does on each of his days: units
# of level 0 with their own values have EQUAL_POWER. A lord's power is more than his heroes' and rises faster than they do.
EQUAL_POWER, EXPONENT = 17500, 0.77
# The share of a hero's first values that each level adds.
GROWTH = {"atk_p": 0.06, "atk_m": 0.06, "def_p": 0.05, "def_m": 0.05, "hp": 0.09, "hp_max": 0.09}
FIXED = ("crit", "crit_r", "crit_dmg", "hit", "hit_r", "aegis", "aegis_r", "spd_a", "spd_m", "ran_v", "ran_h", "atk_type")
# The same for soldiers, who begin weaker than the player's.
SOLDIER_START, SOLDIER_GROWTH = 0.4, 0.04
SOLDIER_VALUES = ("atk_p", "atk_m", "def_p", "def_m", "hp", "hp_max", "dmgelse")
FRONT = (1, 2, 3)

HEROES, SHOTS, SOLDIERS = read("hero"), read("hero2"), read("soldier")


@dataclass
class Army:
    """Its teams share `power` evenly; their levels, troops and values follow from their shares."""

    id: str  # of the stage or floor
    heroes: dict  # by team position, 1 to 9
    power: int
    might: float = 1  # multiplies the values and leaves the levels
    numbers: dict = field(default_factory=dict)  # in the units' keys, by position, where they are not the position

    def level(self):
        return min(max(round(self.power / len(self.heroes) / POWER_OF_A_LEVEL), 1), TOP_LEVEL)

    def fair_might(self, shown_power):
        return (shown_power / EQUAL_POWER) ** EXPONENT / (1 + GROWTH["atk_p"] * self.level())

    def fair_power(self):
        """The other way round: what a lord needs who just wins."""
        return EQUAL_POWER * (self.might * (1 + GROWTH["atk_p"] * self.level())) ** (1 / EXPONENT)

    def formation(self):
        return {str(place): f"{self.id}_{self.numbers.get(place, place)}H" for place in sorted(self.heroes)}


def line_up(id, places, boss=None):
    """Heroes for these positions, always the same for one id: fighters in front, shooters behind."""
    draw, heroes = random.Random(id), {}
    suits = lambda hero, place: (HEROES[hero]["range"] == 1) == (place in FRONT)
    if boss:
        heroes[next((place for place in (2, 5, *places) if place in places and suits(boss, place)), places[0])] = boss
    for place in places:
        free = [hero for hero in HEROES if hero.startswith("H") and suits(hero, place) and hero not in heroes.values()]
        heroes.setdefault(place, free[int(draw.random() * len(free))])
    return heroes


def hero_unit(id, lv, might):
    row = HEROES[id]
    return {"hero": id, "lv": lv, "s_num": min(4 + lv, FULL_TROOP), "hero_pos": 0 if row["range"] == 1 else 1,
            "star": min(1 + lv // 10, 5), "level": min(1 + lv // 12, 12), "sk3": row["sk3"],
            **{name: round(row.get(name, 0) * (1 + rate * lv) * might) for name, rate in GROWTH.items()},
            **{name: row[name] for name in FIXED}, "tra": SHOTS[id]["tra"], "anger": 0}


def soldier_unit(kind, lv, might):
    row, scale = SOLDIERS[f"S{kind}_1"], (SOLDIER_START + SOLDIER_GROWTH * lv) * might
    values = {name: round(value * scale) if name in SOLDIER_VALUES else value for name, value in row["property"].items()}
    return {"soldier_id": f"S{kind + SOLDIER_TYPES * min(lv // 15, SOLDIER_TIERS - 1)}",
            "property": {**values, "lv": 1, "range": row["range"]}, "feature": row["feature"]}


def armies():
    for script in sorted(Path(__file__).parent.glob("*.py")):
        if "\ndef enemies(" in script.read_text(encoding="utf-8"):
            yield from importlib.import_module(script.stem).enemies()


def write_units():
    heroes, soldiers = {}, {}
    for army in armies():
        lv = army.level()
        for place, key in army.formation().items():
            hero, troop = army.heroes[int(place)], f"{army.id}_{len(soldiers) + 1}S"
            heroes[key] = {**hero_unit(hero, lv, army.might), "soldier": troop}
            soldiers[troop] = soldier_unit(HEROES[hero]["job"], lv, army.might)
    write_packed("barrier_h", heroes)
    write_packed("barrier_s", soldiers, nested=("property", "feature"))


if __name__ == "__main__":
    write_units()
