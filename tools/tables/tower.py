#!/usr/bin/env python3
"""Writes the tower: floors, their enemies and rewards, the difficulties, the floor boxes and the store's goods."""

from rows import replace, replace_texts, write
from units import Army, line_up, write_units

FLOORS, GRADES, BOX_FLOORS = 30, (1, 2, 3), 5
LORD_LEVELS = (18, 18, 24, 30, 40, 50, 60, 70, 80, 90, 100, 105)
NAMES = ("Novice", "Squire", "Soldier", "Knight", "Veteran", "Captain", "Champion", "Warlord", "Hero", "Master", "Legend",
         "Myth")
# The difficulties that have floors: the step of power at which each begins, and the steps that every second floor adds.
STEPS = {1: (0, 1), 2: (15, 2), 3: (45, 4)}
FIRST_POWERS, POWER_STEPS = (43000, 55000, 67000), (6000, 7000, 8000)
# The units' levels follow from a share of the power that is shown, so that they still rise in the last difficulty.
SHARE = 0.5

BOSSES = ("CH4", "CH8", "H1", "CH2", "H9", "CH6", "H15", "CH3", "H12", "CH10", "H22", "CH1", "H17", "CH5", "H26",
          "CH7", "H19", "CH9", "H23", "CH11", "H8", "H24", "H14", "H27", "CH12", "H18", "H25", "H30", "H29", "H28")
KINDS = ("atk_p", "atk_m", "def_p", "def_m")
BATTLE_MAPS = 26
# Power and map of the first levels, which follow no pattern.
FIRST_LEVELS = {"DG1_1_1": (42960, 6), "DG1_1_2": (54820, 9), "DG1_1_3": (66820, 20), "DG1_2_1": (43440, 13),
                "DG1_2_2": (54820, 10), "DG1_2_3": (66820, 23), "DG1_3_1": (48590, 7), "DG1_3_2": (61880, 15)}

# Coins and gold of the first five floors by grade, and the gold that every five floors add beside one coin.
FIRST_REWARDS = {1: ((5, 800), (6, 1000), (8, 1200)), 2: ((8, 1000), (10, 1200), (12, 1500)),
                 3: ((11, 1200), (14, 1500), (16, 1800))}
MORE_GOLD = (100, 100, 200)

RULES = {"barrier_num": FLOORS, "daily_num": 2, "buy_num": 3, "coefficient_a": 10, "coefficient_b": 5, "reset_price": 50,
         "open_time": 3, "store_refresh_time": 10, "store_refresh_price": [50] * 3 + [100] * 3 + [150] * 4}

# By band of lord levels: the grades of its material crates, then the count of "FS1".
BANDS = (("2222", 60), ("2323", 120), ("23434", 200), ("345345", 300), ("34563456", 400), ("34563456", 500))
CRATE_PRICES = {"2": 60, "3": 180, "4": 280, "5": 400, "6": 560}
SUPPLIES = {"RES2": 30, "RES9": 40, "RES12": 40, "RES15": 40, "RES18": 40, "EXPH3": 30, "SPDS2": 130}
CRATES = {2: ("Apprentice", (1, 4, 7)), 3: ("Journeyman", (2, 5, 8)), 4: ("Smith", (3, 6, 9)), 5: ("Armourer", (5, 10, 12)),
          6: ("Master", (6, 10, 11))}
PACKS = {"RES9": ("R", "food", 10000), "RES12": ("W", "wood", 10000), "RES15": ("S", "stone", 5000),
         "RES18": ("I", "iron", 5000)}
PACK_PRICE = {"D_buy_num": 1, "D_num_limit": 500, "D_purchase": 40}
FIXED_BOX, RESOURCE_PACK = 53, 7


