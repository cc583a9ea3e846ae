#!/usr/bin/env python3
"""Writes the ancient expedition: its stages with their enemies and boxes, its map, its store and its coins."""

import json

from rows import CONFIG, replace, write
from units import Army, line_up, write_units

GENERAL = {"expedition_time": 1, "soldier_num": 600, "soldier_unit_price": 1, "store_refresh_time": 10,
           "vip_refrsh_price": 100, "store_refresh_price": [50] * 3 + [100] * 3 + [150] * 4}

# Each stage's boss and team positions. Heroes don't heal between battles, so the enemies are weaker than their power.
STAGES = (("H13", "25"), ("H10", "24"), ("H16", "235"), ("H12", "125"), ("H14", "1245"),
          ("H9", "2346"), ("H19", "1256"), ("H17", "12356"), ("H26", "12345"), ("H15", "12356"),
          ("H21", "12458"), ("H22", "123456"), ("H23", "123568"), ("H27", "123457"), ("H29", "123458"))
FIRST_POWER, POWER_GROWTH, MIGHT = 2400, 1.28, 0.5
BOX_ITEMS = (("EXPH1", 3), ("SPD2", 2), ("FS1", 20), ("MRRB2", 1))
STAGES_OF_A_PAGE = 5

# By page: the markers, then the boxes.
POINTS = (
    (((225, 440), (452, 228), (520, 420), (694, 490), (875, 184)), ((244, 133), (370, 510), (622, 208), (820, 310), (985, 410))),
    (((165, 240), (282, 520), (550, 204), (680, 520), (885, 300)), ((267, 323), (340, 210), (470, 388), (660, 250), (895, 470))),
    (((190, 220), (315, 488), (452, 148), (730, 500), (830, 170)), ((210, 350), (360, 290), (550, 410), (710, 290), (925, 445))),
)

PAGE, LANDS = (1120, 685), ("forest", "autumn", "snow")

LEVEL_BANDS = ((1, 33), (34, 39), (39, 49), (50, 65), (66, 77), (78, 86), (87, 92), (93, 99), (100, 106), (107, 120))
POWER_BANDS = ((50000, 200000), (200001, 350000), (350001, 500000), (500001, 650000), (650001, 800000), (800001, 10000000))
CHEST_PRICES = {"MRRB2": 8, "MRRB3": 12}
CHEST_COUNTS = ((2, 4), (2, 4, 6))  # of the bands that have goods of their own
SUPPLIES = {"RES2": 400, "RES9": 500, "RES12": 500, "RES15": 500, "RES18": 500, "EXPH3": 400, "SPDS2": 800}
COIN, LUCKY_BOX = 70, 60


def stages():
    """Each row with its army."""
    for number, (boss, places) in enumerate(STAGES, 1):
        id, page = f"EP{number}", (number - 1) // STAGES_OF_A_PAGE + 1
        power = int(round(FIRST_POWER * POWER_GROWTH ** (number - 1), -1))
        army = Army(id, line_up(id, [int(place) for place in places], boss), power, MIGHT)
        box = {"G": 1000 * number, "DSC": 20 + 10 * number}
        if number % STAGES_OF_A_PAGE == 0:
            box |= {"D": 20 * page, "MT3": 1, f"{boss}S": 5}
        else:
            item, count = BOX_ITEMS[number % STAGES_OF_A_PAGE - 1]
            box[item] = count * page
        yield {"id": number, "boss_id": boss, "must_reward": box, "power": power, "formation": army.formation()}, army


def enemies():
    return (army for _, army in stages())


def write_maps():
    """The stand-ins of the pages: a road leads from each marker's feet to its box, and on to the next marker."""
    lines = []
    for number, (land, (markers, boxes)) in enumerate(zip(LANDS, POINTS), 1):
        stops = [(x, y + 25) for pair in zip(markers, boxes) for x, y in pair]
        road = [(-40, stops[0][1]), *stops, (PAGE[0] + 40, stops[-1][1])]
        look = " ".join(["country", land, *(f"{x}x{y}" for x, y in road)])
        lines.append(f'    "ancient_ep_map_{number}.png": {json.dumps([look, *PAGE])}')
    (CONFIG.parent / "images" / "expeditionMaps.json").write_text("{\n" + ",\n".join(lines) + "\n}\n", encoding="utf-8")


def goods():
    for band, counts in enumerate(CHEST_COUNTS, 1):
        chests = [(item, count, price * count, 2) for count in counts for item, price in CHEST_PRICES.items()]
        for item, num, price, group in chests + [(item, 1, price, 3) for item, price in SUPPLIES.items()]:
            yield {"item": item, "num": num, "price": price, "limit_num": 1, "section_id": band, "type": group}


def items():
    usable = {"pack": 1, "useable": True, "batch_use": True}
    for id, type, quality, sort, more in (("EPG", COIN, 3, 7002, {"pack": 2}), ("UWC", COIN, 3, 7003, {"pack": 2}),
                                          ("MRRB2", LUCKY_BOX, 2, 6002, usable), ("MRRB3", LUCKY_BOX, 3, 6003, usable)):
        yield id, {"id": id, "name": f"item_name_{id}", "describe": f"item_desc_{id}", "iconName": id, "type": type,
                   "quality": quality, "sort": sort, **more}


if __name__ == "__main__":
    write("expedition_general", GENERAL)
    write("themeactivity_expedition_formation", [row for row, _ in stages()])
    write("ancient_ep_pos", [{"stages": markers, "boxes": boxes} for markers, boxes in POINTS])
    write("expedition_store_item", list(goods()))
    write("expedition_store_section", [{"lord_lv_min": low, "lord_lv_max": high, "1": 0, "2": 4 if low == 1 else 6,
                                        "3": 6 if low == 1 else 4} for low, high in LEVEL_BANDS])
    write("expedition_capability_section", [{"capability_min": low, "capability_max": high} for low, high in POWER_BANDS])
    replace("item", dict(items()))
    write_maps()
    write_units()
