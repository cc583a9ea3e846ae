#!/usr/bin/env python3
"""Writes what a battle shows: the frame tables, the trajectories, the skill scripts and the looks of buffs.

The scripts also time the skills: a change to a lead-in, or to a main step up to the hit, changes battles."""

from army import SOLDIERS
from hero import CREEPS, HEROES, SHOOTERS, skill_ids
from rows import write

FACINGS = ("front", "back")
BOSSES = [f"BCH{number}" for number in range(14, 19)]

# --- Frames of each action. A blow lands after 12 frames.
SOLDIER_ACTIONS = {"stand": 12, "run": 12, "attack": 17, "hurt": 5, "dead": 9, "float": 24}
HERO_ACTIONS = {"stand": 16, "run": 12, "attack": 21, "hurt": 6, "dead": 11, "skill": 24}
BOSS_ACTIONS = {**HERO_ACTIONS, "run": 24, "hurt2": 10, "skill2": 36}

# Frames of an effect, by the end of its name; and the effects that differ, or that no script names.
USUAL_FRAMES = {"prepare": 16, "tra": 4, "hit": 12, "under": 12}
EFFECT_FRAMES = {
    "MH1_attack_tra": 1, "MH1_skill_hit": 8, "MH1_skill3_hit": 7, "MH1_skill3_under": 9,
    "MH4_skill_hit_front": 37, "MH4_skill_hit_back": 37, "MH8_skill_hit": 26, "MH8_skill_under": 26,
    "MH17_skill3_tra_front": 25, "MH17_skill3_tra_back": 25, "MH29_skill_tra_front": 27, "MH29_skill_tra_back": 27,
    "MH29_skill_hit2": 1, "MH30_attack_tra_front": 4, "MH30_attack_tra_back": 4, "MCH12_attack_tra": 8,
    "MBCH14_BCH14_skill_hit": 16, "MBCH15_BCH15__attack_hit": 8, "MBCH15_BCH15_skill_hit": 16, "MBCH16_skill_hit": 16,
    "MBCH17_skill_hit": 16, "MBCH18_skill_hit": 19, "skill_hit_stand": 18, "SK14_skill_hit": 18,
}
BUFF_FRAMES = {
    1: (1, 2, 3, 4, 6, 7, 11, 16, 18, 20, 23, 27, 29, 32, 34, 35, 36, 38, 39, 42, "banner", "halo"),
    6: (22, 30, 37, 41), 10: (26,), 18: (5, 9, 10, 12, 13, 14, 15, 17, 19, 24, 25, 28, 31, 40), 30: (33,),
}
LORD_FRAMES = {
    1: {"tra": 5, "under": 10}, 2: {"hit": 14}, 3: {"hit": 15}, 4: {"hit": 9, "tra": 14}, 5: {"hit": 5}, 6: {"hit": 17},
    7: {"hit": 12}, 8: {"hit": 9}, 9: {"hit": 30}, 10: {"hit": 22}, 11: {"hit": 30}, 12: {"hit": 22, "under": 23},
    13: {"hit": 23}, 14: {"hit": 20, "under": 25}, 15: {"hit": 22},
}
GENERAL_FRAMES = {
    "gasGathering": 16, "Physics_hit": 10, "Fire_hit": 8, "Ice_hit": 8, "Holy_hit": 7, "Thunder_hit": 7, "General_hit": 7,
    "Posion_hit": 6, "Blood_hit": 6, "Soil_hit": 5, "Dark_hit": 5, "Soldeadr_attack": 1, "Soldeadr_magic": 1,
}

