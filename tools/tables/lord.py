#!/usr/bin/env python3
"""The lord's regular tables: experience, equipment, fashion, titles, and his rows of the item table."""

from itertools import accumulate

from rows import replace, write

ATTRIBUTES = ("t_attack", "t_def", "t_hp", "t_wisdom")


def attributes(values):
    return dict(zip(ATTRIBUTES, values))


# --- Experience


def write_levels(table, totals):
    write(table, {f"lordlv_{lv}": {"exp_need": need, "lords_lv": lv} for lv, need in enumerate(totals, 1)})


def experience():
    steps = [10 + 6 * (n - 1) for n in range(1, 15)] + [174, 171, 239]
    steps += [260 + 20 * (n - 18) for n in range(18, 58)] + [1200 + 200 * (n - 58) for n in range(58, 80)]
    totals = list(accumulate(steps, initial=0))
    totals += [105670, 111970, 119270, 128070, 138870, 152670, 170470, 193770, 224070, 262870]
    write_levels("lord_exp", totals)

    # The game reads neither of the other two curves. This one grows evenly between its known levels.
    known = [(16, 780), (30, 3053), (60, 23437), (90, 106276), (100, 193719), (120, 484361)]
    slower = totals[:15] + [780]
    for (low, start), (high, end) in zip(known, known[1:]):
        slower += [round(start * (end / start) ** (step / (high - low))) for step in range(1, high - low + 1)]
    write_levels("lord_exp01", slower)
    steps = [n + 4 for n in range(1, 22)] + [115 + 5 * (n - 22) for n in range(22, 100)]
    write_levels("lords_exp", accumulate(steps, initial=0))


# --- Equipment

QUALITIES = range(1, 7)
ADVANCE_GOLD = (15000, 180000, 900000, 2400000, 4800000)
ADVANCE_LORD_LV = (20, 40, 60, 80, 90)
# By position: the numbers of its three materials, and their counts from each quality.
ADVANCE_ITEMS = {
    1: ((3, 4, 8), [(4, 2, 2), (25, 12, 12), (200, 100, 100), (1900, 900, 900), (5300, 2500, 2500)]),
    2: ((1, 4, 7), [(2, 3, 3), (15, 18, 18), (120, 150, 150), (1200, 1400, 1400), (3200, 3800, 3800)]),
    3: ((1, 5, 9), [(2, 2, 4), (10, 12, 30), (80, 100, 240), (800, 900, 2300), (2100, 2500, 6400)]),
    4: ((10, 5, 8), [(2, 3, 3), (15, 18, 18), (120, 150, 150), (1200, 1400, 1400), (3200, 3800, 3800)]),
    5: ((12, 2, 7), [(2, 2, 2), (15, 10, 12), (120, 80, 100), (1200, 800, 900), (3200, 2100, 2500)]),
    6: ((11, 2, 6), [(2, 2, 4), (15, 15, 30), (120, 120, 240), (1200, 1200, 2300), (3200, 3200, 6400)]),
}
LIMITS = (5, 10, 20, 30, 40, 50)
WEAR_LORD_LV = (5, 10, 10, 60, 80, 90)
# By position: what a piece of quality 1 adds. Better pieces add a multiple of it.
PIECE_BONUS = {
    1: {"t_wisdom": 12},
    2: {"t_attack": 12, "t_wisdom": 4},
    3: {"t_attack": 8, "t_def": 4},
    4: {"t_def": 12, "t_hp": 20},
    5: {"t_hp": 30},
    6: {"t_wisdom": 8, "t_hp": 10},
}
MULTIPLES = (1, 2, 4, 7, 11, 16)
SPECIAL_ATTRIBUTES = {1: ("t_attack", "t_wisdom"), 2: ("t_def", "t_hp"), 3: ("t_hp", "t_wisdom")}
SPECIAL_LIMIT = 20

