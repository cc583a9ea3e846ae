#!/usr/bin/env python3
"""Writes the heroes' skills and their buffs with the English descriptions, and the battle's constants."""

from collections import namedtuple

from army import GRADES, LEVELS
from hero import creeps, exact, heroes, skill_ids
from rows import replace_texts, write

# `verb` ends the sentence "… and may …" of a skill, {} standing for the targets. `tip` says what the buff does:
# {1} is its seconds, {2} and on are its effects in the order of skill_effect_sort.json.
Buff = namedtuple("Buff", "label verb tip fields")


def boon(label, verb, tip, d_time=8, **fields):
    return Buff(label, verb, tip, {"d_time": d_time, "positive": 1, **fields})


def bane(label, verb, tip, d_time=6, **fields):
    return Buff(label, verb, tip, {"d_time": d_time, "positive": 0, **fields})


def helpless(state, label, verb, d_time, **fields):
    """A state in which a squad does nothing at all."""
    return bane(label, verb, f"For {{1}} seconds the enemies are {label.lower()} and cannot act.", d_time, state=state,
                attack=False, move=False, skill=False, break_act=True, **fields)


def both(name, value):
    return {f"{name}_p": value, f"{name}_m": value}


THEY, SQUAD = "For {1} seconds the enemies ", "For {1} seconds the squad "
BUFFS = {
    1: Buff("Weakened armour", "weaken their armour", THEY + "lose {2} defence and {3} magic defence.",
            {"name": "破甲", "d_time": 6, "stack_limit": 3, "effect": both("def", -0.1)}),
    2: boon("War cry", "rouse {}", SQUAD + "has {2} more attack.", effect={"atk_p": 0.2}),
    3: boon("Iron ward", "guard {} against blows", SQUAD + "is not hurt by normal attacks.", 4, non_ph=1),
    4: boon("Spell ward", "guard {} against skills", SQUAD + "is not hurt by skills.", 6, non_mh=1),
    5: boon("Rallied", "rally {}", SQUAD + "deals {2} more damage with normal attacks.", effect={"dmg": 0.15}),
    6: bane("Silenced", "silence {}", THEY + "cannot use skills.", 4, skill=False),
    7: boon("Battle fever", "embolden {}", SQUAD + "gains {2} attack, {3} magic attack and {4} critical chance.",
            effect={**both("atk", 0.1), "crit": 0.05}),
    8: boon("Invincible", "make {} invincible", SQUAD + "is hurt by neither blows nor skills.", 3, state="invincible",
            non_ph=1, non_mh=1),
    9: bane("Poisoned", "poison {}", THEY + "lose {2} health a second, {3} attack and {4} magic attack.", interval=1,
            effect={"hp": -0.015, **both("atk", -0.05)}),
    10: helpless("sleep", "Asleep", "put {} to sleep", 4),
    11: boon("Mending", "mend the wounds of {}", SQUAD + "regains {2} health a second.", 5, interval=1, effect={"hp": 0.03}),
    12: bane("Burning", "set {} on fire", THEY + "lose {2} health a second and take {3} more magic damage.", 4, interval=1,
             effect={"hp": -0.02, "mh": 0.1}),
    13: bane("Slowed", "slow {}", THEY + "take {2} longer between blows.", effect={"spd_a": 0.4}),
    14: bane("Bleeding", "make {} bleed", THEY + "lose {2} health a second.", 4, interval=1, stack_limit=2,
             effect={"hp": -0.02}),
    15: boon("Bloodthirst", "make {} thirst for blood", SQUAD + "regains {2} of the damage that it deals.",
             effect={"vampire": 0.3}),
    16: boon("Bulwark", "fortify {}", SQUAD + "gains {2} defence and {3} magic defence.", effect=both("def", 0.4)),
    17: bane("Cursed", "curse {}", THEY + "lose {2} attack, {3} magic attack, {4} defence and {5} magic defence.",
             effect={**both("atk", -0.1), **both("def", -0.1)}),
    18: boon("Fury", "stir the anger of {}", "For {1} seconds the hero gains {2} anger a second.", 5, interval=1,
             effect={"anger": 30}),
    19: helpless("coma", "Stunned", "stun {}", 2),
    20: boon("Shield", "shield {}", "A shield takes hurt worth {2} of the hero's magic attack, and again after {1} seconds.",
             effect={"ab": 1.5}),
    21: helpless("stone", "Petrified", "turn {} to stone", 4, effect=both("def", 0.3))._replace(
        tip=THEY + "are petrified and cannot act, but gain {2} defence and {3} magic defence."),
    22: helpless("ice", "Frozen", "freeze {}", 3),
    23: bane("Entangled", "entangle {}", THEY + "cannot move.", 4, state="twine", move=False),
    24: bane("Disarmed", "disarm {}", THEY + "cannot attack.", 3, attack=False),
    25: bane("Dazzled", "dazzle {}", THEY + "deal {2} less damage with normal attacks.", stack_limit=3,
             effect={"dmg": -0.1}),
    26: helpless("float", "Thrown up", "throw {} into the air", 2),
    27: bane("Marked", "mark {}", THEY + "take {2} more weapon damage.", effect={"ph": 0.15}),
    28: bane("Disheartened", "dishearten {}", THEY + "lose {2} attack, {3} magic attack and {4} critical chance.",
             effect={**both("atk", -0.15), "crit": -0.05}),
    29: bane("Held", "hold {} fast", THEY + "can neither move nor attack.", 3, state="imp", move=False, attack=False),
    30: boon("Haste", "hasten {}", SQUAD + "takes {2} less time between blows.", effect={"spd_a": -0.25}),
    31: boon("Cleansed", "cleanse {}", SQUAD + "is rid of harmful effects and takes no new ones.", 6, inbuff=True),
    32: boon("Braced", "brace {}", SQUAD + "takes {2} less damage in close combat.", effect={"melee_dmg": -0.25}),
    33: bane("Storm cloud", "hang a storm over {}", THEY + "take {2} more magic damage.", effect={"mh": 0.2}),
    34: boon("Blessed", "bless {}",
             SQUAD + "gains {2} attack, {3} magic attack, {4} defence, {5} magic defence and {6} critical chance.",
             effect={**both("atk", 0.08), **both("def", 0.15), "crit": 0.03}),
    35: boon("Deadly aim", "sharpen the aim of {}",
             "For {1} seconds the squad's critical strikes add another {2} of a usual blow.", effect={"crit_dmg": 0.5}),
    36: boon("Sheltered", "shelter {}", SQUAD + "takes {2} less magic damage and {3} less weapon damage.",
             effect={"mh": -0.15, "ph": -0.15}),
    37: boon("Wind wall", "screen {} from missiles", SQUAD + "takes {2} less damage from afar.", effect={"dist_dmg": -0.3}),
    38: bane("Daunted", "daunt {}", "For {1} seconds the enemy hero loses {2} anger a second.", 4, interval=1,
             effect={"anger": -30}),
    39: boon("Keen eye", "sharpen the eyes of {}", SQUAD + "gains {2} critical chance.", effect={"crit": 0.15}),
    40: boon("Healing rain", "refresh {}", SQUAD + "regains {2} health a second.", 8, interval=1, effect={"hp": 0.015}),
    41: bane("Hailstorm", "pelt {} with hail", THEY + "lose {2} health a second.", 6, interval=1, effect={"hp": -0.01}),
    42: bane("Mired", "mire {}", THEY + "cannot move and take {2} longer between blows.", 4, move=False,
             effect={"spd_a": 0.2}),
}
# Levels of a skill and of a buff. A battle gives the first level of a buff whatever the skill's: so that
# the tips stay true, only these two buffs grow.
USUAL_LEVELS = 3
SKILL_LEVELS = {"SK501_H1": 9, "SK502_H1": 4}
GROWING_BUFFS = {1: 7, 25: 4}

