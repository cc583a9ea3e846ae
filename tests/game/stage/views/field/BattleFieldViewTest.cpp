/*
 * Tells a battle field single events by hand and checks what can then be seen of its figures,
 * buffs, arrows, numbers and skill steps. The rules mostly stand still, so tellTeam and tellFigure
 * are the source of events while game.pass moves the animations on. Results are read back from the
 * node tree by name, and filters from the shaders in the draw calls. The wall and monster test and
 * the closing clash let the rules run as well, and the clash compares the field with them second
 * by second.
 */
#include "base/LoggedText.h"
#include "core/DebugSwitches.h"
#include "core/SystemSetting.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Pictures.h"
#include "engine/text/Label.h"
#include "engine/widgets/Bar.h"
#include "game/stage/settings/BattleSetMgr.h"
#include "game/stage/views/field/AnimationBase.h"
#include "game/stage/views/field/BattleNumbers.h"
#include "game/stage/views/field/FieldKit.h"
#include "game/stage/views/field/TestField.h"

#include <set>

namespace event = battle::event;
using enum battle::TEAM_STATES;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

/// Two teams far apart: H1 with three bowmen against CH1 with three footmen.
class Field : public TestField {
protected:
    // The own camp is entered first and each side has one squad, so the two teams get these
    // numbers.
    static constexpr battle::TeamNo own = 1, enemy = 2;

    Field() { start({{2, "H1", "S2", 3}}, {{2, "CH1", "C1", 3}}); }

    battle::FigureNo soldierOf(battle::TeamNo no) { return rules->team(no).soldiers.front(); }
    battle::FigureNo heroOf(battle::TeamNo no) { return rules->team(no).hero; }
    // The tests rely on the front of getAllAlive being the same figure as soldierOf gives. Ask
    // anew after a death, as the front may then be another figure.
    BattleHumanView& soldier() { return *team(own).getAllAlive().front(); }
    // The part of the texture that is drawn now: equal parts at two moments mean that the
    // animation has not moved on. It relies on the body being the figure's first child; if that
    // were no Sprite, the cast would throw.
    static Rect frameOf(const BattleHumanView& figure) {
        return dynamic_cast<const Sprite&>(*figure.children().front()).picture().part;
    }
    void addBuff(const char* id) { tellTeam(own, event::BuffAdded{rules->tables().getBuffInfoById(id)}); }
    // With wasLast false the buff loses one stack and goes on; with true its signs must go.
    void endBuff(const char* id, bool wasLast = true) {
        tellTeam(own, event::BuffEnded{rules->tables().getBuffInfoById(id), false, wasLast});
    }
    /// As "font text".
    std::vector<std::string> numbers() {
        std::vector<std::string> shown;
        for (const Node* node : shownIn("numbers")) {
            const auto& number = dynamic_cast<const BattleNumbers::Number&>(*node);
            shown.push_back(number.font() + " " + number.text());
        }
        return shown;
    }
};

// Draws the tree into a list without any display, so that a test can count the calls and look at
// their state.
DrawList drawn(Node& field) {
    DrawList list;
    list.begin({.screen = {1920, 1080}, .width = 1920, .height = 1080, .texturesInCall = 1});
    field.drawTree(list, {}, {});
    return list;
}

// Looks at the whole field, so a filter on any one figure is enough. A test that expects false
// needs every figure to be without one.
bool showsAFilter(Node& field) {
    return std::ranges::any_of(drawn(field).calls(), [](const auto& call) { return call.state.shader; });
}

}  // namespace

TEST_F(Field, AStrikeIsNotBrokenByAHitAndEndsInStandingOrRunning) {
    const battle::FigureNo no = soldierOf(own);
    tellFigure(no, event::StateGiven{ATTACK});
    // A hit has an animation of its own, but it must not replace a strike that is under way.
    tellFigure(no, event::Hurt{1, 9, 10});
    EXPECT_EQ(soldier().getPlaying(), ATTACK);
    game.pass(1s);
    EXPECT_EQ(soldier().getPlaying(), STAND);

    // The fall covers the first part of the walk. After 1.5 s the walk of 2 s is not over, so the
    // soldier gets up into RUN and not STAND; after 2.5 s he has reached slot 15.
    tellFigure(no, event::WalkBegun{15, 2});
    tellTeam(enemy, event::SkillHit{.target = own, .targetFalls = true});
    EXPECT_EQ(soldier().getPlaying(), FALL);
    // A blow that makes its target fall throws the soldiers down but leaves the hero on his feet.
    EXPECT_EQ(team(own).hero()->getPlaying(), STAND);
    game.pass(1.5s);
    EXPECT_EQ(soldier().getPlaying(), RUN);
    game.pass(1s);
    EXPECT_EQ(soldier().position(), placeOfSlot(15));
}