STONES = [15, 18, 21, 24, 27, 31, 35, 39, 43, 47, 53, 58, 64, 70, 78, 85]
GOLD = [100, 140, 190, 240, 300, 390, 490, 620, 780, 970, 1200, 1500, 1800, 2200, 2600, 3100]
SPECIAL_BM = [10, 15, 20, 25, 30, 35, 40, 46, 51, 56, 62, 68, 73]
SPECIAL_SP = [10, 15, 20, 25, 30, 35, 40, 45, 51, 56, 61, 66, 72]


def at_level(first, level, step, growth=0):
    """Past the first levels a cost rises by `step`, which itself rises by `growth`."""
    if level <= len(first):
        return first[level - 1]
    return first[-1] + sum(step + growth * more for more in range(level - len(first)))


def forge_cost(level):
    return {"consume_g": at_level(GOLD, level, 600, 100), "cool_time": level + 4, "time_limit": 1800}


def advance(quality, position):
    if quality == QUALITIES[-1]:
        return {}
    materials, counts = ADVANCE_ITEMS[position]
    return {
        "advance_eq_id": f"EQ{quality + 1}_{position}",
        "consume_g": ADVANCE_GOLD[quality - 1],
        "lord_lv": ADVANCE_LORD_LV[quality - 1],
        "need_item": {f"EQIT{number}": count for number, count in zip(materials, counts[quality - 1])},
    }


def ordinary_level(level):
    bonuses = {f"eq{position}": 10 * level for position in PIECE_BONUS}
    return {"FS1": at_level(STONES, level, 8, 1), **forge_cost(level), **bonuses}


def special_level(piece, level):
    materials = {f"BM{piece}": at_level(SPECIAL_BM, level, 6), f"SP{piece}": at_level(SPECIAL_SP, level, 6)}
    bonuses = {name: 5 * level for name in SPECIAL_ATTRIBUTES[piece]}
    return {**forge_cost(level), "need_item": materials, "add_attribute": bonuses}


def equipment():
    write("lord_eq_advance", {f"EQ{q}_{p}": advance(q, p) for q in QUALITIES for p in PIECE_BONUS})
    write("lord_eq_intensify", [ordinary_level(level) for level in range(1, LIMITS[-1] + 1)])
    levels = range(1, SPECIAL_LIMIT + 1)
    write("lord_eq_intensify_special", {f"EQ7_{n}": [special_level(n, lv) for lv in levels] for n in SPECIAL_ATTRIBUTES})


# --- Items


def item(id, type, quality, sort, stages=(), pack=1, **more):
    names = {"id": id, "name": f"item_name_{id}", "describe": f"item_desc_{id}", "iconName": id}
    place = {"type": type, "quality": quality, "sort": sort, "pack": pack}
    return id, {**names, **place, "get_way": list(stages), **more}


def piece(quality, position):
    effect = {"need_lordlv": WEAR_LORD_LV[quality - 1], "intensify_limit": LIMITS[quality - 1], "site": position}
    if quality < QUALITIES[-1]:
        effect["advance_eq_id"] = f"EQ{quality + 1}_{position}"
    effect |= {name: value * MULTIPLES[quality - 1] for name, value in PIECE_BONUS[position].items()}
    sort = 50000 + 100 * (7 - quality) + position  # lists begin with the best
    return item(f"EQ{quality}_{position}", 5, quality, sort, pack=2, useable=True, effect=effect)


def special_piece(number):
    effect = {"need_lordlv": 10, "intensify_limit": SPECIAL_LIMIT, "site": 7}
    effect |= {name: 50 for name in SPECIAL_ATTRIBUTES[number]}
    return item(f"EQ7_{number}", 5, 6, 50000 + number, pack=2, useable=True, effect=effect)


