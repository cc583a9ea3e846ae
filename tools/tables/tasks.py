#!/usr/bin/env python3
"""Writes the chains of main, branch and growth tasks, with their names, descriptions and dialogs."""

import rows

GUIDE, STEWARD, MARSHAL, SMITH = 10015, 10001, 10002, 10008
STAGE, TALK, BUILD, HARVEST, RAISE, TRAIN, WEAR, PROMOTE, RECRUIT, ARENA, GATHER, RESEARCH = 1, 2, 3, 4, 5, 6, 7, 8, 9, 21, 34, 35


def task(number, kind, params, name, description, reward, res=None, exp=0, level=1, giver=GUIDE, taker=None, auto=0,
         offer=(), thanks=()):
    """`offer` and `thanks` are the lines of the person and of the player, by turns.

    Name and description are short enough for one line each of the quick-lead panel, with state and count.
    """
    return locals()


MAIN = [
    # The guide line. The tutorial speaks for its tasks, so they have no dialogs.
    task(10, BUILD, {"B11": 1}, "First Gold", "Build a gold mine", {"H1S": 5, "MR1_1": 10, "SPD2": 5}, {"W": 1000}),
    task(11, BUILD, {"B3": 1}, "Timber", "Build a lumber camp", {"MR1_6": 2, "SPD1": 5}, {"R": 1000}),
    task(12, HARVEST, {"collect_res": 1}, "First Harvest", "Harvest the farm", {"MR1_18": 2, "MR1_8": 2, "MR1_19": 2}, {"G": 500}),
    task(20, RECRUIT, {"H21": 1}, "Hero for Hire", "Recruit Tamsin", {"MR1_2": 10, "SPD2": 5}, {"S": 1100}),
    task(30, STAGE, {"BR1_1": 1}, "Open Road", "Win stage 1-1", {"MR1_4": 10}),
    task(40, WEAR, None, "Battle Dress", "Equip a hero", {"H1S": 5, "MR1_1": 10}, exp=20),
    task(50, BUILD, {"B7": 1}, "Quarters", "Build barracks", {"EXPH2": 1}, {"R": 1000, "W": 1000}),
    task(51, TRAIN, {"S1": 1}, "Call to Arms", "Train infantry", {"MR1_4": 10, "SPD2": 5}, {"R": 1300}),
    task(60, TRAIN, {"S1": 1}, "Fall In", "Collect the soldiers", {"SPD2": 2}, {"I": 1000}),
    task(71, RECRUIT, {"H16": 1}, "A New Bow", "Recruit Perrin", {"MR1_7": 2}, {"G": 500}),
    task(74, STAGE, {"BR1_2": 1}, "The Old Mill", "Win stage 1-2", {"MR1_5": 2}, exp=6),
    task(78, RECRUIT, {"H12": 1}, "Band of Three", "Recruit Gorran", {"MR1_9": 2}, {"S": 1000}),
    task(80, STAGE, {"BR1_3": 1}, "Harvest Fires", "Win stage 1-3", {"EXPH2": 2}, exp=8),
    task(100, GATHER, {"collect": 1}, "Foraging", "Gather on the map", {"SPD2": 2}, {"R": 2000}),
    task(110, PROMOTE, {"hero": 2}, "A New Rank", "Promote a hero", {"EXPH2": 2}, {"G": 1000}, exp=14),
    task(151, TALK, None, "Your Name", "Choose your name", {"PW1": 1}, {"W": 2000}, exp=28),

    task(160, RAISE, {"B1": 2}, "The Old Hall", "Castle to Lv.2", {"EQ1_3": 1, "SPD2": 2},
         {"S": 1500, "I": 1500}, exp=74, level=3, giver=STEWARD,
         offer=("The fires are out, my liege, but rain comes through the roof of your own hall.", "Then we begin there.",
                "A higher castle lets every other building grow. I have kept something for you for that day.", "Call the masons."),
         thanks=("Now it looks like a lord lives here. This was your father's: I hid it from the raiders.", "I will wear it with pride.")),
    task(170, WEAR, None, "Look the Part", "Equip your lord", {"FS1": 10}, {"G": 1000}, exp=46, level=5,
         giver=STEWARD,
         offer=("Armour in a chest protects only the chest. What you wear makes all your heroes stronger.", "I will put it on."),
         thanks=("It suits you. The people have seen it too, and are planning a feast.", "They have earned one.")),
    task(180, RAISE, {"B6": 2}, "Full Barns", "Farm to Lv.2", {"EQ1_2": 1, "SPD2": 2}, {"R": 2000}, exp=20, level=6,
         giver=STEWARD,
         offer=("Every day more refugees come to the gate, and each brings an appetite.", "The farm shall grow."),
         thanks=("Nobody went to bed hungry tonight.", "Let it stay so.")),
    task(201, RAISE, {"B7": 2}, "Room to Drill", "Barracks to Lv.2", {"SPD2": 2}, {"I": 1500}, exp=32,
         level=7, giver=MARSHAL,
         offer=("My recruits drill in turns, because the yard holds only half of them.", "You shall have a larger one."),
         thanks=("Now I can train a company at a time.", "We will need it.")),
    task(203, RAISE, {"B1": 3}, "Third Storey", "Castle to Lv.3", {"EQ1_4": 1, "SPD3": 2, "RESI2": 1}, {"W": 3000, "S": 3000}, exp=58,
         level=8, giver=STEWARD,
         offer=("The masons say that the wall can grow no higher before the castle has a third storey.", "Then give it one."),
         thanks=("They can see your banner from the hills now, friends and enemies alike.", "Let them look.")),
    task(205, RESEARCH, {"TCM1": 1}, "Old Books", "Research Drill", {"SPD2": 3}, {"G": 1000}, level=8, giver=MARSHAL,
         offer=("I drill my men as my father did, and he lost. An institute would find out what he did wrong.", "What does it need?",
                "A free place, some wood and a few clever heads. Let them begin with the drill.", "They shall have their books."),
         thanks=("Half the shouting, and twice the pace! Never let those heads rest.", "There is always more to learn.")),
    task(210, RAISE, {"B3": 5}, "More Timber", "Lumber camp to Lv.5", {"SPD2": 3, "EXPH2": 2}, {"W": 3000},
         exp=30, level=10, giver=STEWARD,
         offer=("Every plan on my table asks for wood, my liege, and the yard is nearly bare.", "What do the woodcutters need?",
                "More saws and a longer shed. Raise their camp to level 5, and we can build all winter.", "It shall be done."),
         thanks=("Listen to those saws! The marshal has been asking for you, by the way.", "I will go to him.")),
    task(220, STAGE, {"BR1_4": 1}, "The Bridge", "Win stage 1-4", {"EQ1_5": 1, "BS1": 3, "EXPH2": 3},
         {"G": 1000}, exp=34, level=10, giver=MARSHAL,
         offer=("The raiders still hold the vale, and their captain sits at the only crossing.", "How many are they?",
                "Fewer after each fight. Take the road stage by stage, and finish it at the bridge.", "To arms."),
         thanks=("The vale is ours again, and the first carts are on the road.", "Well fought, all of you.")),
    task(230, TRAIN, {"S1": 20}, "Fresh Ranks", "Train 20 militia", {"SPD2": 3}, {"R": 3000}, exp=20, level=10, giver=MARSHAL,
         offer=("Heroes win duels, but soldiers win wars. Give me twenty more militia.", "You shall have them."),
         thanks=("Green as spring grass, but they stand in a straight line.", "Make soldiers of them.")),
    task(240, RAISE, {"B11": 5}, "Dig Deeper", "Gold mine to Lv.5", {"SPD2": 3}, {"G": 2000}, exp=20, level=11,
         giver=STEWARD, auto=1,
         offer=("Twenty new soldiers are twenty new wages. We must dig deeper.", "See to the mine."),
         thanks=("The ledger balances for the first time this year.", "Enjoy it while it lasts.")),
    task(260, STAGE, {"BR2_2": 1}, "Poachers", "Win stage 2-2", {"EQ1_6": 1, "BS1": 3, "PW1": 1}, {"G": 1000},
         exp=30, level=11, giver=MARSHAL,
         offer=("The raiders who fled are hiding in Thornwood, and somebody pays them in new silver.", "We will find out who."),
         thanks=("These coins were struck beyond the marsh. This is more than banditry.", "Keep that between us.")),
    task(280, RAISE, {"B1": 6}, "High Walls", "Castle to Lv.6", {"SPD3": 3, "RESI2": 3}, {"S": 4000, "I": 2000},
         exp=38, level=11, giver=STEWARD,
         offer=("If war is coming, we need a hospital, and the castle must grow before we can build one.", "Begin today."),
         thanks=("The healers have already picked their place.", "May they have little to do.")),
    task(300, STAGE, {"BR2_4": 1}, "Thorn Witch", "Win stage 2-4", {"EQ1_1": 1, "EXPH3": 2, "BS1": 3}, {"G": 1500},
         exp=38, level=11, giver=MARSHAL,
         offer=("My scouts go into the deep wood and come out where they began. A witch bars the way.", "She will unbar it."),
         thanks=("The paths run straight again, all the way to the marsh.", "Rest the men first.")),
    task(320, RAISE, {"B1": 7}, "More Towers", "Castle to Lv.7", {"SPD3": 4, "RESI2": 4}, {"W": 5000, "S": 5000}, exp=40,
         level=12, giver=STEWARD,
         offer=("Other lords send envoys now, and they count our towers before they bow.", "Give them more to count."),
         thanks=("The last envoy bowed so low that he lost his hat.", "Send it after him.")),
    task(330, RAISE, {"B20": 5}, "Lock and Key", "Warehouse to Lv.5", {"FS1": 20}, {"I": 3000}, exp=42, level=12,
         giver=SMITH,
         offer=("My best iron lies in the open yard, where any raider can pick it up.", "What do you ask?",
                "A warehouse with thicker walls. What lies in there is safe, even if the city falls.", "You shall have it."),
         thanks=("Now I can sleep. Take these stones: they will harden your own gear.", "Thank you, smith.")),
    task(340, STAGE, {"BR3_4": 1}, "The Chapel", "Win stage 3-4", {"EXPH3": 3, "D": 100},
         {"G": 3000}, exp=88, level=13, giver=MARSHAL,
         offer=("We have found the paymaster of all these bands. He holds court in a sunken chapel.", "Then his court is closed."),
         thanks=("It is done, and the land is quiet. But the campaign leads on beyond the marsh, and a higher castle carries us further.", "The road goes on.")),
]