# The active skills, slot by slot. Each is "TARGET EXTRAS" for the enemies, "+ TARGET EXTRAS" for the own side, or
# both. An extra is the number of a buff, "double", "drain" or "heal".
SKILLS = {
    "H1": ("team_near", "team_far 25", "team_all"),
    "H2": ("team_near", "team_near 1", "team_random2"),
    "H3": ("team_near", "team_far 23", "team_string"),
    "H4": ("team_near", "team_near 1", "team_all"),
    "H5": ("team_near", "team1_near 1", "team_random2 19"),
    "H6": ("team_near", "team_near 27", "hero_weak double"),
    "H7": ("team_near", "team_near 24", "team_front + team_string 5"),
    "H8": ("team_near double", "team_near 14", "team_random2 26"),
    "H9": ("team_near", "team_far 25", "team_string 12"),
    "H10": ("team_near", "hero_far 27", "team_all"),
    "H11": ("team_near 6", "team_far 25", "team_random2 + team_all 31"),
    "H12": ("team_near", "team1_near 29", "team_string + team_self 16"),
    "H13": ("team_near", "team_near 9", "team_all"),
    "H14": ("team_near + team_weak1 40", "team_far 13", "+ team_all heal"),
    "H15": ("team_near", "team_near 1", "team_string 41"),
    "H16": ("team_near", "team_near 1", "team_all"),
    "H17": ("team_near", "team_near 29", "team_random2 42"),
    "H18": ("team_near drain", "team_strong 17", "team_string 21"),
    "H19": ("team_near 1", "team_far 25", "team_random3 9"),
    "H20": ("team2_near", "team_near 19", "team_random2 + team_self 3"),
    "H21": ("team_near", "team_near 19", "team_front + team_all 2"),
    "H22": ("team_near drain", "team_near 14", "team_weak3 + team_self 30"),
    "H23": ("team_near 13", "team_far 25", "team_random2 22"),
    "H24": ("team_near + team_self 32", "team_near 14", "team_string 28"),
    "H25": ("team_near + team_self 20", "team_far 25", "team_all + team_weak2 heal 34"),
    "H26": ("team_near + team_self 35", "team2_near 1", "team_random2 12"),
    "H27": ("team_near + team_self 39", "team1_front 38", "team_string + team_all 7"),
    "H28": ("team_near", "team_near 19", "team_all + team_self 8"),
    "H29": ("team_random2 double", "team_far + team_self 37", "team_random3 33"),
    "H30": ("team_near + hero_self 18", "team_random1 10", "team_string + team_all 4"),
    "H31": ("team_near + team_self 15", "team_near 1", "team_all 12"),
    "CH1": ("team_near", "+ team_string 2"),
    "CH2": ("team_near", "team_near 13"),
    "CH3": ("team1_near", "+ team_self 16"),
    "CH4": ("team_near", "team_random2 14"),
    "CH5": ("team_near", "team_near 26"),
    "CH6": ("team_near", "+ team_weak2 11"),
    "CH7": ("team_near", "team_string"),
    "CH8": ("team_near", "team_random1 21"),
    "CH9": ("team_near 9", "team_strong 17"),
    "CH10": ("team_near 13", "team_random1 22"),
    "CH11": ("team_near drain", "team_near 19"),
    "CH12": ("team_near 6", "team_string + team_self 36"),
    "CH13": ("team_near", "team_far 12"),
}
ULTIMATE, PASSIVE = 3, 4
# The slots whose skill's name rises over the caster. The others come so often that they would bury the field.
ANNOUNCED = (ULTIMATE,)
# By slot: `dmg_base` for each level, `dmg_r`, and what a level adds to that.
STRENGTH = {1: (8, 0.25, 0.0025), 2: (4, 0.145, 0.00143), 3: (24, 0.6, 0.006)}
# A skill that reaches fewer figures of a squad hits them harder.
FOCUS = {"team": 1, "team2": 1.25, "team1": 2, "hero": 3}
# An ultimate that reaches several squads hits each less hard, or the first round of them would end the battle.
SPREAD = {"all": 0.3, "weak3": 0.4, "random3": 0.4, "random2": 0.5, "string": 0.6, "front": 0.6}