def items():
    pieces = [piece(quality, position) for quality in QUALITIES for position in PIECE_BONUS]
    pieces += [special_piece(number) for number in SPECIAL_ATTRIBUTES]
    materials = [item("FS1", 36, 2, 3601, ("BR1_2",), pack=2, resolve={"DSC": 1}), item("FS2", 42, 3, 4201, ("BR1_3",), pack=2, useable=True)]
    materials += [item(f"EQIT{n}", 37, 2, 3700 + n, ("BR1_4",), pack=2, resolve={"DSC": 2})
                  for n in range(1, 13)]
    materials += [item(f"{kind}{n}", 38, 4, sort + n, ("BRE1_1",), pack=2)
                  for kind, sort in (("BM", 3800), ("SP", 3810)) for n in (1, 2, 3)]
    materials += [item("DSC", 70, 3, 7001, pack=2)]
    replace("item", dict(pieces + materials))

    usable = {"useable": True, "quick_buy": True}
    scrolls = [
        item(f"EXPL{n}", 163, n, 16300 + n, **usable, batch_use=True, effect={"Lord_exp": exp})
        for n, exp in enumerate((20, 100, 500, 2500), 1)
    ]
    cards = [item("CN1", 201, 3, 20101, **usable), item("CN2", 202, 3, 20201, **usable)]
    prison = [item("POISON", 103, 4, 10301, pack=5), item("REBIRTH", 104, 5, 10401, pack=5)]
    prison += [item("FLASH_KILL", 105, 4, 10501, pack=5)]
    replace("item", dict(scrolls + cards + prison))


# --- Fashion

RACES = (1, 2, 3)
SITES = {0: 8, 1: 7, 2: 9}  # by part: clothes, weapon, wings
# By model: its suit, the attributes of its clothes, and their price in "FS4".
MODELS = {
    2: (1, (0, 60, 0, 80), 700),
    3: (2, (0, 0, 40, 130), 850),
    4: (3, (0, 0, 60, 160), 1100),
    5: (4, (0, 100, 0, 120), 1100),
    7: (5, (0, 0, 80, 160), 1200),
    8: (6, (0, 0, 90, 160), 1000),
    10: (8, (100, 180, 0, 0), 1100),
    11: (7, (120, 160, 0, 0), 1100),
}
RUSSIAN_MODELS = {12: (9, (160, 0, 140, 0), 1200)}
WINDOWS = {8: ("2016-12-22", "2017-01-05"), 11: ("2017-02-14", "2017-02-19")}
EARLIER_WINDOWS = {8: ("2016-12-21", "2017-01-04"), 11: ("2017-02-13", "2017-02-18")}
SUITS = [
    (70, 0, 50, 0),
    (0, 60, 0, 80),
    (40, 80, 80, 0),
    (80, 60, 0, 80),
    (80, 0, 100, 80),
    (0, 80, 80, 60),
    (80, 80, 0, 80),
    (120, 80, 60, 0),
    (40, 100, 0, 140),
]
PART_EFFECTS = {0: "def_p", 1: "atk_p", 2: "hp"}
DIAMOND_PRICES = (100, 150, 200, 250, 300, 400, 400, 500)  # of one piece, by suit


def fashion_pieces(models, windows):
    pieces = {}
    for race in RACES:
        for part, site in SITES.items():
            for model in models:
                row = {"buy": int(model != 1), "lord_id": race, "model_id": model, "part": part, "site": site}
                if model != 1:
                    suit, (attack, defence, hp, wisdom), price = (MODELS | RUSSIAN_MODELS)[model]
                    # A weapon and wings give as much as their suit's clothes, in other attributes.
                    values = [(attack, defence, hp, wisdom), (wisdom, attack, defence, hp), (defence, hp, wisdom, attack)]
                    row |= {"price": 0, "suit_id": suit, "intensify_limit": 10, "need_item": {"FS4": price}}
                    row |= attributes(values[part])
                if model in windows:
                    row |= {name: f"{day} 00:00:00" for name, day in zip(("start_time", "end_time"), windows[model])}
                pieces[1000 * race + 100 * part + model] = row
    return pieces


def fashion_suit(number, is_on=True, is_limited=False):
    flags = {"if_mb_on": is_on, "whether_limit": is_limited or number in (6, 7)}
    return {"name": f"suit_name_{number}", **{name: True for name in flags if flags[name]}, **attributes(SUITS[number - 1])}