# --- By hero: the general hit of his normal attack and first skill, and the pattern of each skill's script.
LOOKS = {
    "H1": "Fire bolt own own", "H2": "Physics bolt burst fall", "H3": "Ice bolt burst rain",
    "H4": "Physics burst burst own", "H5": "Soil burst burst fall", "H6": "Posion bolt bolt fall",
    "H7": "Holy burst own burst", "H8": "Soil burst burst burst", "H9": "Physics bolt arc bolt",
    "H10": "Fire volley bolt rain", "H11": "Thunder burst burst fall", "H12": "Soil burst burst fall",
    "H13": "Posion burst burst burst", "H14": "Holy bolt burst burst", "H15": "Ice burst burst own",
    "H16": "Physics bolt bolt rain", "H17": "Ice burst turned own", "H18": "Posion bolt burst fall",
    "H19": "Blood arc arc arc", "H20": "Physics burst burst burst", "H21": "Holy burst burst burst",
    "H22": "Thunder burst burst fall", "H23": "Thunder bolt burst rain", "H24": "Soil burst burst fall",
    "H25": "Blood bolt fall burst", "H26": "Physics bolt bolt arc", "H27": "Fire burst burst burst",
    "H28": "Physics burst burst burst", "H29": "Thunder fall burst turned", "H30": "Blood bolt fall burst",
    "H31": "Fire burst burst rain",
    "CH1": "Physics burst burst", "CH2": "Ice burst burst", "CH3": "Soil burst burst", "CH4": "Blood bolt rain",
    "CH5": "Soil burst burst", "CH6": "Holy burst burst", "CH7": "Physics bolt rain", "CH8": "Dark bolt burst",
    "CH9": "Posion arc burst", "CH10": "Posion bolt fall", "CH11": "Blood burst burst", "CH12": "Fire bolt fall",
    "CH13": "Fire bolt arc",
}
ATTACK_SPEEDS = {"H1": 1200, "H2": 1000, "H3": 1200, "H6": 1200, "H9": 1200, "H16": 1200}  # all others 800
BORROWED_FLIGHTS = {"H30": "MH30_attack_tra_back", "CH13": "MCH12_attack_tra"}
# The effects of a slot begin with the model and this; the ultimate's are the plain ones.
EFFECT_OF_SLOT = {1: "skill2", 2: "skill3", 3: "skill"}
LEAD_INS = {1: 8, 2: 12, 3: 16}
FELLING = ("SK518_H4", "SK538_H8", "SK553_H11", "SK563_H13", "SK638_H28")
FORCEFUL = ("SK503_H1", "SK548_H10", "SK573_H15")


# --- Steps. An effect that flies is drawn pointing right, and turned for a caster who faces front.
def at_target(id, **more):
    return {"id": id, "pos": "target", "layer": 1, **more}


def hit(id, frames=1, **more):
    return at_target(id, hit_trigger=frames, **more)


def under(id, **more):
    return at_target(id, layer=0, **more)


def flight(id, speed, **more):
    return {"id": id, "action": "move", "speed": speed, "layer": 1, "rotation": -30, "turn": {"rotation": 150}, **more}


def from_above(id, deltax=0):
    return flight(id, 3000, startPos={"x": -280, "y": 1000}, deltax=deltax, rotation=74,
                  turn={"rotation": 106, "startPos": {"x": 280, "y": 1000}})


def beside(*scripts):
    """Sub-scripts, from pairs of a delay and steps."""
    return {str(number): {"delay": delay, "steps": [{}, *steps]} for number, (delay, steps) in enumerate(scripts, 2)}


# --- Patterns: the steps after the lead-in, from the beginning of the effects' names and the hit's name.
def bolt(name, blow):
    return {"steps": [flight(name + "_tra", 1200), hit(blow)]}


def turned(name, blow):
    return {"steps": [{"id": name + "_tra_back", "action": "move", "speed": 900, "layer": 1,
                       "turn": {"id": name + "_tra_front"}}, hit(blow)]}


def arc(name, blow, speed=900, height=300):
    return {"steps": [{"id": name + "_tra", "action": "move_bezier", "speed": speed, "bezierY": height, "layer": 1},
                      hit(blow, next=12), under(name + "_under")]}


def burst(name, blow):
    return {"steps": [under(name + "_under", next=0), hit(blow, 5)]}