BRANCH = task(30, ARENA, {"arena": 1}, "Trial of Arms", "One arena fight", {"BS1": 2, "PW1": 2}, {"G": 300}, giver=STEWARD,
              offer=("The other lords measure their heroes in the arena, and they wonder why yours stay away.", "What is at stake?",
                     "Only pride. The arena admits lords from level 17, and friends of its master at any time. One fight will do.", "We will be there."),
              thanks=("They talk of your heroes in every tavern.", "There will be more to tell."))

CITY, HEROES, LORD = 1, 2, 3
# Number, area, type, what it asks, description.
GROWTH = [
    (10, CITY, 5, {"B1": 2, "num": 1}, "Level 2 castle"),
    (140, CITY, 5, {"B6": 2, "num": 1}, "Level 2 farm"),
    (141, CITY, 5, {"B2": 2, "num": 1}, "Level 2 wall"),
    (90, CITY, 5, {"B4": 4, "num": 1}, "Level 4 quarry"),
    (220, CITY, 5, {"B7": 5, "num": 1}, "Level 5 barracks"),
    (110, CITY, 5, {"B6": 5, "num": 1}, "Level 5 farm"),
    (120, CITY, 5, {"B19": 4, "num": 1}, "Level 4 institute"),
    (150, CITY, 5, {"B3": 1, "num": 2}, "Lumber camps"),
    (70, CITY, 5, {"B1": 6, "num": 1}, "Level 6 castle"),
    (230, CITY, 5, {"B8": 1, "num": 1}, "Archery range"),
    (240, CITY, 5, {"build": 5, "num": 6}, "Level 5 buildings"),
    (400, CITY, 35, {"TCM1": 3, "num": 1}, "Research Drill"),
    (420, HEROES, 11, {"hero": 10, "num": 2}, "Level 10 heroes"),
    (440, HEROES, 20, {"hero": 5, "num": 1}, "Level 5 skill"),
    (460, HEROES, 10, {"hero": 3, "num": 1}, "Three-star hero"),
    (480, HEROES, 8, {"hero": 2, "num": 2}, "Promote heroes"),
    (500, LORD, 12, {"lord": 15, "num": 1}, "Level 15"),
    (520, LORD, 17, {"EQ": 5, "num": 2}, "Level 5 pieces"),
    (540, LORD, 18, {"EQ": 2, "num": 4}, "Green pieces"),
    (560, LORD, 36, {"G1": 4, "num": 1}, "Learn Drill master"),
]
GROWTH_LEVEL, CLAIMED_UNASKED = 7, (10, 140)
# The other chain, which no edition reads: lord levels by number. It shares the rows that both have.
OTHER_GROWTH = {10: 1, 140: 1, 220: 14, 230: 14, 240: 14, 260: 16, 270: 16, 280: 16, 290: 16, 300: 16, 310: 16}


