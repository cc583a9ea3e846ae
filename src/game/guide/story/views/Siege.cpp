/*
 * Stages the enemy's attack on the city map. Two fixed tables describe the formations and the
 * catapults; the constructor puts them on the map under their names, and `startAttack` and `Boom`
 * later find them there by the same names. From then on endless actions on the figures send out
 * missiles, which are sprites on the map that fly their way and remove themselves. These actions
 * hold pointers to the Siege and to table rows, so the Siege has to outlast them.
 */
#include "game/guide/story/views/Siege.h"

#include "base/Text.h"
#include "battle/BattleEnums.h"
#include "battle/tables/Animations.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "game/army/parade/views/CitySoldier.h"
#include "game/army/parade/views/EnemyFormation.h"
#include "game/guide/story/views/StoryCamera.h"
#include "game/hero/ConfigManager.h"
#include "ui/effects/AnimationManager.h"
#include "ui/sound/MusicManager.h"

#include <algorithm>
#include <cmath>

// A row of the table below. `way` is a move relative to `position`, and fields a row leaves out
// keep the defaults given here.
struct Siege::Troop {
    enum Role { Marches, Storms, Casts, Shoots };
    const char* name;
    const char* creep;
    Vec2 position;
    Role role;
    Vec2 way;
    float delay = 0;
    Vec2 spacing{60, 60};
    int level = 0;
};

// The names must differ, as they are the keys for finding a formation on the map. For example,
// "soldier2" waits 1 second and then marches from (2605, 480) by (-230, 110) to (2375, 590).
// "magic" and "arrowMan" have no way, since they attack from where they stand.
const Siege::Troop Siege::troops[] = {
    {"soldier1", "C1", {2425, 580}, Troop::Marches, {140, 100}},
    {"soldier2", "C3", {2605, 480}, Troop::Marches, {-230, 110}, 1},
    {"attackWall", "C5", {2785, 810}, Troop::Storms, {-250, 130}, 0, {50, 30}, 100000},
    {"soldier3", "C1", {2585, 690}, Troop::Marches, {140, 100}},
    {"magic", "C4", {2760, 580}, Troop::Casts},
    {"arrowMan", "C2", {2925, 700}, Troop::Shoots},
};

// `reach` leads from the catapult's position to the place where its stones land.
struct Siege::Catapult {
    const char* name;
    Vec2 position;
    float delay;
    Vec2 reach;
    const char* sound = nullptr;
};

// The first stone lands at (3145 - 515, 335 + 720) = (2630, 1055). One row alone names a sound, so
// the launch sound isn't played three times over.
const Siege::Catapult Siege::catapults[] = {
    {"catapult1", {3145, 335}, 0, {-515, 720}, "catapult_1.mp3"},
    {"catapult3", {3275, 425}, 0.4f, {-1085, 640}},
    {"catapult5", {3405, 530}, 0.2f, {-1585, 980}},
};

namespace {

// Higher than the level 100000 of "attackWall", so missiles and bursts are drawn above every
// formation.
constexpr int overTroops = 200000;
constexpr int animationTag = 1;
// Shared by the march and its sound, so that both end together.
constexpr float marchSeconds = 1, landingAngle = -20;

Action waitFrames(int count) { return act::wait(float(count * battle::G_ANIMATION_FRAME)); }

Action play(const char* animation) { return act::play(gAnimation->getAnimation(animation)); }

std::string modelOf(const char* creep) { return gConfig->getImgById(creep).value_or(""); }

/// The further a missile flies, the steeper it starts. `rise` is the arc's height by its width.
Action arc(Sprite& missile, Vec2 target, float seconds, float rise) {
    // The start is read from the sprite, so its position must be set before `arc` is called.
    const Vec2 start = missile.position();
    // A distance of 400 gives 28.1 + 20 = 48.1 degrees. Below about 356 it stays at 45, and from
    // 640 on at 65.
    missile.setRotation(std::clamp(45 * length(target - start) / 640, 25.f, 45.f) + 20);
    // Halfway across, raised by the width times `rise`: from (3065, 550) to (2630, 1055) with a
    // rise of 1 the point is (2847.5, 985).
    const Vec2 peak{(start.x + target.x) / 2, start.y + std::abs(start.x - target.x) * rise};
    return act::together({act::bezierTo(seconds, start, peak, target), act::rotateTo(seconds, landingAngle)});
}

/// One sound for the whole formation, which also ends when the formation goes.
void soundSteps(Node& formation) {
    Sound steps = gMusic->playEffect("soldier_6_move.mp3");
    steps.loop();
    formation.after(marchSeconds, [steps]() mutable { steps.stop(); });
    // The sound loops, and the timer above belongs to the formation; if that goes during the
    // march, this is what stops the sound.
    formation.onEvent([steps](NodeEvent event) mutable {
        if (event == NodeEvent::Cleanup) steps.stop();
    });
}

}  // namespace