def fall(name, blow):
    return {"steps": [from_above(name + "_tra"), hit(blow, next=0), under(name + "_under")]}


def rain(name, blow):
    later = [(delay, [from_above(name + "_tra", deltax), at_target(blow, deltax=deltax)])
             for delay, deltax in ((0.1, -60), (0.2, 60), (0.4, 20))]
    return {"steps": [from_above(name + "_tra"), hit(blow)], **beside(*later)}


def volley(name, blow):
    def arrow(number):
        return flight(name + "_tra", 1500, deltay=12 * (number * 3 % 8), **({} if number == 5 else {"straight": True}))

    return {"steps": [arrow(1), hit(blow)], **beside(*((round(0.05 * (n - 1), 2), [arrow(n)]) for n in range(2, 9)))}


def fireball(deltay, **more):
    return flight("MH1_skill_tra", 2000, deltay=deltay, **more)


PATTERNS = {pattern.__name__: pattern for pattern in (bolt, turned, arc, burst, fall, rain, volley)}
# The scripts that follow no pattern, with their lead-ins.
OWN_SCRIPTS = {
    "SK502_H1": (16, {"steps": [at_target("MH1_skill3_hit", next=0, sound="MH1_2.mp3"),
                                under("MH1_skill3_under", hit_trigger=6)]}),
    "SK503_H1": (12, {"steps": [{"id": "MH1_skill_prepare", "next": 15, "pos": "self", "layer": 1}, fireball(130),
                                hit("Fire_hit", deltay=130)],
                      **beside((0.65, [fireball(20, sound="MH1_3.mp3"), at_target("MH1_skill_hit")]),
                               (0.75, [fireball(70), at_target("Fire_hit", deltay=70)]))}),
    "SK518_H4": (16, {"steps": [hit("MH4_skill_hit_back", 23, next=23, turn={"id": "MH4_skill_hit_front"})]}),
    "SK532_H7": (12, {"steps": []}),
    "SK573_H15": (16, {"steps": [flight("MH15_skill_tra", 900), hit("MH15_skill_hit", repeatTimes=2)]}),
    "SK583_H17": (16, arc("MH17_skill", "MH17_skill_hit", speed=500, height=400)),
    "SK3001_SH1": (8, {"steps": [{"id": "MSH1_attack_back", "hit_trigger": 12, "layer": 0, "pos": "self",
                                  "turn": {"id": "MSH1_attack_front"}}]}),
}


def general_hit(hero):
    return LOOKS[hero].split()[0] + "_hit"


def script_rows():
    scripts = {}
    for hero, look in LOOKS.items():
        for (slot, skill), pattern in zip(skill_ids(hero).items(), look.split()[1:]):
            name = f"M{'CH12' if hero == 'CH13' else hero}_{EFFECT_OF_SLOT[slot]}"
            blow = general_hit(hero) if slot == 1 else name + "_hit"
            scripts[skill] = OWN_SCRIPTS[skill] if pattern == "own" else (LEAD_INS[slot], PATTERNS[pattern](name, blow))
    for skill, (lead_in, script) in {**scripts, **OWN_SCRIPTS}.items():
        yield skill, {**script, "steps": [{"next": lead_in}, *script["steps"]],
                      **({"physics": "fall"} if skill in FELLING else {}), **({"force": 50} if skill in FORCEFUL else {})}


def attack_rows():
    for hero in SHOOTERS:
        flying = BORROWED_FLIGHTS.get(hero, f"M{hero}_attack_tra")
        yield f"M{hero}", [{"id": flying, "speed": ATTACK_SPEEDS.get(hero, 800)}, {"id": general_hit(hero)}]


def animations_in(value):
    """Every `id` within a script or a trajectory."""
    if isinstance(value, dict) and "id" in value:
        yield value["id"]
    for inner in value.values() if isinstance(value, dict) else value if isinstance(value, list) else ():
        yield from animations_in(inner)


def figure_frames(models, actions):
    return {f"{model}_{action}_{facing}": num for model in models for action, num in actions.items() for facing in FACINGS}