TEST_F(Field, AnIcedSoldierStaysStillThroughAnUltimateAndThawsToFallAndFade) {
    const battle::FigureNo no = soldierOf(enemy);
    // A Weak reference, because the view is deleted at the end of this test and the last check is
    // that it has gone empty.
    const Weak<BattleHumanView> iced = team(enemy).getAllAlive().front();
    tellFigure(no, event::Frozen{true});
    iced->ice();
    const Rect pose = frameOf(*iced.get());
    // An ultimate pauses and resumes all teams. Resuming must not set an iced figure moving again.
    field->pauseTeams(true);
    field->resumeTeams();
    // Half a second of hits, one in each of 15 frames; any of them could start an animation and
    // change the pose.
    for (int frame = 0; frame < 15; ++frame) {
        tellFigure(no, event::Hurt{1, 9, 10});
        game.pass(1s / 30.0);
        ASSERT_EQ(frameOf(*iced.get()), pose);
    }
    EXPECT_TRUE(showsAFilter(*field));

    tellFigure(no, event::Died{});
    // Death takes the ice off at once, before the fall. The body then falls, is fading after 4 s
    // and is deleted by the fifth second.
    EXPECT_FALSE(showsAFilter(*field));
    const Rect upright = frameOf(*iced.get());
    game.pass(4s);
    EXPECT_NE(frameOf(*iced.get()), upright);
    EXPECT_LT(iced->opacity(), 255);
    game.pass(1s);
    EXPECT_FALSE(iced);
}

TEST_F(Field, TheLastOfATeamFallWhereTheyStoodAfterItHasLeft) {
    const Weak<BattleHumanView> hero = team(enemy).hero();
    // Kept as a screen position, because the figure moves to another parent when its team leaves
    // and position() would then count from a different origin.
    const Vec2 stood = hero->screenPosition();
    for (const battle::FigureNo no : rules->team(enemy).soldiers) tellFigure(no, event::Died{});
    tellFigure(heroOf(enemy), event::Died{});
    // The team is removed while its last figures are still falling, so they have to outlive their
    // team's node.
    game.pass(0.1s);
    tellTeam(enemy, event::TeamRemoved{});
    game.pass(1s);
    EXPECT_THAT(all("team2"), IsEmpty());
    // Three soldiers and the hero.
    ASSERT_THAT(shownIn("fallen"), SizeIs(4));
    EXPECT_LT(length(hero->screenPosition() - stood), 90);
}

TEST_F(Field, ACastRaisesCasterAndTargetsAboveTheMaskAndOnlyTheHeroMoves) {
    field->pauseTeams(true);
    field->showCast({.team = own, .enemyTargets = {enemy}, .playingTime = 1}, true);
    // Both poses are taken after the pause and the cast, so a later difference comes from the
    // animation that runs in spite of the pause.
    const Rect heroPose = frameOf(*team(own).hero()), soldierPose = frameOf(soldier());
    game.pass(0.4s);
    EXPECT_NE(frameOf(*team(own).hero()), heroPose);
    EXPECT_EQ(frameOf(soldier()), soldierPose);
    // The mask lies between the teams: whoever takes part in the cast is drawn above it, the
    // others are darkened beneath it.
    EXPECT_GT(team(enemy).order(), all("mask").at(0)->order());
    EXPECT_TRUE(all("gathering").at(0)->isInside(team(own))) << "it would be dark under the mask";

    field->resumeTeams();
    // The rules may send STAND while the hero is still casting; the cast has to play to its end
    // before he stands.
    tellFigure(heroOf(own), event::StateGiven{STAND});
    EXPECT_EQ(team(own).hero()->getPlaying(), SKILL);
    EXPECT_THAT(all("mask"), IsEmpty());
    // Outside a cast a team is drawn by its cell's x, so raising it for the mask must be undone.
    EXPECT_EQ(team(enemy).order(), rules->team(enemy).cell.x);

    game.pass(1s);
    EXPECT_EQ(team(own).hero()->getPlaying(), STAND);
    // With this setting on, the hero's own body is hidden and the skill's usual steps are left out
    // while the ultimate plays, here for 0.5 s.
    gSystemSetting->set(setting::battleLordSkillAni, true);
    const Node& body = *team(own).hero()->children().front();
    tellTeam(own, event::UltimateBegun{.playingTime = 0.5});
    tellTeam(own, event::SkillFlies{rules->tables().getSkillInfoById("SK503_H1"), enemy});
    EXPECT_FALSE(body.isVisible());
    EXPECT_THAT(shownIn("steps"), IsEmpty());
    game.pass(0.6s);
    EXPECT_TRUE(body.isVisible());
}