Siege::Siege(Node& map) : map_(map) {
    for (const Troop& troop : troops) {
        // The pictures are loaded before the formation that shows them is built.
        engine().pictures().loadSheet(modelOf(troop.creep));
        auto& formation =
            map.add(std::make_unique<enemy_formation>(troop.creep, 3, 3, troop.spacing), troop.level);
        formation.setName(troop.name);
        formation.setPosition(troop.position);
    }
    for (const Catapult& catapult : catapults) {
        // The empty picture is a placeholder, as the animation started below supplies the frames.
        auto& sprite = map.make<Sprite>(Picture());
        sprite.setName(catapult.name);
        sprite.setPosition(catapult.position);
        sprite.run(act::forever(play("CatapultStand")), animationTag);
    }
}

// --- The formations

void Siege::startAttack() {
    for (const Troop& troop : troops) march(troop);
}

void Siege::march(const Troop& troop) {
    // The cast relies on the constructor, which put an enemy_formation under each of these names.
    // The formation must still be on the map.
    auto& formation = static_cast<enemy_formation&>(*map_.child(troop.name));
    if (troop.role == Troop::Marches)
        formation.run(
            act::sequence({act::wait(troop.delay), act::call([&formation] { soundSteps(formation); })}));

    const Action attack = act::play(gAnimation->getHumanAnimation(modelOf(troop.creep), "attack", "back"));
    for (const Weak<Sprite>& enemy : formation.getAllEnemies()) {
        Sprite& unit = *enemy.get();
        // The unit's place on the map at this moment. Missiles start from it in every round, which
        // holds because those who cast and shoot never march.
        const Vec2 place = troop.position + unit.position();
        const auto loop = [&](const char* action) {
            // The action runs after this call has ended. `troop` may be captured by reference
            // because it is a row of the static table.
            return act::call([&unit, &troop, action] { playFigure(unit, troop.creep, action, "back"); });
        };
        // A ball leaves 12 frames into each attack, while an arrow leaves when the attack
        // animation is over. The others walk once and then stay in a looped figure: those who
        // storm go on attacking, those who march stand.
        if (troop.role == Troop::Casts)
            unit.run(act::forever(act::together(
                {attack, act::sequence({waitFrames(12), act::call([this, place] { castBall(place); })})})));
        else if (troop.role == Troop::Shoots)
            unit.run(act::forever(act::sequence({attack, act::call([this, place] { shootArrow(place); })})));
        else
            unit.run(act::sequence({act::wait(troop.delay), loop("run"), act::moveBy(marchSeconds, troop.way),
                                    loop(troop.role == Troop::Storms ? "attack" : "stand")}));
    }
}

void Siege::castBall(Vec2 from) {
    // Static, so the callback below can use it after this call without capturing it. All balls fly
    // to this one point, wherever they start.
    static constexpr Vec2 gate{2600, 1060};
    auto& ball = map_.add(std::make_unique<Sprite>("magicBall5.png"), overTroops);
    ball.setFlipped(true, false);
    ball.setPosition(from + Vec2{-20, 60});
    ball.run(act::sequence(
        {act::moveTo(0.8f, gate), act::call([this] { burst("Ice_hit", gate); }), act::remove()}));
}

void Siege::shootArrow(Vec2 from) {
    auto& arrow = map_.add(std::make_unique<Sprite>("arrow_white.png"), overTroops);
    arrow.setScale(1.5f);
    arrow.setPosition(from + Vec2{-20, 50});
    // The arrow starts at (-20, 50) from the archer, so it flies (-465, 330), a distance of about
    // 570.
    arrowEffect(arrow, from + Vec2{-485, 380});
}

