#!/usr/bin/env python3
"""The groups of `guide_mb` that lead through the main tasks of the guide line, and their lines.

A group asks for its task's state whenever it begins or the player is back in the city. Offered: a line, and
the task is accepted. Accepted: the taps. Complete: a line, and the task is handed in.
"""

import rows

STEPS_PER_GROUP = 50  # the group of the task 12 begins with G600; the story's steps lie below the first group
STEWARD = 10015
COMPLETE = 3  # a task's state
WIDE, CLOSE = 1, 2  # styles of the hole
TAVERN, FARM, BARRACKS = 6, 74, 43  # slots


class Group:
    def __init__(self, number):
        self.number, self.task = number, f"MQ_{number}"
        self.rows, self.texts = {}, {}
        # Their rows are written last, but other steps name them.
        self.entry, self.offer, self.work, self.praise = (self.step(None) for _ in range(4))

    def step(self, parent, action=None, param=None, on=None, key=None, **more):
        """Follows its parent's end, or waits from then on for the triggers `on`. Without a parent and
        triggers it runs only when a branch chooses it."""
        key = key or f"G{self.number * STEPS_PER_GROUP + len(self.rows)}"
        row = {"depend": parent} if parent else {} if on else {"noInit": 1}
        row["recordId"] = f"recordId_{self.number}"
        if triggers := on or (parent and {"GuideStepComplete": parent}):
            row |= {"triggerEvent": list(triggers), "triggerParam": list(triggers.values())}
        if action:
            row["action"] = action
        if param is not None:
            row["actionParam"] = param
        self.rows[key] = row | more
        return key

    def say(self, parent, topic, text, speaker=STEWARD, **more):
        content = f"guide_dialog_{self.task}_{topic}"
        self.texts[content] = text
        line = {"content": content, "dir": "left" if speaker == STEWARD else "right", "id": speaker, "name": speaker}
        return self.step(parent, "showGuideDlg", [line], **more)

    def ask(self, parent, **more):
        return self.step(parent, "checkTaskState", [self.task, self.offer, self.work, self.praise], **more)

    def look_at(self, slot):
        return self.step(None, "moveToGrid", slot, key=self.work)

    def tap(self, parent, control, style=WIDE, **more):
        return self.step(parent, "clickRect", [control, style, 1], **more)

    def tap_new(self, parent, control, style=WIDE):
        """A control that the step before brings onto the screen."""
        return self.tap(parent, control, style, on={"RegisteredControl": control})

    def tap_until(self, parent, control, event, clicks_then=False, **more):
        """A tap that the `event` makes needless."""
        return self.step(parent, "clickRectWaitEvent", [control, event, WIDE, 1, int(not clicks_then)], **more)

    def once_complete(self, parent, action=None, param=None):
        """Runs at once if the task is complete by its parent's end."""
        return self.step(parent, action, param, on={"TaskComplete": self.task}, checkMethod="checkMainTaskState",
                         checkParam=[self.task, COMPLETE, "doAction", "doNothing"])

    def after_click(self, tap):
        """A check runs before its parent's click is delivered, so a step without action lies between."""
        return self.once_complete(self.step(tap))

    def until_complete(self, parent, taps):
        """Takes the taps back when the task is complete, whether by them or by itself."""
        told = self.once_complete(parent, "dispatchEvent", self.task)
        return self.step(told, "removeStep", taps)

    def since(self, key):
        keys = list(self.rows)
        return keys[keys.index(key):]


# --- The taps of each kind of task. They begin with the step `work`, and give the step after which the group
# asks for the task's state again.

def build(building, slot):
    def taps(group):
        camera, place = group.look_at(slot), f"CityGrid_{slot}"
        # After a restart the building may be under way, and this tap finishes it.
        first = group.tap_until(camera, place, group.task)
        wheel = group.step(first, "selectBuildId", building, on={"EnterView": "view_building"})
        order = group.tap(group.tap(wheel, "btn_build_ok"), "btn_build_imed", CLOSE)
        group.tap_until(order, place, group.task, on={"CameraComplete": "null"})
        return group.until_complete(camera, group.since(first))
    return taps


def harvest(group):
    return group.after_click(group.tap(group.look_at(FARM), f"CityGrid_{FARM}"))