ENEMIES = {
    "all": "the whole enemy army", "string": "all enemies in the hero's row", "front": "the enemies who face the hero",
    "near": "the nearest enemy squad", "far": "the farthest enemy squad in the hero's row",
    "strong": "the healthiest enemy squad", "weak": "the weakest enemy squad", "weak3": "the three weakest enemy squads",
    "random1": "one enemy squad at random", "random2": "two enemy squads at random",
    "random3": "three enemy squads at random",
}
FRIENDS = {"all": "the whole army", "self": "the hero's squad", "string": "the squads in the hero's row",
           "weak1": "the weakest squad", "weak2": "the two weakest squads"}
FIGURES = {"team": "{}", "hero": "the hero of {}", "team1": "the front rank of {}", "team2": "two ranks of {}"}

Side = namedtuple("Side", "target buff extras")


def sides_of(skill):
    """What the skill does to enemies and to friends; None where it does nothing."""
    def side(words):
        return Side(words[0], next((int(word) for word in words if word.isdigit()), None), words[1:]) if words else None

    enemies, _, friends = skill.partition("+")
    return side(enemies.split()), side(friends.split())


def effect_row(side, slot, lv, atk_type=None):
    """With an `atk_type` it hurts. Only the buff of an ultimate is certain."""
    effect = {}
    if atk_type:
        figures, squads = side.target.split("_")
        share = FOCUS[figures] * (SPREAD.get(squads, 1) if slot == ULTIMATE else 1)
        base, rate, step = (value * share for value in STRENGTH[slot])
        effect.update(atk_type=atk_type, dmg_base=exact(base * lv), dmg_r=exact(rate + step * (lv - 1), 4))
    effect["target"] = side.target
    if "double" in side.extras:
        effect.update(doulble_rate=0.96, dmg_multiple=2)  # compared with a spread of 0.904 to 1.098
    if "drain" in side.extras:
        effect["vampire"] = 0.5
    if "heal" in side.extras:
        effect["hp"] = exact(0.5 + 0.1 * lv)
    if side.buff:
        effect.update(buff_id=f"BF{side.buff}", buff_lv=lv)
        if slot != ULTIMATE:
            effect["occur_rate"] = exact((0.15 if side.buff in GROWING_BUFFS else 0.3) + 0.00425 * (lv - 1) / 3)
    return effect


