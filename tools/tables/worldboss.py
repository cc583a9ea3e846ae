#!/usr/bin/env python3
"""Writes what the fights against world bosses bring, and the boxes for guilds."""

from rows import replace, replace_texts, write

BOSSES = (1, 2)
# The materials that set one boss's rewards apart from the other's.
MATERIALS = {1: "FS1", 2: "FS2"}

# Ranks, then diamonds, scrolls, hero tomes and materials, each with what a level of the boss adds.
RANKS = (((1, 1), (200, 20), (10, 2), (10, 1), (40, 4)), ((2, 2), (150, 15), (8, 1), (8, 1), (30, 3)),
         ((3, 3), (100, 10), (6, 1), (6, 1), (20, 2)), ((4, 10), (50, 5), (4, 1), (4, 1), (10, 1)),
         ((11, 50), (20, 2), (2, 1), (2, 0), (5, 1)))
LAST_HIT = ((100, 10), (5, 1))
# For the best three guilds: chests of both kinds.
GUILDS = (((4, 1), (12, 2)), ((3, 1), (9, 1)), ((2, 0), (6, 1)))

BOXES = {"WBBOX1": ("Trophy Chest", 5, {"D": 50, "CALL_REEL1": 3, "EXPH3": 3, "SPD5": 2}),
         "WBBOX2": ("Spoils Chest", 4, {"D": 10, "CALL_REEL1": 1, "EXPH3": 1, "SPD4": 1})}
FIXED_BOX = 53


def prizes(items, counts):
    return [{"item": item, "a": first, "b": more} for item, (first, more) in zip(items, counts)]


def reward(boss):
    goods = ("D", "CALL_REEL1", "EXPH3", MATERIALS[boss])
    return {"person": [{"start_rank": first, "end_rank": last, "reward": prizes(goods, counts)}
                       for (first, last), *counts in RANKS],
            "union": [{"start_rank": rank, "end_rank": rank, "reward": prizes(BOXES, counts)}
                      for rank, counts in enumerate(GUILDS, 1)],
            "kill": [{"reward": prizes(goods, LAST_HIT)}]}


def boxes():
    for number, (id, (name, quality, content)) in enumerate(BOXES.items()):
        yield id, {"id": id, "name": f"item_name_{id}", "describe": f"item_desc_{id}", "iconName": id, "type": FIXED_BOX,
                   "quality": quality, "sort": 5395 + number, "pack": 1, "useable": True,
                   "batch_use": True, "effect": content}


if __name__ == "__main__":
    write("worldboss_reward", {boss: reward(boss) for boss in BOSSES})
    replace("item", dict(boxes()))
    replace_texts("worldBoss", {f"item_name_{id}": name for id, (name, *_) in BOXES.items()})