def row_of(task):
    row = {"type": [task["kind"]], "params": task["params"] and [task["params"]], "npc_a": task["giver"],
           "npc_b": task["taker"] or task["giver"], "lord_lv": task["level"], "reward": task["reward"], "res": task["res"],
           "lord_exp": task["exp"]}
    return {field: value for field, value in row.items() if value is not None}


def texts_of(id, task):
    lines = {**dict(enumerate(task["offer"], 1)), **dict(enumerate(task["thanks"], 11))}
    return {f"task_name_{id}": task["name"], f"task_desc_{id}": task["description"],
            **{f"task_dialog_{id}_{number}": line for number, line in lines.items()}}


def chained(table, back=False):
    """Each row names the next one, and with `back` the one before."""
    ids = list(table)
    for earlier, later in zip(ids, ids[1:]):
        table[earlier]["next_id"] = later
        if back:
            table[later]["task_id"] = earlier
    return table


def growth_row(place, area, kind, params, level, auto=0):
    first = {"G": 860, "I": 1380, "R": 2140, "S": 1530, "W": 1840}
    res = {code: round(amount * (1 + 0.15 * (place - 1)) / 10) * 10 for code, amount in first.items()}
    return {"sort": area, "type": [kind], "params": [params], "s_id": place, "lord_lv": level, "res": res, "auto_reward": auto}


