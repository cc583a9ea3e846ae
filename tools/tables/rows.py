"""Writes the config tables under assets/config/, one row a line."""

import json
from pathlib import Path

CONFIG = Path(__file__).resolve().parents[2] / "assets" / "config"


def write(table, rows):
    """The whole table. A list gets the keys 1, 2, 3 …"""
    if isinstance(rows, list):
        rows = {number: row for number, row in enumerate(rows, 1)}
    lines = [f"{json.dumps(str(key))}: {json.dumps(row, ensure_ascii=False)}" for key, row in rows.items()]
    (CONFIG / f"{table}.json").write_text("{\n" + ",\n".join(lines) + "\n}\n", encoding="utf-8")


# By table and page, the source that the goods of the arenas' shops name. Scrolls are won by ranks.
ARENA_SHOPS = (("arena_store", "1", 23), ("arena_store", "2", 29), ("cross_arena_store", "1", 30))
ARENA_REWARDS = {"CALL_REEL1": 101}


def with_arena_sources(items):
    """Rows of item.json, whichever script writes them."""
    items = json.loads(json.dumps(items))
    ways = [(good["item"], way) for table, page, way in ARENA_SHOPS for good in read(table)[page]]
    for id, way in ways + list(ARENA_REWARDS.items()):
        if id in items and way not in items[id]["get_way"]:
            items[id]["get_way"].append(way)
    return items


def replace(table, rows):
    """Some rows of a table that several features share. They stand together where the first of them stood."""
    if table == "item":
        rows = with_arena_sources(rows)
    present = list(json.loads((CONFIG / f"{table}.json").read_text(encoding="utf-8")).items())
    place = next((i for i, (key, _) in enumerate(present) if key in rows), len(present))
    after = [(key, row) for key, row in present[place:] if key not in rows]
    write(table, dict(present[:place] + list(rows.items()) + after))


def replace_texts(feature, texts):
    """Some English texts of a feature."""
    file = CONFIG.parent / "lang" / "en" / f"{feature}.json"
    merged = {**json.loads(file.read_text(encoding="utf-8")), **texts}
    file.write_text(json.dumps(merged, ensure_ascii=False, indent=0, sort_keys=True) + "\n", encoding="utf-8")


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
