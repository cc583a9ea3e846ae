#!/usr/bin/env python3
"""Writes the technologies of the institute: brannock_technology.json, f_technology.json and their texts."""

from rows import replace_texts, write, write_deep

LEVELS = 5
# By level: times the first one's resources, gold and seconds, and how much higher the institute must be. The last levels are
# for the second month, and the end of the tree needs the highest institute. Buildings take no gold, so research takes most.
COSTS, GOLD_COSTS, TIMES, INSTITUTES = (1, 2, 20, 150, 800), (1, 2, 20, 2000, 12000), (1, 2, 20, 300, 2000), (0, 1, 2, 12, 25)

# What a buff is called in an effect text, and the share that the first level of a technology adds to it.
EFFECTS = {
    "10_spd_train": ("Soldiers train {}% faster.", 0.01),
    "10_spd_build": ("Buildings rise {}% faster.", 0.01),
    "10_spd_technology": ("Research goes {}% faster.", 0.02),
    "10_spd_trap": ("Traps are made {}% faster.", 0.01),
    "20_p_speed": ("Production rises by {}%.", 0.01),
    "20_h_limit": ("Storage grows by {}%.", 0.02),
    "1_atk_p": ("Attack rises by {}%.", 0.01),
    "1_def_p": ("Defence rises by {}%.", 0.01),
    "1_hp": ("Health rises by {}%.", 0.01),
    "10_spd_march": ("Armies go {}% faster, except to monsters.", 0.01),
    "2_atk_p": ("The attack of archers rises by {}%.", 0.01),
    "2_def_p": ("The defence of archers rises by {}%.", 0.01),
    "2_hp": ("The health of archers rises by {}%.", 0.01),
    "3_atk_p": ("The attack of cavalry rises by {}%.", 0.01),
    "4_atk_p": ("The attack of mages rises by {}%.", 0.01),
    "9_atk_p": ("The army's attack rises by {}%.", 0.01),
    "9_def_p": ("The army's defence rises by {}%.", 0.01),
    "9_hp": ("The army's health rises by {}%.", 0.01),
}

# By the prefix of their ids: the branch's type, its resources, and of each technology its name, column, row,
# buff and prerequisites.
BRANCHES = {
    "TCM": (1, "WS", (
        ("Drill", 2, 1, "10_spd_train", {}),
        ("Keen blades", 1, 2, "1_atk_p", {"TCM1": 1}),
        ("Longbows", 3, 2, "2_atk_p", {"TCM1": 3}),
        ("Shield wall", 2, 3, "1_def_p", {"TCM2": 1, "TCM3": 1}),
        ("War horses", 4, 3, "3_atk_p", {"TCM3": 2}),
        ("Battle magic", 3, 4, "4_atk_p", {"TCM4": 1, "TCM5": 1}),
        ("Field kitchens", 3, 5, "1_hp", {"TCM6": 1, "TCE2": 2}))),
    "TCE": (2, "RW", (
        ("Masonry", 2, 1, "10_spd_build", {}),
        ("Better ploughs", 1, 2, "20_p_speed", {"TCE1": 1}),
        ("Scriptorium", 3, 2, "10_spd_technology", {"TCE1": 2}),
        ("Dry cellars", 2, 3, "20_h_limit", {"TCE2": 1, "TCE3": 1}),
        ("Treadwheel cranes", 4, 3, "10_spd_build", {"TCE3": 2}),
        ("Deeper mines", 3, 4, "20_p_speed", {"TCE4": 1, "TCE5": 1}),
        ("University", 3, 5, "10_spd_technology", {"TCE6": 2}))),
    "TCD": (3, "WS", (
        ("Trap making", 2, 1, "10_spd_trap", {}),
        ("Battlements", 1, 2, "2_def_p", {"TCD1": 1}),
        ("Night watch", 3, 2, "9_def_p", {"TCD1": 2}),
        ("Arrow slits", 1, 3, "2_hp", {"TCD2": 2}),
        ("Militia", 3, 3, "10_spd_train", {"TCD3": 1, "TCM1": 3}),
        ("Siege workshop", 2, 4, "10_spd_trap", {"TCD4": 1, "TCD5": 1}),
        ("Last stand", 2, 5, "9_hp", {"TCD6": 2}))),
    "TCH": (4, "RI", (
        ("Tracks and signs", 2, 1, "10_spd_march", {}),
        ("Boar spears", 1, 2, "9_atk_p", {"TCH1": 1}),
        ("Hide armour", 3, 2, "9_def_p", {"TCH1": 1}),
        ("Herb lore", 2, 3, "9_hp", {"TCH2": 1, "TCH3": 1}),
        ("Hounds", 1, 4, "10_spd_march", {"TCH4": 1}),
        ("Poisoned arrows", 3, 4, "2_atk_p", {"TCH4": 2}),
        ("Dragon lore", 2, 5, "9_atk_p", {"TCH5": 1, "TCH6": 1}))),
}
FIRST_SECONDS = (60, 75, 90, 105, 120)  # by the row of the tree

