#!/usr/bin/env python3
"""Writes the regular families of item.json (speed-ups, packs, action points) with their prices and texts."""

import math
import re

from rows import replace, replace_texts

MINUTE, HOUR, DAY = 60, 3600, 86400
UNITS = ((DAY, "day"), (HOUR, "hour"), (MINUTE, "minute"))
TIMES = [n * MINUTE for n in (1, 5, 10, 15, 30)] + [n * HOUR for n in (1, 3, 8, 15)] + [n * DAY for n in (1, 3, 7, 30)]
TIME_QUALITIES = (1, 2, 2, 2, 2, 3, 3, 3, 4, 4, 5, 5, 6)
HOUR_PRICE = 160
LONG_PRICES = (380, 820, 1250, 1900, 5500, 12500, 50000)

# Id, type, what it is called, what it shortens. Lists show them in this order, before the general ones.
JOBS = (
    ("SPDB", 15, "Hammer", "a construction"),
    ("SPDS", 13, "Whistle", "a training"),
    ("SPDR", 14, "Candle", "a research"),
    ("SPDT", 148, "Salve", "a cure"),
)
WALL_JOBS = (
    ("SPDW", 150, "Trowel", "the recovery of the wall"),
    ("SPDP", 151, "Snare", "the building of traps"),
)

# Code, type, what the smallest pack is called, what it holds.
RESOURCES = (
    ("R", 26, "Basket of Food", "food"),
    ("W", 23, "Stack of Wood", "wood"),
    ("S", 24, "Cart of Stone", "stone"),
    ("I", 25, "Crate of Iron", "iron"),
    ("G", 22, "Purse of Gold", "gold"),
)
AMOUNTS = (1000, 50_000, 150_000, 500_000, 1_500_000, 5_000_000, 15_000_000)
GOLD_AMOUNTS = (1000, 17_000, 50_000, 170_000, 500_000, 1_700_000, 5_000_000)
PACK_QUALITIES = (2, 2, 3, 3, 4, 4, 5)
PACK_PRICES = (200, 500, 1500, 4150, 12500, 35000)

ENERGY = ((10, 300), (20, 600), (50, 1400), (100, 2500), (200, 4500), (500, 9500))

USED_IN_BAG = {"useable": True, "quick_buy": True, "batch_use": True}

prices, texts = {}, {}


def item(id, type, quality, sort, pack, name, description, price=None, **more):
    if price:
        prices[id] = {"D_buy_num": 1, "D_num_limit": 500, "D_purchase": price}
    texts.update({f"item_name_{id}": name, f"item_desc_{id}": description})
    names = {"id": id, "name": f"item_name_{id}", "describe": f"item_desc_{id}", "iconName": id}
    return id, {**names, "type": type, "quality": quality, "sort": sort, "pack": pack, **more}


def in_words(seconds):
    unit, word = next((unit, word) for unit, word in UNITS if seconds % unit == 0)
    count = seconds // unit
    return f"{count} {word}{'s' if count > 1 else ''}"


def speed_up(id, type, sort, step, name, work, price=None):
    time = in_words(TIMES[step])
    return item(id, type, TIME_QUALITIES[step], sort, 4,
                f"{name} ({re.sub('minutes?', 'min', time)})", f"Shortens {work} by {time}.", price,
                effect={"time": TIMES[step]})


def speed_ups():
    time_prices = [math.ceil(HOUR_PRICE * time / HOUR) for time in TIMES if time <= HOUR] + list(LONG_PRICES)
    for place, (id, type, name, work) in enumerate(JOBS):
        for step in range(9):
            yield speed_up(f"{id}{step + 1}", type, 1501 + 10 * place + step, step, name, work)
    for place, (id, type, name, work) in enumerate(WALL_JOBS):
        yield speed_up(f"{id}1", type, 1551 + place, 1, name, work, time_prices[1])
    for step, price in enumerate(time_prices):
        yield speed_up(f"SPD{step + 1}", 16, 1601 + step, step, "Hourglass", "any work", price)


def packs():
    for code, type, name, goods in RESOURCES:
        amounts = GOLD_AMOUNTS if code == "G" else AMOUNTS
        pack_prices = (math.ceil(PACK_PRICES[0] * amounts[0] / amounts[1]), *PACK_PRICES)
        for step, (amount, quality, price) in enumerate(zip(amounts, PACK_QUALITIES, pack_prices), 1):
            yield item(f"RES{code}{step}", type, quality, type * 100 + step, 1, name if step == 1 else f"{amount:,} {goods.title()}",
                       f"Holds {amount:,} {goods}.", price, **USED_IN_BAG,
                       effect={code: amount})


def energy():
    for step, (points, price) in enumerate(ENERGY, 1):
        yield item(f"EN{step}", 134, min(step + 1, 6), 13400 + step, 1, f"Herbal Tea ({points})",
                   f"Restores {points} action points.", price, **USED_IN_BAG, effect={"energy": points})


if __name__ == "__main__":
    for family in (speed_ups, packs, energy):
        replace("item", dict(family()))
    replace("item_sell", prices)
    replace_texts("items", texts)
