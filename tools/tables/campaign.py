#!/usr/bin/env python3
"""Writes the campaign: chapters, stages, their positions, rewards, enemies and texts.

A stage drops every item whose `get_way` names it, so run this again when item.json has new sources.
"""

from dataclasses import dataclass

from campaign_texts import CHAPTERS, STAGES
from rows import read, replace_texts, write, write_packed
from units import Army, line_up, write_units


@dataclass
class Mode:
    type: int
    letter: str
    table: str
    chapters: int
    open: int  # so many of them have stages
    stamina: int
    might: float  # times that of the chapter
    easier: "Mode" = None  # whose chapter of the same number comes first


NORMAL = Mode(1, "", "barrier", 45, 7, 6, 1)
ELITE = Mode(2, "E", "barrier_elite", 45, 7, 10, 2, NORMAL)
HERO = Mode(3, "H", "barrier_hero", 2, 2, 10, 2.5, ELITE)
MODES = (NORMAL, ELITE, HERO)
DEFEAT_STAMINA = 2

LORD_LEVELS = (1, 4, 7, 10, 16, 19, 20)  # each later chapter needs two more
# So that the new player's first two heroes clear two chapters, and the veteran's five. The later ones are as strong as
# their armies' power.
MIGHTS = (0.14, 0.22, 0.28, 0.38, 0.39)
SCENES = ("BR26", "BR2", "BR3", "BR4", "BR5", "BR6", "BR7")
BOX_HEROES = ("H1", "H2", "H8", "H10", "H11", "H12", "H13")

# The normal stages by chapter: the power of their armies, the hero who leads, the team positions.
LINE_UPS = [
    [(1350, None, "23"), (1500, "H31", "23"), (4730, "H13", "25"), (6930, "H10", "245")],
    [(5790, "H10", "124"), (7400, "H16", "235"), (9200, "H12", "1256"), (11470, "H14", "1245")],
    [(12600, "H6", "2346"), (14400, "H4", "1235"), (16300, "H19", "1356"), (18900, "H9", "12356")],
    [(21500, "H5", "12345"), (24000, "H17", "12356"), (26800, "H26", "12456"), (30600, "H15", "123456")],
    [(32400, "H21", "12346"), (35200, "H8", "12358"), (38300, "H7", "123456"), (42500, "H22", "123458")],
    [(44000, "H16", "12345"), (46500, "H28", "12356"), (49000, "H26", "123456"), (53000, "H23", "123568"),
     (54500, "H8", "123457"), (57500, "H24", "123469"), (60500, "H11", "123456"), (66000, "H27", "123458")],
    [(68000, "H13", "123456"), (71500, "H10", "123579"), (75000, "H20", "123456"), (81000, "H18", "123458"),
     (83500, "H25", "124568"), (87500, "H22", "123456"), (92000, "H30", "123569"), (100000, "H29", "123458")],
]
POWER_FACTORS = {ELITE.type: 1.15, HERO.type: 3.8}
# What does not follow from the patterns.
SPECIAL = {
    "BR1_3": {"numbers": {2: 5, 5: 2}},
    "BRE1_1": {"power": 1590, "boss": "H31", "places": "26"},
    "BRE2_1": {"power": 5930},
    "BRH1_1": {"power": 24990, "boss": "H31", "places": "26", "scene": "BR21"},
    "BRH1_2": {"power": 25400, "scene": "BR21"},
    "BRH1_3": {"power": 25900, "scene": "BR21"},
    "BRH1_4": {"scene": "BR21"},
    "BRH2_1": {"power": 22010},
}

