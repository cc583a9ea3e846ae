"""Writes the config tables under assets/config/, one row a line."""

import json
import re
from functools import cache
from pathlib import Path

CONFIG = Path(__file__).resolve().parents[2] / "assets" / "config"


def write(table, rows):
    """The whole table. A list gets the keys 1, 2, 3 …"""
    if isinstance(rows, list):
        rows = {number: row for number, row in enumerate(rows, 1)}
    lines = [f"{json.dumps(str(key))}: {json.dumps(row, ensure_ascii=False)}" for key, row in rows.items()]
    (CONFIG / f"{table}.json").write_text("{\n" + ",\n".join(lines) + "\n}\n", encoding="utf-8")


def write_deep(table, sections):
    """A table of sections, each with the depth down to which every entry has a line of its own."""
    def lines(value, depth, indent):
        if depth == 0:
            return json.dumps(value)
        entries = [f'{indent}  "{key}": {lines(entry, depth - 1, indent + "  ")}' for key, entry in value.items()]
        return "{\n" + ",\n".join(entries) + f"\n{indent}}}"

    text = ",\n".join(f'  "{name}": {lines(section, depth, "  ")}' for name, (section, depth) in sections.items())
    (CONFIG / f"{table}.json").write_text("{\n" + text + "\n}\n", encoding="utf-8")


# What each way of the game gives, by its number in `get_way`: tables, or a page of one.
WAYS = {
    22: ["hero_store_item"],
    14: ["f_stonestore_item"],
    20: ["daily_store_item"],
    23: ["arena_store/1"],
    24: ["f_store_item"],
    27: ["union_store"],
    29: ["arena_store/2"],
    30: ["cross_arena_store"],
    101: ["arena_ranking_reward", "cross_arena_ranking_reward"],
    102: ["diamond_store_FB"],
    2: [f"f_lottery_list/{pool}" for pool in range(1, 5)],  # the tavern's
    3: ["payment_login", "payment_login_novice", "d_reward_online", "d_reward_conditions"],
    4: ["dungeon_reward", "dungeon_reward_target", "themeactivity_expedition_formation", "worldboss_reward"],
    11: ["task_main", "task_branch", "task_daily", "task_daily_reward", "payment_sevenday_task", "payment_sevenday_total"],
    21: ["payment"],
    115: ["payment_mb"],
}
PASSING = ("flash", "random", "ship")  # types of packages that the shop of 115 never shows
PURCHASE, PRICES = 7, "item_sell"
CAMPAIGNS = {"E": 9, "H": 8}  # by the letter of their stages; the others belong to the first
# What the city and the month card bring, and gems, which have a shop of their own.
OTHER_WAYS = re.compile("[DGWSIR]|[FMI]C|GH|GEM.*")


def goods_in(data):
    """The codes that a table of goods or rewards names."""
    if isinstance(data, dict):
        if data.get("type") in PASSING:
            return set()
        if isinstance(good := data.get("item", data.get("item_id")), str):
            return {good}
        return set(data).union(*map(goods_in, data.values()))
    return set().union(*map(goods_in, data)) if isinstance(data, list) else set()


@cache
def goods_of(way):
    tables = [name.partition("/") for name in WAYS[way]]
    return set().union(*(goods_in(read(table)[page] if page else read(table)) for table, _, page in tables))


def with_ways(items):
    """Rows of item.json, whichever script writes them: beside its stages, each names the ways that give it."""
    items = json.loads(json.dumps(items))
    for id, row in items.items():
        if OTHER_WAYS.fullmatch(id):
            continue
        stages = [way for way in row.get("get_way", ()) if isinstance(way, str)]
        campaigns = sorted({CAMPAIGNS.get(stage[2], 1) for stage in stages})
        ways = [way for way in WAYS if id in goods_of(way)]
        purchase = [PURCHASE] if read_once(PRICES).get(id, {}).get("D_purchase") else []
        row["get_way"] = purchase + stages + [way for way in campaigns if way == CAMPAIGNS["H"]] + ways
        row["get_way_tips"] = campaigns + ways
    return items


def replace(table, rows):
    """Some rows of a table that several features share. They stand together where the first of them stood."""
    if table == "item":
        rows = with_ways(rows)
    present = list(json.loads((CONFIG / f"{table}.json").read_text(encoding="utf-8")).items())
    place = next((i for i, (key, _) in enumerate(present) if key in rows), len(present))
    after = [(key, row) for key, row in present[place:] if key not in rows]
    write(table, dict(present[:place] + list(rows.items()) + after))


def replace_texts(feature, texts):
    """Some English texts of a feature."""
    file = CONFIG.parent / "lang" / "en" / f"{feature}.json"
    merged = {**json.loads(file.read_text(encoding="utf-8")), **texts}
    file.write_text(json.dumps(merged, ensure_ascii=False, indent=0, sort_keys=True) + "\n", encoding="utf-8")


@cache
def read_once(table):
    return read(table)


def read(table):
    return json.loads((CONFIG / f"{table}.json").read_text(encoding="utf-8"))


def write_packed(table, rows, nested=()):
    """A table that is stored by columns, one a line. Each field of the `nested` records gets a column of its own."""
    rows = dict(sorted(rows.items()))
    columns = {"__data_keys": {key: number for number, key in enumerate(rows, 1)}}
    for place, row in enumerate(rows.values()):
        for field, value in row.items():
            cells = {f"{field}|{name}": part for name, part in value.items()} if field in nested else {field: value}
            for name, cell in cells.items():
                columns.setdefault(name, [None] * len(rows))[place] = cell
    write(table, columns)