def recruit(button):
    def taps(group):
        step = group.tap(group.look_at(TAVERN), f"CityGrid_{TAVERN}")
        reveal = "btn_tavern_click_continue"
        step = group.step(group.tap_new(step, button), "clickRectFree", [reveal, 1], on={"RegisteredControl": reveal})
        return group.after_click(group.tap_new(step, "btn_tavern_confirm"))
    return taps


def fight(stage, hero, place, advice, look=None):
    """With `look`, the hero first has the player look at the enemy's ranks."""
    def taps(group):
        step = group.tap(None, "task_main_rend", CLOSE, key=group.work)
        for control in (f"btn_battlefield_{stage}", "btn_enter_dungeon"):
            step = group.tap_new(step, control, CLOSE)
        step = group.step(step, on={"EnterView": "view_FormationPreWarView"})
        if look:
            step = group.tap(group.say(step, "look", look, hero), "btn_enemyF", CLOSE)
            step = group.tap_new(step, "btn_back_warF")
        # After a battle that was broken off he stands there already.
        step = group.say(step, "place", advice, hero, checkMethod="checkHeroPlaced",
                         checkParam=[hero, "closeMe", "doNothing"])
        challenge = group.tap(group.step(step, "moveHeroToPos", [hero, place]), "btn_warF_challenge", CLOSE)

        unmask = group.step(challenge, "maskClose", on={"EnterView": "view_battle_main"})
        group.tap(challenge, f"battle_hero_skill_btn_{hero}", CLOSE, on={"PowerFull": hero})
        group.tap(challenge, "btn_battle_confirm", on={"EnterView": "view_BattleResultView"})
        return group.step(challenge, "removeStep", group.since(unmask), on={"EnterCity": "null"})
    return taps


def press_wear_button(group, hero):
    """The large button of the hero's screen wears all, and promotes once all is worn."""
    step = group.tap_new(group.tap(None, "btn_hero", key=group.work), f"btn_hero_list_{hero}", CLOSE)
    return group.tap_new(step, "btn_quickWear", CLOSE)


def wear(hero):
    return lambda group: group.tap(group.after_click(press_wear_button(group, hero)), "btn_hero_close")


def promote(hero):
    def taps(group):
        return group.tap(group.tap_new(press_wear_button(group, hero), "btn_quickLvUp_confirm"), "btn_hero_close")
    return taps


def train(group):
    step = group.tap(group.look_at(BARRACKS), f"CityGrid_{BARRACKS}")
    return group.after_click(group.tap_new(group.tap_new(step, "btn_enter_build_3"), "btn_camp_train"))


def collect_soldiers(group):
    camera, place, trained = group.look_at(BARRACKS), f"CityGrid_{BARRACKS}", "trained"
    first = group.tap_until(camera, place, group.task)
    hurry, pay = "btn_enter_build_4", "btn_barracks_diamond_quick"
    ring = group.tap_until(first, hurry, trained, on={"RegisteredControl": hurry})
    # Once the training is over, the prompt's button only closes it.
    prompt = group.tap_until(ring, pay, trained, clicks_then=True, on={"RegisteredControl": pay})
    told = group.step(first, "dispatchEvent", trained, on={"TrainComplete": "S1"})
    group.tap_until(group.step(told, "removeStep", [ring, prompt]), place, group.task)
    return group.until_complete(camera, group.since(first))


def gather(group):
    """Who can't reach the map has the same tap on the task, which then gathers for him."""
    online, offline = (group.tap(None, "task_main_rend", CLOSE) for _ in range(2))
    group.step(None, "checkSocket", [online, offline], key=group.work)
    group.ask(group.after_click(offline))
    step = group.tap_new(online, "click_TileSprite", CLOSE)
    for control in ("btn_gather", "btn_march_quick"):
        step = group.tap_new(step, control, CLOSE)
    march = group.tap(step, "btn_march_go", CLOSE)
    home = group.tap(group.after_click(march), "btn_menu_city_entry", CLOSE)
    return group.step(home, on={"EnterCity": "null"})


def nothing(group):
    """The server counts the task as done when it is accepted."""
    return group.once_complete(group.step(None, key=group.work))


