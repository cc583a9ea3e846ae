#!/usr/bin/env python3
"""The lord's achievements with their texts, and the descriptions of the titles that they bring."""

from rows import read, replace_texts, write

DIAMONDS = (100, 200, 400, 600, 1000)
NUMERALS = ("I", "II", "III", "IV", "V")
TYPES = {1: 1, 5: 2, 10: 3}
OTHER_TYPE = 4

# By number: what the server measures, the goal of each level, the name and what to do.
ACHIEVEMENTS = {
    1: ("arena_score", (500, 200, 100, 20, 1), "Gladiator", "Climb to rank {} in the arena"),
    5: ("B1", (10, 15, 20, 25, 30), "Castle Builder", "Raise the castle to level {}"),
    10: ("technology", (50000, 200000, 1000000, 5000000, 20000000), "Seeker of Knowledge", "Earn {} research points"),
    15: ("task", (1, 3, 5, 20, 50), "Word of Honour", "Hand in {} tasks"),
    20: ("barrier_win", (10, 50, 200, 500, 1000), "Campaigner", "Win {} battles of the campaign"),
    25: ("dungeon", (10, 50, 150, 400, 1000), "Tower Climber", "Fight {} battles in the tower"),
    35: ("hero_lv", (20, 30, 45, 60, 80), "Mentor", "Raise a hero to level {}"),
    40: ("collect_res", (20, 100, 500, 2000, 5000), "Full Barns", "Harvest {} times in the city"),
    45: ("draw", (20, 50, 150, 500, 1000), "Tavern Regular", "Draw {} cards in the tavern"),
    50: ("barrier_star", (30, 60, 100, 140, 180), "Star Gatherer", "Earn {} stars in the campaign"),
    55: ("intensify", (20, 50, 100, 200, 400), "Hammer and Anvil", "Strengthen equipment {} times"),
    60: ("gem_compose", (10, 30, 100, 300, 1000), "Gem Cutter", "Compose {} gems"),
    70: ("mount_grade", (4, 5, 6, 7, 8), "In the Saddle", "Advance the mount to grade {}"),
    80: ("soldier", (500, 2000, 10000, 50000, 200000), "Drillmaster", "Train {} soldiers"),
    90: ("union_member", (10, 50, 200, 500, 2000), "Helping Hand", "Help your guild {} times"),
    95: ("lord_lv", (20, 30, 45, 60, 80), "Rise to Power", "Reach lord level {}"),
    105: ("login", (3, 7, 30, 100, 365), "Day by Day", "Visit the city on {} days"),
}


def goal_text(number, level):
    _, goals, _, pattern = ACHIEVEMENTS[number]
    return pattern.format(f"{goals[level - 1]:,}").replace(" 1 tasks", " a task") + "."


def name_text(number, level):
    return f"{ACHIEVEMENTS[number][2]} {NUMERALS[level - 1]}"


def achievements():
    rows, texts = {}, {}
    for number, (target, goals, _, _) in ACHIEVEMENTS.items():
        id = f"ACH{number}"
        common = {"icon": id, "show": 1, "sort": number, "type": TYPES.get(number, OTHER_TYPE)}
        rows[id] = [
            {**common, "params": {"condition": 1, "num": goal, "target": target}, "reward": {"D": diamonds}}
            for goal, diamonds in zip(goals, DIAMONDS)
        ]
        for level in range(1, len(goals) + 1):
            texts[f"achievement_name_{id}_{level}"] = name_text(number, level)
            texts[f"achievement_desc_{id}_{level}"] = goal_text(number, level)
    write("lord_achievement", rows)
    replace_texts("achievements", texts)


def title_descriptions():
    texts = {}
    for title, row in read("lord_title").items():
        for condition, level in row["params"].items():
            if condition.startswith("ACH"):
                number = int(condition.removeprefix("ACH"))
                texts[f"title_desc_{title}"] = f"{name_text(number, level)}:\n{goal_text(number, level)}"
    replace_texts("achievements", texts)


if __name__ == "__main__":
    achievements()
    title_descriptions()