# The points of a chapter's map; every fifth is a boss box.
LAYOUTS = {
    "BR1": [(117, 163), (181, 290), (450, 348), (603, 190), (665, 124)],
    "BR2": [(130, 320), (270, 175), (440, 300), (610, 205), (700, 270)],
    "BR3": [(135, 170), (300, 305), (455, 165), (615, 270), (700, 195)],
    "BR4": [(125, 335), (290, 290), (405, 160), (610, 195), (690, 275)],
    "BR5": [(680, 165), (530, 300), (375, 165), (205, 280), (115, 335)],
    "BR6": [(110, 140), (240, 160), (375, 135), (520, 160), (610, 115),
            (680, 245), (530, 320), (380, 300), (215, 335), (115, 310)],
    "BR7": [(105, 330), (120, 170), (250, 135), (285, 320), (370, 355),
            (410, 220), (520, 130), (545, 310), (670, 215), (705, 320)],
    "BR15": [(110, 325), (245, 345), (385, 315), (535, 315), (630, 335),
             (680, 205), (545, 130), (400, 155), (235, 170), (125, 145)],
}
FIRST_TILES, LAST_TILE = [(29, 331), (181, 368), (236, 226), (192, 94), (440, 178)], (3758, 435)

# The chance of a drop by the item's type: soul stones, rank items, their parts, experience, parts of mounts. Others
# have the last.
RATES, USUAL_RATE = {2: 0.35, 3: 0.4, 4: 0.5, 21: 0.6, 52: 0.5}, 0.25
COUNTS = {36: 5, 52: 25, 77: 10}  # by the type too


def stage_id(mode, chapter, section):
    return f"BR{mode.letter}{chapter}_{section}"


def last_stage(mode, chapter):
    """Nothing for a chapter without stages."""
    return stage_id(mode, chapter, len(LINE_UPS[chapter - 1])) if mode and 1 <= chapter <= mode.open else None


def entry_stages(mode, chapter):
    """What is to be cleared before a chapter and its first stage."""
    return [stage for stage in (last_stage(mode, chapter - 1), last_stage(mode.easier, chapter)) if stage]


def lord_level(chapter):
    return LORD_LEVELS[chapter - 1] if chapter <= len(LORD_LEVELS) else LORD_LEVELS[-1] + 2 * (chapter - len(LORD_LEVELS))


def stages(mode):
    """Each row with its army. It shows the power that it takes, which never falls within a chapter."""
    for chapter, line_ups in enumerate(LINE_UPS[:mode.open], 1):
        shown = 0
        for section, (power, boss, places) in enumerate(line_ups, 1):
            id = stage_id(mode, chapter, section)
            stage = {"power": int(round(power * POWER_FACTORS.get(mode.type, 1), -1)), "boss": boss, "places": places,
                     "scene": SCENES[chapter - 1], "numbers": {}, **SPECIAL.get(id, {})}
            heroes = line_up(id, [int(place) for place in stage["places"]], stage["boss"])
            army = Army(id, heroes, stage["power"], numbers=stage["numbers"])
            army.might = mode.might * MIGHTS[chapter - 1] if chapter <= len(MIGHTS) else army.fair_might(army.power)
            shown = max(shown, int(round(army.fair_power(), -1)))
            needs = [stage_id(mode, chapter, section - 1)] if section > 1 else entry_stages(mode, chapter)
            row = {"chapter": f"CP{mode.letter}{chapter}", "chapter_index": chapter, "section": section,
                   "lord_lv": lord_level(chapter), **{f"need_barrier{n}": need for n, need in enumerate(needs, 1)},
                   "power": shown, "formation": army.formation(), "boss_id": stage["boss"],
                   "boss_mode": 1 if section % 4 == 0 else None, "scene": stage["scene"], "map_scene": f"BR{chapter}",
                   "iconName": f"BR{chapter}"}
            yield {name: value for name, value in row.items() if value is not None}, army


def enemies():
    return (army for mode in MODES for _, army in stages(mode))