def main():
    texts = {**texts_of("BQ_30", BRANCH), "task_name_MQ_road": "The Long Road", "task_desc_MQ_road": "Castle to Lv.{1}"}
    story = {}
    for task in MAIN:
        id = f"MQ_{task['number']}"
        story[id] = {**row_of(task), "auto_reward": task["auto"], "end_condition": 1, "reward_type": 1}
        texts.update(texts_of(id, task))
    rows.write("task_main", chained(story, back=True))
    rows.write("task_branch", {"BQ_30": {**row_of(BRANCH), "task_id": "MQ_203"}})

    growth = {}
    for place, (number, area, kind, params, description) in enumerate(GROWTH, 1):
        growth[f"GD_{number}"] = growth_row(place, area, kind, params, GROWTH_LEVEL, int(number in CLAIMED_UNASKED))
        texts[f"task_desc_GD_{number}"] = description
    other = {}
    for place, (number, level) in enumerate(OTHER_GROWTH.items(), 1):
        shared = growth.get(f"GD_{number}") or growth_row(place, CITY, 5, {"B1": place + 1, "num": 1}, level)
        other[f"GD_{number}"] = {**shared, "s_id": place, "lord_lv": level}
    rows.write("task_growth", chained(growth))
    rows.write("task_growth_mb", chained(other))
    rows.replace_texts("task", texts)


if __name__ == "__main__":
    main()