TEST_F(Field, EachHitShowsASoldiersBarForTwoSecondsAnew) {
    constexpr int heroBars = 2;
    EXPECT_THAT(shownIn("bloodCon"), SizeIs(heroBars));
    // The second hit comes at 1.5 s, when the first bar has half a second left. At 3 s the bar is
    // still there, so the hit has started the two seconds anew; at 3.7 s, which is 2.2 s after the
    // last hit, it is gone.
    for (int hit = 0; hit < 2; ++hit) {
        tellFigure(soldierOf(own), event::Hurt{1, 9, 10});
        game.pass(1.5s);
        EXPECT_THAT(shownIn("bloodCon"), SizeIs(heroBars + 1));
    }
    game.pass(0.7s);
    EXPECT_THAT(shownIn("bloodCon"), SizeIs(heroBars));
    gSystemSetting->set(setting::battleShowSoldierHp, true);
    // The setting shows everyone's bar at once: two teams of three soldiers and a hero.
    EXPECT_THAT(shownIn("bloodCon"), SizeIs(8));
}

TEST_F(Field, NumbersTipsAndPuffsFollowTheHitAndTheSettings) {
    using Texts = std::vector<std::string>;
    // Amounts are rounded up, so 7.1 shows as 8 and 12.2 as 13. A dodge gives a tip but neither
    // number nor puff. A soldier's wounds show nothing by default, though his healing does.
    const struct {
        battle::FigureNo figure;
        battle::BattleEvent::What what;
        Texts numbers;
        std::size_t tips, puffs;
    } cases[] = {
        {heroOf(enemy), event::Hurt{40, 1, 9, battle::Outcome::Crit}, {"battle_orange.fnt 40"}, 1, 1},
        {heroOf(own), event::Hurt{7.1, 1, 9}, {"battle_red.fnt 8"}, 0, 1},
        {heroOf(own), event::Hurt{0, 1, 9, battle::Outcome::Dodge}, {}, 1, 0},
        {soldierOf(own), event::Hurt{40, 1, 9}, {}, 0, 0},
        {soldierOf(own), event::Healed{12.2, 1, 9}, {"battle_green.fnt 13"}, 0, 0},
    };
    for (const bool isOn : {true, false}) {
        gBattleSetMgr->set(BattleSwitch::showDropBlood, isOn);
        for (const auto& each : cases) {
            // The row's index, so that a failure names its case.
            SCOPED_TRACE(&each - cases);
            tellFigure(each.figure, each.what);
            game.pass(0.1s);
            EXPECT_EQ(numbers(), isOn ? each.numbers : Texts());
            EXPECT_THAT(shownIn("tips"), SizeIs(isOn ? each.tips : 0));
            EXPECT_THAT(shownIn("spurts"), SizeIs(isOn ? each.puffs : 0));
            // With the 0.1 s above this makes 0.8 s, enough for a row's signs to vanish before the
            // next row counts its own.
            game.pass(0.7s);
        }
    }
}

TEST_F(Field, HitsOnOneFigureMakeRoomForEachOtherAndEqualOnesShowOnce) {
    using enum battle::Outcome;
    // The second Aegis hit of 3 equals the first and adds nothing, which leaves the numbers 334,
    // 3, 90 and 45. The two Crit hits differ in number but share one tip, so the tips are Crit and
    // Aegis; a plain hit has none.
    for (const auto& [amount, outcome] :
         {std::pair{334.0, Crit}, {3, Aegis}, {3, Aegis}, {90, Crit}, {45, Plain}})
        tellFigure(heroOf(enemy), event::Hurt{amount, 1, 9, outcome});
    game.pass(0.3s);
    for (const auto& [layer, count] : {std::pair{"numbers", 4}, {"tips", 2}}) {
        const std::vector<Node*> shown = shownIn(layer);
        ASSERT_THAT(shown, SizeIs(count));
        // Every pair must be more than 25 apart, or the texts would cover each other.
        for (const Node* one : shown)
            for (const Node* other : shown)
                EXPECT_TRUE(one == other || length(one->position() - other->position()) > 25) << layer;
    }
}