def star_boxes(mode, chapter, max_star):
    size = (1 if chapter < 5 else 2) * (1 if mode is NORMAL else 2)
    contents = ({"D": 10 * size, "RESG1": chapter, "SPDB6": size}, {"D": 20 * size, "RESG1": 2 * chapter, "SPDR6": 2 * size},
                {"D": 30 * size, f"{BOX_HEROES[chapter - 1]}S": 5, "SPD7": size})
    return {str(max_star * quarters // 4): content for quarters, content in enumerate(contents, 2)}


def chapter_row(mode, chapter):
    row = {"id": f"CP{mode.letter}{chapter}", "type": mode.type, "index": chapter, "open": int(chapter <= mode.open),
           "lord_lv": lord_level(chapter), **{f"BR{n}": need for n, need in enumerate(entry_stages(mode, chapter), 1)}}
    if row["open"]:
        row["max_star"] = 3 * len(LINE_UPS[chapter - 1])
        row["reward"] = star_boxes(mode, chapter, row["max_star"])
    return {**row, "iconName": f"CP{chapter}_{chapter}", "scene": f"CP{chapter}", "map_scene": f"BR{chapter}"}


def tiles():
    """Between the first and the last ones the road winds down and up in columns of three."""
    yield from FIRST_TILES
    for step in range(NORMAL.chapters - len(FIRST_TILES) - 1):
        column, place = divmod(step, 3)
        height = place if column % 2 == 0 else 2 - place
        yield 650 + 238 * column + (40 if place == 1 else 0), 128 + 150 * height + (0, 14, -6)[column % 3]
    yield LAST_TILE


def reward_row(mode, id, stage, items):
    chapter, times = stage["chapter_index"], 1 if mode is NORMAL else 2
    drops = {code: RATES.get(item["type"], USUAL_RATE) for code, item in items.items() if id in item.get("get_way", ())}
    for filler in (f"EXPH{1 if chapter < 4 else 2}", "FS1"):
        if len(drops) < 2:
            drops.setdefault(filler, USUAL_RATE)
    gold = {"item": "G", "num": (100 * chapter + 20 * stage["section"]) * times, "rate": 1}
    row = {"P_win": mode.stamina, "P_failure": DEFEAT_STAMINA, "hero_exp": 10 * (chapter + 1) * chapter * times,
           "reward": [gold] + [{"item": code, "num": COUNTS.get(items[code]["type"], 1), "rate": rate} for code, rate in drops.items()]}
    if stage.get("boss_mode"):
        row["boss_reward"] = [{"G": 1000 * chapter * times}, {f"{stage['boss_id']}S": 2 * times}, {"BS1": 5}]
    return row


def texts():
    names = [name.strip() for name in CHAPTERS.split(";")]
    for mode in MODES:
        for chapter in range(1, mode.chapters + 1):
            yield f"chapter_name_CP{mode.letter}{chapter}", names[chapter - 1]
        for row, army in stages(mode):
            name, story = STAGES[row["chapter_index"] - 1][row["section"] - 1]
            yield f"barrier_name_{army.id}", name
            yield f"barrier_desc_{army.id}", story


def main():
    items, rewards = read("item"), {}
    for mode in MODES:
        rows = {army.id: row for row, army in stages(mode)}
        write(mode.table, rows)
        rewards.update({id: reward_row(mode, id, row, items) for id, row in rows.items()})
    write_packed("barrier_reward", rewards)
    chapters = [chapter_row(mode, chapter) for mode in MODES for chapter in range(1, mode.chapters + 1)]
    write("barrier_chapter", {row["id"]: row for row in chapters})
    write("barrier_chapter_pos", {f"CP{n}_{n}": {"x": x, "y": y} for n, (x, y) in enumerate(tiles(), 1)})
    write("barrier_stage_pos", {map: [{"model": 2 if n % 5 == 0 else 1, "x": x, "y": y} for n, (x, y) in enumerate(points, 1)]
                                for map, points in LAYOUTS.items()})
    replace_texts("campaignStages", dict(texts()))
    write_units()


if __name__ == "__main__":
    main()