# The task's number, its taps, the line that offers it and the line that ends it.
LINE = [
    (10, build("B11", 45), "We saved our people, my lord, but not our treasury. Build a gold mine, so that we can pay our way.",
     "The first gold is coming up. It will pay for heroes and their training."),
    (11, build("B3", 73), "Every roof and every wall needs timber. Build a lumber camp outside the gate.",
     "The saws are singing. Now we have wood to build with."),
    (12, harvest, "Hungry people build nothing. The farm is ripe, so let us bring the harvest in.",
     "The barns are filling. Look in on your fields often, for they hold only so much."),
    (20, recruit("btn_tavern_gold_one"), "Soldiers follow only a hero. Let us see who waits in the tavern.",
     "Tamsin held the field when the old city fell. With her we can strike back."),
    (30, fight("BR1_1", "H21", 2, "I cannot fight from the sidelines. Drag me onto the field!",
               "First let us see who stands in our way. Tap their ranks!"),
     "Raiders have closed the road to our fields. Send Tamsin to clear it.",
     "The road is safe again. Each victory brings gear for your heroes."),
    (40, wear("H21"), "Gear is of no use in a chest. Let Tamsin wear what we have won.",
     "Now she looks like a captain. Every piece makes her stronger."),
    (50, build("B7", BARRACKS), "A hero needs soldiers behind her. Build barracks to train them.",
     "The barracks stand, and the first volunteers are at the door."),
    (51, train, "Empty barracks guard nobody. Train infantry to fill the ranks.",
     "The drill has begun. It goes on even while you are away."),
    (60, collect_soldiers, "We need those soldiers today. Your diamonds can end their drill at once.",
     "The new soldiers have fallen in. Your heroes will lead them from now on."),
    (71, recruit("btn_tavern_diamond_one"), "One hero cannot guard every road. The tavern's finer table draws finer guests.",
     "Perrin has joined us. He is eager to show what he can do."),
    (74, fight("BR1_2", "H16", 5, "An archer is safest behind his friends. Drag me into the second row!"),
     "Raiders hold the old mill, and our grain with it. Let Perrin drive them out.",
     "The mill turns again. There will be bread this winter."),
    (78, recruit("btn_tavern_gold_one"), "Word of your victories has spread. Another hero is asking for you in the tavern.",
     "With Gorran we are a band of three. The raiders will think twice now."),
    (80, fight("BR1_3", "H12", 1, "Let their blows fall on my shield. Drag me into the front row!"),
     "The raiders are setting fire to the harvest. Stop them before it is lost!",
     "The fires are out. The farmers will not forget this."),
    (100, gather, "Our fields alone cannot feed an army. Send foragers into the country.",
     "The foragers are on their way. They are all our soldiers, so let them come home before the next battle."),
    (110, promote("H21"), "Tamsin wears all the gear of her rank. Promote her, and she will grow stronger still.",
     "A rank well earned. Each new rank asks for new gear."),
    (151, nothing, "The camp has become a town, my lord. Its people want to know whom they follow.",
     "Tell us your name, and the heralds will carry it through the land."),
]


def write_group(group, parent, taps, offer, praise):
    """Gives the step on whose end the next group begins."""
    if parent:
        group.ask(parent, key=group.entry, on={"GuideStepComplete": parent, "EnterCity": "null"})
    else:
        # Without a record the first group starts at any main task, and must not hold who is past it.
        group.ask(None, key=group.entry, on={"EnterCity": "null"}, checkMethod="checkMainTaskCompleted",
                  checkParam=[group.task, "removeMe", "doNothing"])
    group.say(None, "offer", offer, key=group.offer, isRecord=1)
    group.ask(group.step(group.offer, "acceptTask", group.task))
    group.ask(taps(group))
    step = group.say(None, "praise", praise, key=group.praise, isRecord=1)

    is_last = group.number == LINE[-1][0]
    if is_last:
        step = group.step(step, "giveName")
    step = group.step(step, "getTaskReward", group.task)
    # The reward's pop-up would cover what comes next.
    step = group.step(step, on={"ExitView": "view_GainRewardView"})
    if is_last:
        step = group.step(step, "removeStep", ["G1"])  # still waits for the story if the player saw none
        step = group.step(group.step(step, "maskClose"), guideOver=1)
    return step


def main():
    first_led = LINE[0][0] * STEPS_PER_GROUP
    table = {key: row for key, row in rows.read("guide_mb").items() if int(key[1:]) < first_led}
    texts, parent = {}, None
    for number, *content in LINE:
        group = Group(number)
        parent = write_group(group, parent, *content)
        assert len(group.rows) <= STEPS_PER_GROUP
        table |= group.rows
        texts |= group.texts
    rows.write("guide_mb", table)
    rows.replace_texts("guideline", texts)


if __name__ == "__main__":
    main()