TEST_F(Field, ArrowsLeaveTwoAFrameAndAreUsedAgain) {
    for (int volley = 0; volley < 2; ++volley) {
        // All six shots are told in the same frame; the field holds them back and lets two go with
        // each frame, hence 2, 4 and 6.
        for (int arrow = 0; arrow < 6; ++arrow)
            tellFigure(soldierOf(own), event::ShotLoosed{enemy, soldierOf(enemy)});
        for (const int flying : {2, 4, 6}) {
            game.pass(1s / 30.0);
            EXPECT_THAT(shownIn("arrows"), SizeIs(flying));
        }
        // This reference is still used after the arrow has landed. That works because a landed
        // arrow is hidden and kept for the next shot, not deleted.
        const Node& arrow = *shownIn("arrows").front();
        game.pass(0.3s);
        EXPECT_LT(arrow.rotation(), 0) << "it points upwards";
        game.pass(3s);
        EXPECT_THAT(shownIn("arrows"), IsEmpty());
        // Arrows aim 30 above the point where the target stands.
        const Vec2 chest = team(enemy).placeOf(*team(enemy).getAllAlive().front()) + Vec2{0, 30};
        EXPECT_LT(length(arrow.position() - chest), 1);
    }
    // Twelve shots in two volleys needed six nodes, so the second volley used those of the first.
    EXPECT_THAT(all("arrows").at(0)->children(), SizeIs(6));
}

TEST_F(Field, OnePositionShowsOneBuffUntilItsLastStackEnds) {
    addBuff("BF25");
    addBuff("BF25");
    endBuff("BF25", false);
    // One of two stacks has ended, so all four figures of the team still carry the sign.
    EXPECT_THAT(all("Buff_25"), SizeIs(4));
    addBuff("BF19");
    // BF19 has taken the position by now. The late end of BF25 must not clear the sign of its
    // successor.
    endBuff("BF25");
    EXPECT_THAT(all("Buff_25"), IsEmpty());
    EXPECT_THAT(all("Buff_19"), SizeIs(4));

    tellFigure(soldierOf(own), event::Died{});
    game.pass(1s);
    // The dead soldier's sign goes with him, the other three figures keep theirs.
    EXPECT_THAT(all("Buff_19"), SizeIs(3));
    endBuff("BF19");
    EXPECT_THAT(shownIn("buffUpCon"), IsEmpty());

    addBuff("BF5");
    EXPECT_THAT(shownIn("buffUpCon"), SizeIs(1 + 3)) << "the banner and its other look";
    addBuff("BF20");
    // A shield that is used up loses its sign by this event, without a BuffEnded for BF20.
    tellTeam(own, event::Absorbed{.shieldIsGone = true});
    endBuff("BF5");
    EXPECT_THAT(shownIn("buffUpCon"), IsEmpty());
}

TEST_F(Field, FiltersAndFloatingEndWithTheirBuffs) {
    addBuff("BF8");
    EXPECT_TRUE(showsAFilter(*field));
    endBuff("BF8");
    EXPECT_FALSE(showsAFilter(*field));

    const Vec2 ground = soldier().screenPosition();
    addBuff("BF26");
    game.pass(0.5s);
    // The figure floats about 80 above the ground, with room for its movement up and down.
    EXPECT_NEAR(soldier().screenPosition().y, ground.y + 80, 10);
    // The floating team's bars are hidden and the enemy's container is the one left.
    EXPECT_THAT(all("bloodCon"), SizeIs(1));
    endBuff("BF26");
    EXPECT_EQ(soldier().screenPosition(), ground);
    EXPECT_THAT(all("bloodCon"), SizeIs(2));

    // With the switch off a buff that would bring a filter is shown without it.
    gBattleSetMgr->set(BattleSwitch::showBuffEffect, false);
    addBuff("BF22");
    EXPECT_FALSE(showsAFilter(*field));
}

