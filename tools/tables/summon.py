#!/usr/bin/env python3
"""Writes f_lottery_list.json: what the tavern's summons (pools 1 to 4) and the guild's treasure hunt (60) give."""

import json

from rows import CONFIG, read

NUMBERS = 1_000_000
HEROES = {id: row for id, row in read("hero").items() if id.startswith("H")}

# Each entry is an id, its count and its share of the draw numbers.
NORMAL = [
    ("RESW2", 1, 26200), ("RESS2", 1, 26200), ("RESI2", 1, 26200), ("RESR2", 1, 26200), ("RESG2", 1, 26200),
    ("SPD6", 1, 32200), ("SPD7", 1, 14000), ("SPD_M1", 1, 8400), ("EN1", 1, 16800), ("EN2", 1, 8800), ("EN3", 1, 3700),
    ("MRRB101", 1, 131800), ("MRRB102", 1, 65300),
    ("EXPH1", 5, 180000), ("EXPH2", 2, 120000), ("H4S", 2, 50000), ("H5S", 2, 50000), ("H6S", 2, 50000),
    ("MR1_2", 1, 45000), ("MRIT2_1", 2, 43000), ("HS1", 1, 20000), ("H4", 1, 10000), ("H13", 1, 10000), ("H14", 1, 10000),
]
TOP = [
    ("EXPH3", 2, 170000), ("EXPH4", 1, 70000), ("HS1", 3, 100000), ("MR2_1", 1, 60000), ("MR2_2", 1, 60000),
    ("MRIT2_3", 5, 60000), ("MRIT3_1", 3, 50000), ("MRRB102", 2, 80000),
    ("H7S", 5, 60000), ("H9S", 5, 60000), ("H10S", 5, 60000), ("H18S", 3, 35000), ("H27S", 3, 35000),
    ("H15", 1, 30000), ("H19", 1, 30000), ("H20", 1, 15000), ("H22", 1, 10000), ("H25", 1, 10000), ("H29", 1, 5000),
]
# In the order of the wheel.
HUNT = [
    ("EXPH2", 2, 120000), ("RESG2", 1, 100000), ("SPD3", 1, 120000), ("H4S", 1, 60000), ("RESR2", 2, 110000),
    ("MRRB101", 1, 80000), ("EXPH3", 1, 80000), ("RESS2", 2, 110000), ("HS1", 1, 30000), ("SPD6", 1, 50000),
    ("RESI2", 2, 110000), ("CALL_REEL1", 1, 30000),
]
WEIGHT_OF_QUALITY = {1: 8, 2: 8, 3: 3, 4: 1}


def hero_pool(ids):
    """The better a hero, the rarer he is."""
    weights = [WEIGHT_OF_QUALITY[HEROES[id]["quality"]] for id in ids]
    shares = [NUMBERS * weight // sum(weights) for weight in weights]
    shares[0] += NUMBERS - sum(shares)
    return [(id, 1, share) for id, share in zip(ids, shares)]


def entries(pool):
    last = 0
    for id, count, share in pool:
        yield {"odds": share / NUMBERS, "r1": last + 1, "r2": last + share, "type": "hero" if id in HEROES else "item",
               "item": {id: count}}
        last += share
    assert last == NUMBERS, last


if __name__ == "__main__":
    common = [id for id, row in HEROES.items() if row["quality"] == 1]
    recommended = [id for row in read("f_lottery_recommend").values() for id in row.values()]
    own = {1: NORMAL, 2: hero_pool(common), 3: TOP, 4: hero_pool(recommended), 60: HUNT}
    pools = read("f_lottery_list") | {str(number): list(entries(pool)) for number, pool in own.items()}
    blocks = [f'"{number}": [\n' + ",\n".join(f"  {json.dumps(entry)}" for entry in pool) + "\n]"
              for number, pool in pools.items()]
    (CONFIG / "f_lottery_list.json").write_text("{\n" + ",\n".join(blocks) + "\n}\n", encoding="utf-8")