void Siege::arrowEffect(Sprite& arrow, Vec2 target) {
    // The speed is fixed, so the time follows from the distance. The arrow needs its position
    // before this.
    const float seconds = length(target - arrow.position()) / float(battle::G_ARROW_SPEED);
    // Mirrors the arrow but keeps its size: a scale of 1.5 becomes -1.5 across. Callers therefore
    // set a scale that is not yet mirrored.
    arrow.setScale({-arrow.scale().x, arrow.scale().y});
    arrow.run(act::sequence({arc(arrow, target, seconds, 0.5f), act::remove()}));
}

void Siege::burst(const char* animation, Vec2 place) {
    map_.add(gAnimation->getPlayAnimationOnce(animation, {}), overTroops).setPosition(place);
}

// --- The catapults

void Siege::Boom() {
    constexpr float reloadSeconds = 2;
    for (const Catapult& catapult : catapults) {
        Node& sprite = *map_.child(catapult.name);
        // The stone leaves 16 frames into the shot, and again in each round, because `launch` is
        // part of the endless action.
        const Action launch =
            act::sequence({waitFrames(16), act::call([this, &catapult] { hurl(catapult); })});
        // A round lasts as long as the longer of animation and launch, plus 2 seconds for
        // reloading.
        const Action shots = act::forever(
            act::sequence({act::together({play("CatapultAtk"), launch}), act::wait(reloadSeconds)}));
        sprite.run(act::forever(play("CatapultRun")), animationTag);
        // The delays 0, 0.4 and 0.2 make the third catapult fire before the second. The running
        // animation fills the time until then.
        sprite.after(catapult.delay, [&sprite, shots] { sprite.run(shots, animationTag); });
    }
}

void Siege::hurl(const Catapult& catapult) {
    if (catapult.sound) gMusic->playEffect(catapult.sound);
    auto& stone = map_.add(gAnimation->getPlayingAnimation("StoneFire"), overTroops);
    stone.setName("stone");
    // Above and left of the catapult; for the first one this is (3065, 550).
    stone.setPosition(catapult.position + Vec2{-80, 215});
    catapultEffect(stone, catapult.position + catapult.reach);
}

void Siege::catapultEffect(Sprite& stone, Vec2 target) {
    constexpr float speed = 1500;
    // The first catapult's stone has about 666 to fly, which takes 0.44 seconds.
    const float seconds = length(target - stone.position()) / speed;
    // The stone grows for four fifths of the flight and shrinks a little in the last fifth, as if
    // it rose towards the viewer and fell. Both parts together last as long as the arc.
    const Action swell =
        act::sequence({act::scaleTo(seconds * 0.8f, -0.8f), act::scaleTo(seconds * 0.2f, -0.6f)});
    const auto land = [this, target] {
        shakeScreen();
        gMusic->playEffect("catapult_3.mp3");
        burst("Fire_hit", target);
    };
    gMusic->playEffect("catapult_2.mp3");
    // Has the same sign as the scales in `swell`, so the stone doesn't shrink through zero and
    // flip on its way.
    stone.setScale(-0.2f);
    stone.run(act::sequence(
        {act::together({arc(stone, target, seconds, 1), swell}), act::call(land), act::remove()}));
}

void Siege::startShake(std::function<void()> done) {
    enableShake_ = true;
    shakeCbk_ = std::move(done);
}

/// A shake that would disturb a move of the camera is dropped.
void Siege::shakeScreen() {
    // The exchange comes first, so a stone that lands during a camera move uses up the request:
    // there is no shake, `shakeCbk_` isn't called, and `startShake` is needed again.
    if (!std::exchange(enableShake_, false) || map_.isActing(storyCamera::tag)) return;
    std::vector<Action> jolts;
    // The six moves add up to (0, 0), so the map ends where it was after 0.12 seconds. A changed
    // jolt must keep that sum, or each shake shifts the map.
    for (const Vec2 way : {Vec2{0, -30}, {0, 10}, {-25, -30}, {25, 10}, {20, 60}, {-20, -20}})
        jolts.push_back(act::moveBy(0.02f, way));
    if (shakeCbk_) jolts.push_back(act::call(shakeCbk_));
    // Under the camera's tag the shake itself counts as a move of the camera while it lasts.
    map_.run(act::sequence(std::move(jolts)), storyCamera::tag);
}