def buff_looks():
    """Where each buff shows. "BF35" doesn't."""
    places = {"head": (1, 6, 10, 17, 19, 24, 25, 27, 28, 38, 39), "body": (9, 12, 13, 14, 15, 22, 23, 30, 31), "feet": (42,),
              "team_under": (2, 7, 11, 16, 18, 26, 29, 32, 34), "team_up": (3, 4, 5, 20, 33, 36, 37, 40, 41)}
    looks = {number: {"animationId": f"Buff_{number}", "pos": pos} for pos, numbers in places.items() for number in numbers}
    looks.update({8: {"filter": True, "func": "gold"}, 21: {"filter": True, "func": "petrifaction"}})
    for numbers, more in (
        ((1,), {"animationId": "Buff_brokenArmor"}), ((38,), {"animationId": "Buff_24"}), ((39,), {"animationId": "Buff_25"}),
        ((6, 24, 38), {"deltax": 10}), ((10,), {"deltax": 5}), ((3, 4), {"deltax": -20}), ((20,), {"deltax": -40}),
        ((1, 3, 4, 6, 10, 20, 24, 27, 38), {"deltay": 20}),
        ((2, 7, 11, 16, 18), {"flash": True}), ((3, 4, 20), {"flashUp": True}),
        ((13,), {"func": "slowDown", "removefunc": "spdRecover"}), ((26,), {"func": "floating"}),
        ((22,), {"deltay": 50, "filter": True, "func": "ice"}),
        ((5,), {"animationId": "Totems_banner", "other": {"animationId": "Buff_5", "pos": "body", "deltay": 20}}),
    ):
        for number in numbers:
            looks[number].update(more)
    return {f"BF{number}_1": looks[number] for number in sorted(looks)}


def falls(count):
    """A figure falls at one of several paces, and then lies still."""
    def order(pace):
        return [min(1 + step * pace, 11) for step in range(15)]

    return {"fall": [{"name": "dead", "order": order(1 + way % 4)} for way in range(count)]}


def write_frames(table, frames):
    write(table, {id: {"num": num} for id, num in frames.items()})


def main():
    scripts, attacks = dict(script_rows()), dict(attack_rows())
    heroes = [f"MH{n}" for n in range(1, len(HEROES) + 1)] + [f"MCH{n}" for n in range(1, len(CREEPS) + 1)] + ["MSH1"]
    hero_frames = {**figure_frames(heroes, HERO_ACTIONS), **figure_frames([f"M{id}" for id in BOSSES], BOSS_ACTIONS)}
    soldiers = [f"{kind}{n}" for kind in ("blue_MS", "red_MS", "MC") for n in range(1, SOLDIERS + 1)]
    named = set(animations_in([scripts, attacks])) - {*hero_frames, *GENERAL_FRAMES, *EFFECT_FRAMES}
    effects = {**{id: USUAL_FRAMES[id.split("_")[-1]] for id in named}, **EFFECT_FRAMES}
    buffs = {f"Buff_{name}": num for num, names in BUFF_FRAMES.items() for name in names}

    write("SkillAnimationConfig", scripts)
    write("AttackAnimationConfig", attacks)
    write("skill_buff2", buff_looks())
    write("SplitStates", {"soldier": falls(10), "hero": falls(8)})
    write_frames("HeroAnimationConfig", hero_frames)
    write_frames("SoldierAnimationConfig", figure_frames(soldiers, SOLDIER_ACTIONS))
    write_frames("EffectAnimationConfig", dict(sorted(effects.items())))
    write_frames("BuffAnimationConfig", {**dict(sorted(buffs.items())), "绝对伤害Buff_immune": 1})
    write_frames("LordAnimationConfig",
                 {f"Lord_SK{n}_skill_{kind}": num for n, kinds in LORD_FRAMES.items() for kind, num in kinds.items()})
    write_frames("GeneralAnimationConfig", GENERAL_FRAMES)


if __name__ == "__main__":
    main()