def levels():
    """Each row of `dungeon` with its army and its row of `dungeon_reward`."""
    for difficulty, (first_step, pace) in STEPS.items():
        for floor in range(1, FLOORS + 1):
            step, boss = first_step + pace * ((floor - 1) // 2), BOSSES[(floor - 1 + 7 * (difficulty - 1)) % FLOORS]
            for grade in GRADES:
                id, number = f"DG{difficulty}_{floor}_{grade}", len(GRADES) * (floor - 1) + grade
                advice = FIRST_POWERS[grade - 1] + POWER_STEPS[grade - 1] * step
                power, scene = FIRST_LEVELS.get(id, (advice - 180, 7 * number % BATTLE_MAPS + 1))
                army = Army(id, line_up(id, range(1, 7), boss), SHARE * power)
                army.might = army.fair_might(power)
                row = {"advice_fightingF": advice, "boss_id": boss, "hero": KINDS[(floor - 1) % len(KINDS)], "power": power,
                       "scene": f"BR{scene}", "formation": list(army.formation().values()), "iconName": f"DG{number}",
                       **({"need_barrier1": f"DG{difficulty}_{floor - 1}"} if floor > 1 else {}), "type": 5}
                (coins, gold), rises = FIRST_REWARDS[difficulty][grade - 1], (floor - 1) // BOX_FLOORS
                reward = {"DSC": coins + rises, "G": gold + MORE_GOLD[grade - 1] * rises}
                yield row, army, {"reward": reward, "sweep": int(grade == GRADES[-1])}


def enemies():
    return (army for _, army, _ in levels())


def boxes():
    """The number of each floor box, with its difficulty and floor."""
    floors = ((n, floor) for n in range(1, len(NAMES) + 1) for floor in range(BOX_FLOORS, FLOORS + 1, BOX_FLOORS))
    return enumerate(floors, 1)


def targets():
    for n in range(1, len(NAMES) + 1):
        yield f"DG{n}", {"reward": {"D": 100 + 50 * ((n - 1) // 2), "DSC": 100 + 100 * n}}
    for number, (n, floor) in boxes():
        yield f"DG{n}_{floor}", {"reward": {f"DBOX{number}": 1}}


def difficulties():
    for n, level in enumerate(LORD_LEVELS, 1):
        condition = {"condition": f"DG{n - 1}"} if n > 1 else {}
        yield f"DG{n}", {"name": n, "lord_lv": level, **condition, "reward": {"1": "DBOX1", "2": "G", "3": "DSC"}}


def goods():
    for band, (crates, count) in enumerate(BANDS, 1):
        rows = [(f"EQRB{grade}", 4, CRATE_PRICES[grade], 2) for grade in crates] + [("FS1", count, count // 2, 2)] * 2
        for item, num, price, group in rows + [(item, 1, price, 3) for item, price in SUPPLIES.items()]:
            yield {"item": item, "num": num, "price": price, "limit_num": 1, "section_id": band, "type": group}


def items(texts):
    def item(id, type, quality, sort, name, description, effect):
        texts.update({f"item_name_{id}": name, f"item_desc_{id}": description})
        return id, {"id": id, "name": f"item_name_{id}", "describe": f"item_desc_{id}", "iconName": id, "type": type,
                    "quality": quality, "sort": sort, "pack": 1, "useable": True,
                    "batch_use": True, "effect": effect}

    for number, (n, floor) in boxes():
        content = {"FS1": 5 + 5 * number, f"EQRB{min(2 + (n - 1) // 2, 6)}": 1 + floor // 15, "RESG1": n}
        yield item(f"DBOX{number}", FIXED_BOX, min(3 + (n - 1) // 3, 6), 5320 + number, f"{NAMES[n - 1]} Chest {floor}",
                   "Found on every fifth floor of the Tower. Holds gold and materials for the lord's equipment.", content)
    for grade, (name, materials) in CRATES.items():
        yield item(f"EQRB{grade}", FIXED_BOX, grade, 5310 + grade, f"{name}'s Crate",
                   "Holds materials for the lord's equipment.", {f"EQIT{number}": 1 for number in materials})
    for id, (code, name, amount) in PACKS.items():
        yield item(id, RESOURCE_PACK, 2, 700 + int(id[3:]), f"{amount:,} {name.title()}", f"Holds {amount:,} {name}.",
                   {code: amount})


if __name__ == "__main__":
    write("dungeon", {army.id: row for row, army, _ in levels()})
    write("dungeon_reward", {army.id: reward for _, army, reward in levels()})
    write("dungeon_chanllenge", RULES)
    write("dungeon_reward_target", dict(targets()))
    write("dungeon_show", dict(difficulties()))
    write("dungeon_store_item", list(goods()))
    write("dungeon_store_section", [{"lord_lv_min": 20 * band + 1, "lord_lv_max": 20 * band + 20, "1": 0, "2": 6, "3": 4}
                                    for band in range(len(BANDS))])
    texts = {f"dungeons_difficulty_{n}": name for n, name in enumerate(NAMES, 1)}
    replace("item", dict(items(texts)))
    replace("item_sell", dict.fromkeys(PACKS, PACK_PRICE))
    replace_texts("tower", texts)
    write_units()
