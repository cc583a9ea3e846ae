/*
 * Plays the march out of the city. One sequence on the ground sends off a leader every 1.5
 * seconds, swapping the standing hero for a running one with nine soldiers; another moves the map
 * at the same time. The two don't wait for each other, and `done` hangs on the map's alone.
 */
#include "game/army/parade/views/OpeningMarch.h"

#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "game/army/parade/views/CitySoldier.h"
#include "game/army/parade/views/SoldierFormation.h"
#include "game/city/views/map/CityView.h"
#include "ui/sound/MusicManager.h"

namespace {

constexpr float speed = 200;
constexpr float secondsBetweenHeroes = 1.5f;

Action runBy(Vec2 way) { return act::moveBy(length(way) / speed, way); }

/// The hero stays where the run ends, and goes on running on the spot.
void sendHero(Node& map, const std::string& id) {
    constexpr int overEverything = 10000;
    engine().pictures().loadSheet("M" + id);
    auto& hero = map.add(std::make_unique<Sprite>("M" + id + "_stand_front_1.png"), overEverything);
    holdSheet(hero, id);
    hero.setName("marching_" + id);
    hero.setPosition({1855, 1060});
    playFigure(hero, id, "run", "back");
    // Between the two stretches the hero changes from going up to going down, so it now shows its
    // front, flipped, and gives up its place over everything.
    const auto turn = [&hero, id] {
        playFigure(hero, id, "run", "front");
        hero.setFlipped(true, false);
        hero.setOrder(0);
    };
    hero.run(act::sequence({runBy({300, 150}), act::call(turn), runBy({440, -220})}));
}

void sendSoldiers(Node& map, const std::string& kind) {
    using enum Heading;
    for (const float i : {0.f, 1.f, 2.f})
        for (const float j : {0.f, 1.f, 2.f}) {
            // A slanted block of three by three: the foremost soldier starts at (1795, 1000), the
            // last at (1695, 1000).
            const Vec2 start{1795 - 25 * (i + j), 1000 + 17.5f * (i - j)};
            createSoldier(map, {.position = start, .id = kind, .lv = 2, .speed = speed, .isAttack = true})
                .moveSequence(WalkRoute::from(start, {{RightUp, 80, 2}, {RightUp, 40}, {RightDown, 180}}));
        }
}

void movelist(Node& map, const SoldierFormation& ground, const parade::Leader& leader) {
    // The usual leaders have no figure on an empty ground, and then nothing is removed.
    if (Node* standing = ground.getHeros(ground.getHeroIndex(leader.hero))) standing->remove();
    sendHero(map, leader.hero);
    sendSoldiers(map, leader.kind);
}

void followWithCamera(Node& map, std::function<void()> done) {
    constexpr Vec2 first{-350, -175}, second{-87.5f, 87.5f};
    // Both moves take this time, about 2 seconds, so the shorter second one is slower. The map
    // goes left, which sends the view to the right.
    const float seconds = length(first) / speed;
    Sound steps = gMusic->playEffect("soldier_7_move.mp3");
    steps.loop();
    // For a map that goes before its sequence has ended, and with it the call that stops the
    // sound.
    map.onEvent([steps](NodeEvent event) mutable {
        if (event == NodeEvent::Cleanup) steps.stop();
    });
    const auto end = [steps, done = std::move(done)]() mutable {
        steps.stop();
        if (done) done();
    };
    map.run(act::sequence({act::moveBy(seconds, first), act::moveBy(seconds, second), act::call(end)}));
}

}  // namespace

void startAttackMonster(CityView& map, SoldierFormation& ground, std::function<void()> done) {
    const auto& standing = ground.getLoginHeroList();
    std::vector<Action> departures;
    for (const parade::Leader& leader : standing.empty() ? parade::usualLeaders() : standing) {
        departures.push_back(act::call([&map, &ground, leader] { movelist(map, ground, leader); }));
        departures.push_back(act::wait(secondsBetweenHeroes));
    }
    ground.run(act::sequence(std::move(departures)));
    followWithCamera(map, std::move(done));
}