def figure_animations(models):
    """Each piece begins with a gesture; the first race's weapons have a second one before the body."""
    names = {}
    for race in RACES:
        for part in SITES:
            for model in models:
                piece = 1000 * race + 100 * part + model
                names |= {f"lord_activity_{piece}": {"num": 8}, f"lord_fashion_{piece}": {"num": 8}}
                if race == 1 and part == 1:
                    names[f"lord_activity_up_{piece}"] = {"num": 8}
    return names


def fashion():
    pieces = fashion_pieces([1, *MODELS], WINDOWS)
    replace("animation", {"FashionStreng": {"num": 12}, **figure_animations([1, *MODELS, *RUSSIAN_MODELS])})
    write("lord_fashion", pieces)
    write("lord_fashion_QQ", fashion_pieces((8, 10, 11), EARLIER_WINDOWS | {10: ("2017-03-31", "2017-04-30")}))
    write("lord_fashion_RU", fashion_pieces((8, 11, 12), EARLIER_WINDOWS | {12: ("2017-07-07", "2017-08-06")}))
    write("lord_fashion_suit", [fashion_suit(number) for number in range(1, 9)])
    write("lord_fashion_suit_QQ", {8: fashion_suit(8, is_limited=True)})
    write("lord_fashion_suit_RU", {number: fashion_suit(number, is_on=False) for number in range(5, 10)})

    def in_wardrobe(row):
        if "suit_id" not in row:
            return {"site": row["site"], "price": 0}
        return {"suit_id": row["suit_id"], "site": row["site"], "price": DIAMOND_PRICES[row["suit_id"] - 1]}

    write("brannock_fashion_FB", {id: in_wardrobe(row) for id, row in pieces.items()})
    effects = {
        f"{part}{model:02}": [{"target_f": 1, "effect": {effect: (suit + 1) / 200}}]
        for part, effect in PART_EFFECTS.items()
        for model, (suit, _, _) in MODELS.items()
    }
    write("brannock_fashion_effect_FB", effects)

    def suit_effect(number):
        attack, defence, hp, _ = SUITS[number - 1]
        shares = {name: value / 2000 or "" for name, value in (("atk_p", attack), ("def_p", defence), ("hp", hp))}
        return {"name": f"suit_name_{number}", "target_f": 9, "effect": shares}

    write("brannock_fashion_suit_effect_FB", [suit_effect(number) for number in range(1, 9)])


# --- Titles

# By title: its achievement and the level of it.
ACHIEVED = {
    1: (1, 2), 5: (1, 4), 10: (5, 3), 15: (5, 5), 20: (10, 3), 25: (10, 5), 30: (15, 3), 35: (15, 5), 40: (20, 5),
    45: (25, 5), 55: (35, 5), 60: (40, 5), 75: (45, 5), 80: (50, 5), 85: (90, 5), 90: (55, 5), 95: (60, 5),
    100: (70, 5), 105: (80, 5), 110: (105, 5), 115: (95, 5),
}
HELD = {120: {"arena_rank": 3}, 125: {"arena_rank": 2}, 130: {"arena_rank": 1}, 135: {"union_ce": 1}}


def titles():
    rows = {}
    for sort, number in enumerate([*ACHIEVED, *HELD], 1):
        if number in ACHIEVED:
            achievement, level = ACHIEVED[number]
            row = {"kind": 3 if achievement == 1 else 1, "type": 1, "params": {f"ACH{achievement}": level}}
        else:
            row = {"kind": 3 if "arena_rank" in HELD[number] else 2, "type": 2, "time": 86400, "params": HELD[number]}
        rows[f"TT{number}"] = {"icon": f"TT{number}", "show": 1, "sort": sort, **row}
    write("lord_title", rows)


if __name__ == "__main__":
    experience()
    equipment()
    items()
    fashion()
    titles()
