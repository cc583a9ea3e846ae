#!/usr/bin/env python3
"""Writes the tasks, offers and score boxes of a newcomer's two events of seven days, with the tasks' texts."""

from collections import Counter, namedtuple

import rows

DAY = 86400
WEAL, DISCOUNT, RUSH_BUY = 1, 49, 50

# A kind of task. `type` orders the rows of a page and begins their ids; 6 and 7 are the offers'. The local server
# must know `check` (localserver/task/SevenDays.cpp), and the route of `skip` must lead somewhere.
Kind = namedtuple("Kind", "type panel skip check text gift counts", defaults=[True])
LOGIN = Kind(1, WEAL, 1, 27, "Log in on this day", "SPD6", False)
RECHARGE = Kind(2, WEAL, 1, 34, "Buy {1} diamonds on this day", "SPD6")
LORD = Kind(3, WEAL, 18, 12, "Reach lord level {1}", "EXPH3")
CHAPTER = Kind(4, 2, 2, 35, "Clear chapter {1} of the campaign", "PW2", False)
BOSS = Kind(5, 11, 11, 30, "Fight your guild's boss", "RESG2")
WINS = Kind(8, 2, 22, 51, "Win {1} campaign battles", "PW2")
ELITE = Kind(9, 2, 23, 52, "Win {1} elite battles", "BS1")
RANK = Kind(10, 3, 3, 8, "Promote a hero to {1}", "EXPH3")
STARS = Kind(11, 7, 7, 10, "Raise a hero to {1} stars", "EXPH3")
SKILL = Kind(12, 8, 8, 20, "Raise a hero and his skills to level {1}", "MT2")
STRENGTH = Kind(13, 10, 10, 17, "Strengthen a piece of gear to +{1}", "FS1")
QUALITY = Kind(14, 17, 17, 18, "Own gear of quality {1}", "FS1")
CASTLE = Kind(15, 19, 19, 48, "Raise the castle to level {1}", "SPDB6")
HARVEST = Kind(16, 19, 19, 4, "Collect resources {1} times", "RESR2")
SOLDIERS = Kind(17, 19, 19, 6, "Train {1} soldiers", "SPDS6")
POWER = Kind(18, 20, 20, 49, "Reach a power of {1}", "EN2")
DRAWS = Kind(19, 6, 6, 28, "Draw {1} cards in the tavern", "EXPH3")
GIFT_COUNTS = {"MT2": 50, "FS1": 100, "BS1": 10}

# For each day: the points of its login, then (kind, condition, points).
TASKS = [
    (1, [(RECHARGE, 500, 1), (RECHARGE, 2000, 1), (RECHARGE, 4000, 1), (LORD, 15, 1), (CHAPTER, "BR1_4", 1),
         (CHAPTER, "BR3_4", 1), (BOSS, 1, 1)]),
    (3, [(LORD, 16, 6), (HARVEST, 10, 6), (SOLDIERS, 100, 6), (RANK, 2, 6)]),
    (3, [(WINS, 15, 6), (CHAPTER, "BR4_4", 6), (DRAWS, 5, 6), (DRAWS, 15, 6)]),
    (3, [(LORD, 18, 6), (CASTLE, 6, 6), (SOLDIERS, 300, 6), (STRENGTH, 5, 6)]),
    (3, [(WINS, 40, 6), (ELITE, 5, 6), (SKILL, 3, 6), (SKILL, 5, 6)]),
    (3, [(LORD, 20, 6), (CASTLE, 7, 6), (HARVEST, 40, 6), (STARS, 3, 6)]),
    (3, [(CHAPTER, "BR5_4", 6), (ELITE, 15, 6), (POWER, 16000, 6), (POWER, 20000, 6)]),
    (4, [(LORD, 20, 3), (BOSS, 1, 2), (CASTLE, 7, 3), (HARVEST, 2, 4)]),
    (2, [(WINS, 20, 2), (CHAPTER, "BR6_8", 3), (RANK, 3, 2), (RANK, 4, 2)]),
    (2, [(LORD, 22, 2), (CASTLE, 8, 3), (SOLDIERS, 300, 2), (QUALITY, 2, 2)]),
    (2, [(DRAWS, 10, 2), (DRAWS, 30, 3), (SKILL, 8, 2), (SKILL, 10, 2)]),
    (2, [(LORD, 24, 2), (WINS, 60, 2), (ELITE, 20, 3), (STRENGTH, 10, 2)]),
    (2, [(CASTLE, 9, 3), (HARVEST, 50, 2), (SOLDIERS, 800, 2), (STARS, 4, 2)]),
    (2, [(LORD, 26, 2), (CHAPTER, "BR7_8", 3), (POWER, 25000, 2), (POWER, 30000, 2)]),
]