def active_effects(skill, slot, lv, atk_type):
    enemies, friends = sides_of(skill)
    row = {}
    if enemies:
        row["effect_enemy"] = effect_row(enemies, slot, lv, atk_type)
    if friends:
        row["effect_self"] = effect_row(friends, slot, lv)
    if buff := (enemies or friends).buff:  # the one that the skill's tip tells of
        row["buffid_lv"] = f"BF{buff}_{lv}"
    return row


def third_person(verb):
    return verb[:-1] + "ies" if verb.endswith("y") else verb + ("es" if verb.endswith(("s", "sh")) else "s")


def description(skill, slot, atk_type):
    def named(side, squads):
        kind, rule = side.target.split("_")
        return "the hero" if side.target == "hero_self" else FIGURES[kind].format(squads[rule])

    def gives(side, whom):
        verb, rest = BUFFS[side.buff].verb.format(whom).split(" ", 1)
        return f"may {verb} {rest}" if slot != ULTIMATE else f"{third_person(verb)} {rest}"

    enemies, friends = sides_of(skill)
    deeds = []
    if enemies:
        kind = ("heavy " if slot == ULTIMATE else "") + {"p": "weapon", "m": "magic"}[atk_type]
        deeds.append(f"deals {kind} damage to {named(enemies, ENEMIES)}")
        deeds += ["may hit twice as hard"] * ("double" in enemies.extras) + ["heals the hero"] * ("drain" in enemies.extras)
        deeds += [gives(enemies, "them")] if enemies.buff else []
    if friends:
        heals = "heal" in friends.extras
        deeds += [f"heals {named(friends, FRIENDS)}"] * heals
        deeds += [gives(friends, "them" if heals else named(friends, FRIENDS))] if friends.buff else []
    sentence = " and ".join(filter(None, (", ".join(deeds[:-1]), deeds[-1]))) + "."
    return "At full anger: " + sentence if slot == ULTIMATE else sentence[0].upper() + sentence[1:]


def skill_rows():
    for _, id, pattern, *_ in heroes() + creeps():
        for place, (slot, skid) in enumerate(skill_ids(id).items()):
            for lv in range(1, SKILL_LEVELS.get(skid, USUAL_LEVELS) + 1):
                if slot == PASSIVE:
                    bonuses = {name: exact(rate * lv) for name, rate in pattern["passive"].items()}
                    effects = {"effect_self": {**bonuses, "target": "team_self"}}
                else:
                    effects = active_effects(SKILLS[id][place], slot, lv, pattern["atk_type"])
                name = {"name": f"name_{skid}"} if slot in ANNOUNCED else {}
                yield f"{skid}_{lv}", {"skid": skid, "lv": lv, "type": slot, **name, **effects}


def buff_rows():
    for number, buff in BUFFS.items():
        id = f"BF{number}"
        for lv in range(1, GROWING_BUFFS.get(number, USUAL_LEVELS) + 1):
            row = {"buff_id": id, "buff_lv": lv, "type": "state" if "state" in buff.fields else "buff", "name": buff.label,
                   "describe": f"skill_desc_{id}", "stack_limit": 1, "pp_lv": 5, "attack": True, "move": True, "skill": True,
                   "attacked_react": True, "display": 1, "t_time": 0, "special_effect": "single", **buff.fields}
            if number in GROWING_BUFFS:
                row["effect"] = {name: -exact(0.001 * (lv - 1) - value) for name, value in row["effect"].items()}
            yield f"{id}_{lv}", row


def texts():
    for _, id, pattern, *_ in heroes():
        for (slot, skid), skill in zip(skill_ids(id).items(), SKILLS[id]):
            yield f"desc_{skid}", description(skill, slot, pattern["atk_type"])
    for number, buff in BUFFS.items():
        yield f"skill_desc_BF{number}", buff.label
        yield f"hero_sk_BF{number}", buff.tip


def atk_params_rows():
    for lv in range(1, 101):
        yield f"h{lv}", {"atk_params": 20 * lv, "grade": 1, "lv": lv, "type": "hero"}
    for grade in range(1, GRADES + 1):
        for lv in range(1, LEVELS + 1):
            yield f"s{grade}_{lv}", {"atk_params": 300 * grade + 100 * (lv - 1), "grade": grade, "lv": lv, "type": "soldier"}


ANGER = {"hero_initial_anger": 500, "attack_hero_anger": 100, "be_attacked_hero_anger": 50,
         "be_attacked_soldier_anger": 10, "kill_hero_anger": 450, "kill_soldier_anger": 25}

if __name__ == "__main__":
    write("skill", dict(skill_rows()))
    write("skill_buff", dict(buff_rows()))
    write("skill_atk_params", dict(atk_params_rows()))
    write("fight_constant", {name: {"shuzhi": value} for name, value in ANGER.items()})
    replace_texts("hero", dict(texts()))
