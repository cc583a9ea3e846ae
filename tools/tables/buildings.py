#!/usr/bin/env python3
"""Continues the buildings that grow with the castle up to level 30, from their last two levels made by hand."""

from rows import read, replace, replace_texts

TOP = 30
CASTLE, WALL, WAREHOUSE, ALTAR = "B1", "B2", "B20", "B16"
# The last level made by hand.
BY_HAND = {CASTLE: 8, WALL: 6, "B3": 6, "B4": 5, "B5": 5, "B6": 6, "B7": 7, "B8": 7, "B9": 7, "B10": 7, "B11": 6,
           "B16": 5, "B17": 5, "B18": 5, "B19": 5, WAREHOUSE: 6}
# A castle costs less than its warehouse holds, which is three levels behind. The others take what the city makes in two
# months: `bench/run months` shows it.
CASTLE_GROWTH, TIME_GROWTH = 1.24, 1.2
COST_GROWTH = {"R": 1.294, "W": 1.285, "S": 1.283, "I": 1.292}
TASK_GOODS = {"W": 1000, "S": 500}  # the daily tasks bring these besides: each level takes so much more of them
LORD_LEVELS = 2  # for each level of the castle; 1 for the other buildings
LAST_EXECUTION = 10  # the last level of the altar whose buffs are made by hand
QUARRY, QUARRY_SECONDS = "B4", 7200  # it holds what it makes in that time, as a farm does
NEWS = {9: "More buildings of the same kind, such as farms", 10: "Two new building sites, and room for more fields",
        12: "Two new building sites", 16: "More buildings of the same kind, such as farms", 20: "Ten new building sites"}


def onward(before, last, steps):
    """The same step again and again. What is no number stays."""
    if isinstance(last, dict):
        return {key: onward(before.get(key, value), value, steps) for key, value in last.items()}
    if isinstance(last, (int, float)) and not isinstance(last, bool):
        return round(last + (last - before) * steps, 1) if isinstance(last, float) else last + (last - before) * steps
    return last


def heroes_at(lv):
    """In one march, and on the wall."""
    return 5 if lv >= 20 else 4 if lv >= 12 else 3


def row_at(id, lv, rows):
    first = BY_HAND[id]
    before, last = rows[f"{id}_{first - 1}"], rows[f"{id}_{first}"]
    row = {key: value for key, value in last.items() if key != "extra_effect"}
    steps = lv - first
    for key in ("strength", "power_num", "effect", "effect_show"):
        if key in row:
            row[key] = onward(before[key], last[key], steps)
    row["lv"] = lv
    row["lord_lv"] = last["lord_lv"] + steps * (LORD_LEVELS if id == CASTLE else 1)
    row["need_time"] = round(last["need_time"] * TIME_GROWTH**steps)
    growths = dict.fromkeys(COST_GROWTH, CASTLE_GROWTH) if id == CASTLE else COST_GROWTH
    row["need_res"] = {code: int(round(count * growths[code]**steps + TASK_GOODS.get(code, 0) * steps, -1))
                       for code, count in last["need_res"].items()}
    row["need_build"] = {WALL: lv - 2, WAREHOUSE: lv - 3} if id == CASTLE else {CASTLE: lv}
    if id == CASTLE:
        limits = {"array_limit": 2 + (lv >= 10) + (lv >= 16) + (lv >= 24), "hero_limit": heroes_at(lv)}
        row["effect"].update(limits, unlock_build=[])
        row["effect_show"].update(limits)
        if lv in NEWS:
            row["extra_effect"] = f"unlock_build_key{lv}"
    if id == WALL:
        row["effect"]["def_hero"] = row["effect_show"]["def_hero"] = heroes_at(lv) if lv >= 8 else 2
    return row


def with_lord_of_castle(row, made):
    """Who has the castle that allows a building has the lord for it too, at every level."""
    castle = row.get("need_build", {}).get(CASTLE)
    return {**row, "lord_lv": min(row["lord_lv"], made[f"{CASTLE}_{castle}"]["lord_lv"])} if castle else row


def execution_buffs(lv, last):
    """The army gains a hundredth each third level, its marches one at each level."""
    steps = lv - LAST_EXECUTION
    gains = {"spd_march": steps, "atk_a": steps // 3, "def_a": steps // 3, "hp": steps // 3}
    return [{**buff, "effect": {name: round(share + gains[name] / 100, 2) for name, share in buff["effect"].items()}}
            for buff in last]


def shown_execution(buffs):
    """In per cent."""
    gains = {"altar_army": "atk_a", "altar_marches": "spd_march"}
    return {key: round(100 * max(buff["effect"].get(name, 0) for buff in buffs)) for key, name in gains.items()}


def with_room(row):
    room = round(row["effect"]["p_speed"] * QUARRY_SECONDS)
    return row | {field: row[field] | {"h_limit": room} for field in ("effect", "effect_show")}


def main():
    rows = {key: with_room(row) if row["build_id"] == QUARRY else row for key, row in read("building").items()}
    by_hand = {key: row for key, row in rows.items() if row["lv"] <= BY_HAND.get(row["build_id"], TOP)}
    made = {}
    for key, row in by_hand.items():
        made[key] = row
        if row["lv"] == BY_HAND.get(row["build_id"]):
            made.update({f"{row['build_id']}_{lv}": row_at(row["build_id"], lv, rows)
                         for lv in range(row["lv"] + 1, TOP + 1)})
    by_hand = read("building_buff")[ALTAR]
    buffs = {lv: by_hand[str(lv)] if lv <= LAST_EXECUTION else execution_buffs(lv, by_hand[str(LAST_EXECUTION)])
             for lv in range(1, TOP + 1)}
    for lv in buffs:
        made[f"{ALTAR}_{lv}"]["effect_show"] = shown_execution(buffs[lv])
    replace("building", {key: with_lord_of_castle(row, made) for key, row in made.items()})
    replace("building_buff", {ALTAR: buffs})
    replace_texts("city", {f"unlock_build_key{lv}": text for lv, text in NEWS.items()})


if __name__ == "__main__":
    main()
