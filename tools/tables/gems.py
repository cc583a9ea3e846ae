#!/usr/bin/env python3
"""Writes the gems and their boxes: brannock_gem.json, their rows of item.json and item_sell.json, and their texts."""

from items import USED_IN_BAG, item, prices, texts
from rows import replace, replace_texts, write

GEM, GEM_BOX, PACK = 78, 83, 5

# Name, target, the effect that it has from the start, the one that it gains at level 5, description.
KINDS = (
    ("Ruby", 1, "atk_p", "def_p", "Strengthens attacks."),
    ("Sapphire", 1, "def_p", "hp", "Hardens the defence."),
    ("Emerald", 1, "hp", "atk_p", "Gives more health."),
    ("Topaz", 10, "spd_train", "spd_build", "Speeds up training."),
    ("Amethyst", 10, "spd_technology", "spd_train", "Speeds up research."),
    ("Amber", 10, "spd_build", "spd_technology", "Speeds up building."),
    ("Beryl", 20, "p_speed", "h_limit", "Raises production."),
    ("Garnet", 9, "atk_p", "def_p", "Arms the whole army."),
    ("Pearl", 9, "def_p", "hp", "Shields the whole army."),
    ("Onyx", 9, "hp", "atk_p", "Toughens the whole army."),
)
LEVELS = ("{} Splinter", "Small {}", "Cut {}", "Fine {}", "Great {}", "Pure {}", "Radiant {}", "Royal {}", "Perfect {}")
QUALITIES = (1, 2, 2, 3, 4, 4, 5, 5, 6)
SECOND_EFFECT_FROM = 5

# What they hold is drawn by the server. The prices are those of diamond_store_FB.
BOXES = (
    ("Gem Casket", 3, 3800, "Holds a gem of level 3 or 4."),
    ("Warlord's Gem Casket", 4, 7500, "Holds a battle gem of level 4 or 5."),
    ("Steward's Gem Casket", 4, 7500, "Holds a city gem of level 4 or 5."),
)
BOXES_IN_ONE_PURCHASE = 20

effects = {}


def gems():
    for kind, (name, target, first, second, description) in enumerate(KINDS, 1):
        for level, (pattern, quality) in enumerate(zip(LEVELS, QUALITIES), 1):
            id = f"GEM{kind}_{level}"
            more = round(0.004 * level, 3) if level >= SECOND_EFFECT_FROM else ""
            effects[id] = {"target_f": target, "effect": {first: level / 100, second: more}}
            yield item(id, GEM, quality, 780000 + 100 * kind + level, PACK, pattern.format(name), description,
                       get_way=[], get_way_tips=[7])
    # Stands for any gem in the dialog of an item's sources.
    yield item("GEM_RANDOM", GEM, 3, 789999, PACK, "Any Gem", "Gems come out of gem caskets.", get_way=[7], get_way_tips=[7])


def boxes():
    for number, (name, quality, price, description) in enumerate(BOXES, 1):
        id = f"GEM_BOX{number}"
        yield item(id, GEM_BOX, quality, 8300 + number, 1, name, description, price, **USED_IN_BAG, get_way=[7], get_way_tips=[7])
        prices[id]["D_num_limit"] = BOXES_IN_ONE_PURCHASE


if __name__ == "__main__":
    replace("item", dict(gems()) | dict(boxes()))
    replace("item_sell", prices)
    write("brannock_gem", effects)
    replace_texts("items", texts)