TEST_F(Field, AScriptsStepStartsFliesAndLastsAsItsRowSays) {
    using Step = battle::ScriptStep;
    const auto stepOf = [](const char* id, auto change) {
        Step step;
        step.id = id;
        change(step);
        return step;
    };
    // A flying step covers 100 a second, so the 200 between caster and target take 2 s.
    const auto flying = [&](auto change) {
        return stepOf("MH1_skill_tra", [&](Step& step) {
            step.action = Step::Action::Move;
            step.speed = 100;
            change(step);
        });
    };
    // A straight step follows its own angle instead of heading for the target. Facing BACK it
    // rises to (100, 100) in a second. Facing FRONT the turn pose takes over: the start shifts by
    // its deltax of 10 and the way leads down, from (10, 0) to (110, -100).
    const Step slanted = flying([](Step& step) {
        step.straight = true, step.rotation = -75, step.next = 12;
        step.turn = battle::StepPose{.rotation = 105, .deltax = 10};
    });
    constexpr auto back = battle::TEAM_DIRECTION::BACK, front = battle::TEAM_DIRECTION::FRONT;
    // Each row gives the start, the place after one second and the length. The caster is at (0, 0)
    // and the target at (200, 0). Fire_hit stays on the target, and its six repeats take 2 s
    // together.
    const struct {
        Step step;
        battle::TEAM_DIRECTION dir;
        Vec2 start, afterOneSecond;
        float duration;
    } cases[] = {
        {stepOf("Fire_hit", [](Step& step) { step.pos = Step::Pos::Target, step.repeatTimes = 6; }),
         back,
         {200, 0},
         {200, 0},
         2},
        {flying([](Step& step) { step.deltay = 130; }), back, {0, 130}, {100, 130}, 2},
        {flying([](Step& step) {
             // This startPos counts from the target: the step begins 400 above it at (200, 400)
             // and comes down at 100 a second, so it is at 300 after one second and lands after
             // four.
             step.startPos = {0, 400};
         }),
         back,
         {200, 400},
         {200, 300},
         4},
        {flying([](Step& step) { step.action = Step::Action::MoveBezier; }), back, {}, {62.5, 150}, 2},
        {slanted, back, {}, {100, 100}, 0.5},
        {slanted, front, {10, 0}, {110, -100}, 0.5},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(&each - cases);
        const Weak<AnimationBase> step =
            field->make<AnimationBase>(each.step, SkillFlight{{}, {200, 0}, each.dir, "H1", 3}, true);
        // Read before any time passes, so the step must have its place as soon as it is made.
        EXPECT_EQ(step->position(), each.start);
        EXPECT_FLOAT_EQ(step->getDuration(), each.duration);
        game.pass(1s);
        EXPECT_LT(length(step->position() - each.afterOneSecond), 8);
        // 4.2 s in all, longer than the longest row of 4 s, so each step must have deleted itself.
        game.pass(3.2s);
        EXPECT_FALSE(step);
    }
    // A step whose id has no animation lasts no time, so nothing waits for it.
    EXPECT_EQ(field->make<AnimationBase>(stepOf("nothing", [](Step&) {}), SkillFlight{}, true).getDuration(),
              0);
}

TEST_F(Field, AnUltimatePlaysItsSideTracksAfterTheirDelays) {
    tellTeam(own, event::SkillFlies{rules->tables().getSkillInfoById("SK503_H1"), enemy});
    // The main track starts with the event. The side track is not there at 0.5 s but shows three
    // steps at 0.9 s.
    EXPECT_THAT(all("MH1_skill_prepare"), SizeIs(1));
    game.pass(0.5s);
    EXPECT_THAT(all("MH1_skill_tra"), IsEmpty());
    game.pass(0.4s);
    EXPECT_THAT(all("MH1_skill_tra"), SizeIs(3));
    game.pass(2s);
    EXPECT_THAT(shownIn("steps"), IsEmpty());
}

TEST_F(Field, AWallAndAMonsterCountDownAndLeave) {
    // The teams stay where they are, so that no fight disturbs the wall and the monster.
    rules->setSwitches({.noMove = true});
    const battle::TeamNo wall = rules->addWall({.row = 1, .column = 40, .hp = 100, .time = 3});
    const battle::TeamNo monster = rules->addMonster({.row = 3, .column = 40, .heroId = "H1"});
    fight(35);
    EXPECT_EQ(dynamic_cast<Label&>(*team(monster).child("countDown")).text(), "00:14");
    // Told to the field alone; the rules still have the wall at full health. 75 of 100 makes the
    // bar's share 0.75.
    tellTeam(wall, event::WallHurt{25, 75, 100});
    fight(1);
    EXPECT_EQ(dynamic_cast<Bar&>(*all("blood").at(0)).share(), 0.75f);
    EXPECT_THAT(numbers(), testing::ElementsAre("battle_red.fnt 25"));
    // 466 frames in all, about 15.5 s, by which time both countdowns have run out.
    fight(430);
    EXPECT_THAT(all("countDown"), IsEmpty());
}