# For each day its discounts, and last its rush buy: (item, count, price, former price, limit).
OFFERS = [
    [("EN3", 1, 980, 1400, 10), ("MT3", 10, 1000, 2000, 20), ("EQRB1", 100, 560, 800, 10), ("H1S", 50, 5000, 10000, 1)],
    [("SPD_M1", 2, 720, 1200, 10), ("VIPC2", 1, 400, 800, 5), ("SPDB8", 1, 570, 815, 3), ("SPD11", 1, 2750, 5500, 1)],
    [("SPD6", 3, 280, 480, 5), ("EXPH3", 10, 180, 300, 10), ("H2S", 30, 1500, 3000, 1)],
    [("FS1", 300, 300, 500, 10), ("RESW3", 2, 180, 300, 10), ("SPDB9", 2, 1000, 2000, 1)],
    [("EXPH3", 15, 315, 450, 10), ("BS1", 30, 120, 200, 10), ("H3S", 30, 1500, 3000, 1)],
    [("SPDR7", 2, 300, 500, 5), ("RESS3", 2, 180, 300, 10), ("SHIELD_2", 3, 750, 1500, 1)],
    [("PW2", 5, 250, 500, 10), ("RESG3", 2, 210, 300, 10), ("H5S", 50, 2500, 5000, 1)],
    [("EN3", 2, 300, 500, 10), ("SPD7", 1, 190, 380, 5), ("H6S", 50, 2500, 5000, 1)],
    [("EXPH4", 5, 360, 600, 10), ("MT3", 10, 1000, 2000, 10), ("SPD10", 2, 1900, 3800, 1)],
    [("FS1", 600, 550, 1000, 10), ("SPDB8", 1, 490, 815, 5), ("GEM_BOX2", 5, 1200, 2400, 1)],
    [("EXPH4", 10, 700, 1500, 10), ("VIPC2", 1, 400, 800, 5), ("H7S", 50, 2500, 5000, 1)],
    [("BS1", 60, 220, 400, 10), ("PW2", 5, 250, 500, 10), ("SIZE_M1", 3, 900, 1800, 1)],
    [("SPDS7", 2, 300, 500, 5), ("RESR4", 1, 240, 400, 10), ("H8S", 50, 2500, 5000, 1)],
    [("SPD8", 1, 490, 820, 5), ("RESG4", 1, 280, 400, 10), ("SPD11", 1, 2750, 5500, 1)],
]

BOX_REWARDS = [{"D": 100, "PW2": 4, "SPD6": 4}, {"D": 200, "EN2": 5, "SPD6": 6}, {"D": 300, "SHIELD_2": 1, "SPD6": 8},
               {"D": 400, "SIZE_M1": 1, "SPD6": 10}]
# For each event: the scores of its boxes, and its top score.
SCORES = [((20, 50, 80, 120), 170), ((10, 20, 40, 60), 82)]


def time_left(day):
    """From the start of the day until the tasks of its event end."""
    return (7 - (day - 1) % 7) * DAY


def reward_of(kind, condition, step):
    if kind is LOGIN:
        return {"D": 100, "SPD6": 2}
    diamonds = condition // 5 if kind is RECHARGE else 30 * step
    return {"D": diamonds, kind.gift: GIFT_COUNTS.get(kind.gift, 2) * step, "G": 2000 * step}


def tasks_of(day, login_points, others):
    steps, tasks = Counter(), {}
    for kind, condition, point in [(LOGIN, "login", login_points), *others]:
        steps[kind] += 1
        step = steps[kind]
        key = f"T{kind.type}_{step}"
        tasks[key] = {
            "id": key, "day": day, "task_type": kind.type, "task_idx": step, "panel_sort": kind.panel,
            "sort": kind.panel, "skip_sort": kind.skip, "task_ck_type": kind.check, "condition": condition,
            **({"progress_bar": True} if kind.counts else {}), "task_key": f"seven_task_{kind.type}", "point": point,
            "duration_time": DAY if kind in (LOGIN, RECHARGE) else time_left(day), "end_time": 9 * DAY,
            "reward": reward_of(kind, condition, step)}
    return tasks


def offers_of(day, goods):
    offers = {}
    for place, (item, count, price, former, limit) in enumerate(goods, 1):
        kind, index, panel = (7, 1, RUSH_BUY) if place == len(goods) else (6, place, DISCOUNT)
        key = f"T{kind}_{index}"
        offers[key] = {
            "id": key, "day": day, "task_type": kind, "task_idx": index, "panel_sort": panel, "sort": 100 + panel,
            "skip_sort": panel, "progress_bar": True, "duration_time": time_left(day), "cousume_diamond": price,
            "oringin_price": former, "limit": limit, "item": {item: count}}
    return offers


def main():
    tasks = [tasks_of(day, *plan) for day, plan in enumerate(TASKS, 1)]
    for event, (_, top) in enumerate(SCORES):
        assert sum(task["point"] for day in tasks[7 * event:7 * event + 7] for task in day.values()) == top
    assert all(len({task["panel_sort"] for task in day.values()}) <= 3 for day in tasks), "five pages fit"
    rows.write("payment_sevenday_task", tasks)
    rows.write("payment_sevenday_buy", [offers_of(day, goods) for day, goods in enumerate(OFFERS, 1)])
    rows.write("payment_sevenday_total", [
        [{"point": point, "reward": reward} for point, reward in zip(points, BOX_REWARDS)] + [{"point": top}]
        for points, top in SCORES])
    kinds = [LOGIN] + [kind for _, others in TASKS for kind, _, _ in others]
    rows.replace_texts("sevenDays", {f"seven_task_{kind.type}": kind.text for kind in kinds})


if __name__ == "__main__":
    main()
