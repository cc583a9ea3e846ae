#!/usr/bin/env python3
"""Describes the stand-ins of the campaign's maps, whose roads pass through the points of the position tables.

Run it after campaign.py when tiles or stages have moved.
"""

import json

from rows import CONFIG, read

TILE, PAGE, POS_RATE = (190, 140), (888, 516), 1.093
# The land of each chapter; those after the last one listed begin again, three to a land.
LANDS = "meadow forest swamp highland ashes desert twilight desert canyon".split()
LATER_LANDS = "snow ashes forest canyon autumn meadow swamp twilight highland desert snow ashes".split()
WORLD_WATERS = "river640 river1360 river2074 river3026 river3740 coast610"
PAGE_WATERS = {"BR1": "river340", "BR2": "river390", "BR3": "river238 river585", "BR6": "coast450", "BR7": "coast460"}


def land(chapter):
    return LANDS[chapter - 1] if chapter <= len(LANDS) else LATER_LANDS[(chapter - len(LANDS) - 1) // 3]


def world():
    stops = [f"{land(chapter)} {tile['x'] + TILE[0] // 2}x{tile['y'] + TILE[1] // 2}"
             for chapter, tile in enumerate(read("barrier_chapter_pos").values(), 1)]
    return [" ".join(["country cells", WORLD_WATERS, land(1), "-40x450", *stops]), 256, 256]


def page(ground, points, waters=""):
    """The road comes in from the nearer side and runs along the markers' feet."""
    stops = [(round(point["x"] * POS_RATE), round(point["y"] * POS_RATE) + 22) for point in points]
    entry = (-40 if stops[0][0] < PAGE[0] / 2 else PAGE[0] + 40, stops[0][1] - 30)
    return [" ".join(["country", ground, *waters.split(), *(f"{x}x{y}" for x, y in [entry, *stops])]), *PAGE]


def main():
    layouts = read("barrier_stage_pos")
    spare = layouts.pop("BR15")
    pictures = {"30001_#_#.png": world()}
    for name, points in layouts.items():
        pictures[f"dungeon_com_map_{name}.*"] = page(land(int(name[2:])), points, PAGE_WATERS.get(name, ""))
    pictures["dungeon_com_map_BR26.png"] = page("meadow", layouts["BR1"], PAGE_WATERS["BR1"])
    pictures["dungeon_com_map_BR#.png"] = page(",".join(LATER_LANDS), spare)
    lines = [f"    {json.dumps(name)}: {json.dumps(row)}" for name, row in pictures.items()]
    (CONFIG.parent / "images" / "campaignMaps.json").write_text("{\n" + ",\n".join(lines) + "\n}\n", encoding="utf-8")


if __name__ == "__main__":
    main()