# The older table. Name, page, place, kind of effect, institute level of the first level, prerequisites.
OLDER = {
    "TC1": ("Wood production", 1, (1, 2), 1, 1, {}),
    "TC4": ("Stone production", 1, (3, 3), 1, 3, {"TC1": 1}),
    "TC3": ("Infantry attack", 2, (1, 2), 3, 1, {}),
    "TC6": ("Marine attack", 2, (3, 1), 3, 2, {"TC3": 2}),
    "TC9": ("Archer attack", 2, (3, 3), 3, 16, {"TC3": 5}),
    "TC2": ("Wood storage", 3, (1, 2), 2, 2, {}),
    "TC5": ("Stone storage", 3, (3, 2), 2, 4, {"TC2": 1, "TC4": 1}),
}
# Seconds, iron and stone of each level.
OLDER_COSTS = ((300, 300, 300), (600, 500, 500), (1210, 900, 900), (2410, 1300, 1400), (3630, 1800, 1900),
               (3670, 3200, 3000), (3770, 4900, 4600), (3950, 7700, 7100), (4270, 12400, 11300))

texts = {}


def levels_of(id, type, resources, technology):
    name, x, y, buff, need_tech = technology
    sentence, step = EFFECTS[buff]
    texts[f"technology_name_{id}"] = name
    start = {"x": x, "y": y, "type": type, "name_key": f"technology_name_{id}", "mb_pic_key": id, "pic_key": id,
             "need_tech": need_tech, "up_need_buildlv": y}
    levels, total = {0: start}, 0
    for lv in range(1, LEVELS + 1):
        total += step * lv
        texts[f"technology_tips_{id}_{lv}"] = sentence.format(round(total * 100))
        need_res = {code: amount * y * COSTS[lv - 1] for code, amount in zip(resources, (200, 150))}
        need_res["G"] = 50 * y * GOLD_COSTS[lv - 1]
        levels[lv] = start | {"up_need_buildlv": y + INSTITUTES[lv - 1], "effect_key": f"technology_tips_{id}_{lv}",
                              "need_res": need_res, "need_time": FIRST_SECONDS[y - 1] * TIMES[lv - 1],
                              "buff_effect": {buff: round(step * lv, 2)}}
    return levels


def write_technologies():
    branches, rows = {}, {}
    for prefix, (type, resources, technologies) in BRANCHES.items():
        branches[prefix] = {"type": type, "array": {}}
        for number, technology in enumerate(technologies, 1):
            id = f"{prefix}{number}"
            rows[id] = levels_of(id, type, resources, technology)
            branches[prefix]["array"][id] = {"pos": {axis: rows[id][0][axis] for axis in "xy"}}
    ranges = {id: {"maxLv": LEVELS} for id in rows}
    write_deep("brannock_technology", {"allType": (branches, 1), "sourceData": (rows, 2), "lvRange": (ranges, 1)})


def older_rows():
    for id, (name, page, (x, y), kind, institute, need_tech) in OLDER.items():
        texts[f"Research_name_{id}"] = texts[f"technology_name_{id}"] = name
        for lv, (seconds, iron, stone) in enumerate(OLDER_COSTS, 1):
            row = {"id": id, "lv": lv, "icon": id, "open": True, "page": page, "pos": {"x": x, "y": y},
                   "effect": {"rate": lv / 100, "type": [kind]}, "up_need_buildlv": institute + lv - 1,
                   "need_time": seconds, "need_res": {"I": iron, "S": stone}}
            yield f"{id}_{lv}", row | ({"need_tech": need_tech} if need_tech else {})


if __name__ == "__main__":
    write_technologies()
    write("f_technology", dict(older_rows()))
    replace_texts("research", texts)