TEST_F(Field, TheDevelopersSwitchesLogEachStrikeThatHurtsAndShowHitPoints) {
    log::openFile(engine().writableFolder());
    for (const bool isOn : {false, true}) {
        for (const char* name : {"OPEN_BATTLE_TEST_LOG", "showBlood"}) gDebug->set(name, isOn);
        // Of the four strikes one may be logged. With the switches off neither 0 nor 7 is written;
        // with them on the 0 is still left out and the 12 is written.
        for (const double damage : {0, isOn ? 12 : 7})
            tellFigure(soldierOf(own), event::Struck{enemy, soldierOf(enemy), 4, 5, damage});
        tellFigure(soldierOf(own), event::Hurt{1, 9, 10});
        EXPECT_EQ(game.tree().find("\"9/10\"") != std::string::npos, isOn);
    }
    // Closed before it is read, so that all that was logged is in the file.
    log::closeFile();
    const std::string logged = loggedText(engine().writableFolder());
    EXPECT_THAT(logged, testing::HasSubstr("####ATTACK: S2(4) -> C1(5) = 12"));
    // The first and the last find are the same place, so there is exactly one such line.
    EXPECT_EQ(logged.find("####ATTACK"), logged.rfind("####ATTACK"));
}

TEST_F(TestField, AClashIsHeardAndDrawnInFewCallsAndASkipLeavesItsLastState) {
    start({{1, "H4", "S3"}, {2, "H8", "S1"}, {5, "H23", "S2"}, {4, "H1", "S4"}},
          {{1, "CH1", "C1"}, {2, "CH5", "C5"}, {5, "CH8", "C2"}});
    // Bars and numbers for all soldiers as well, which makes the limit on draw calls harder to
    // keep.
    gSystemSetting->set(setting::battleShowSoldierHp, true);
    gSystemSetting->set(setting::battleShowSoldierHurt, true);
    // The rules keep teams that have left and mark them as removed; the field no longer has them,
    // so they are passed over.
    const auto expectTheRulesTeams = [&] {
        for (const battle::TeamInfo& info : rules->teams()) {
            if (info.removed) continue;
            EXPECT_THAT(team(info.no).getAllAlive(), SizeIs(info.soldiers.size() + (info.hero ? 1 : 0)));
            EXPECT_EQ(team(info.no).cell(), info.cell);
        }
    };
    const auto pictures = [] {
        std::set<std::string> names;
        for (const Pictures::Entry& entry : engine().pictures().describe()) names.insert(entry.name);
        return names;
    };
    // Taken once the field is built: a name that turns up later is a picture the loading list
    // forgot and the fight had to fetch.
    const auto loaded = pictures();
    for (int second = 0; second < 20; ++second) {
        fight(30);
        expectTheRulesTeams();
        // The limit grows with the number of teams and not of figures, so the figures of a team
        // have to share their calls.
        ASSERT_LE(drawn(*field).calls().size(), rules->teams().size() + 3) << second;
    }
    for (const std::string& name : pictures()) EXPECT_TRUE(loaded.contains(name)) << name;
    for (const char* sound : {"_move", "soldier_1_atk", "_atked", "die_man", "hero/MH4_atk", "_3_prepare"})
        EXPECT_THAT(game.sound.played, testing::Contains(testing::Field(&RecordingSound::Played::path,
                                                                        testing::HasSubstr(sound))));

    // The events of this run gather in heard_ and are not shown. The field must take its last
    // state from the rules themselves.
    rules->runToEnd();
    field->showLastState();
    expectTheRulesTeams();
    // Time for the falls, fades and numbers that were under way at the skip to end.
    game.pass(5s);
    const auto standing = std::ranges::count(rules->teams(), false, &battle::TeamInfo::removed);
    EXPECT_THAT(all("humanCon"), SizeIs(standing));
    EXPECT_THAT(shownIn("numbers"), IsEmpty());
}
