/*
 * Walks figures over the city map and plays their animations. moveSequence() or follow() sets the
 * route, walk() turns it into one sequence of turns and moves, and beginSegment() changes the
 * figure when the direction changes. At the end arrive() either starts the round again or reports
 * and removes the walker. playFigure() and holdSheet() serve the parade ground and the opening
 * march as well.
 */
#include "game/army/parade/views/CitySoldier.h"

#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "game/city/views/map/CityView.h"
#include "game/formation/FormationMgr.h"
#include "game/hero/ConfigManager.h"
#include "ui/effects/AnimationManager.h"
#include "ui/scenes/AssetManager.h"

void playFigure(Sprite& sprite, const std::string& id, const char* action, const char* facing,
                const std::string& color) {
    // A new loop under this tag takes the place of the old one, while an untagged action, such as
    // the hero's run in the opening march, goes on.
    constexpr int animationTag = 1;
    const auto model = gConfig->getImgById(id);
    if (!model) return;
    const auto animation = gAnimation->getHumanAnimation(*model, action, facing, color);
    if (!animation->frames.empty()) sprite.run(act::forever(act::play(animation)), animationTag);
}

void holdSheet(Node& figure, const std::string& hero, std::function<void()> loaded) {
    auto hold =
        gFormationMgr->sheets.loadAniAsync(gAsset->getAniResName(hero), {figure.scope(), std::move(loaded)});
    figure.onEvent([hold](NodeEvent event) mutable {
        if (event == NodeEvent::Cleanup) hold.reset();
    });
}

Soldier::Soldier(WalkerOptions options) : options_(std::move(options)) {
    setName("walker");
    setPosition(options_.position);
}

void Soldier::moveSequence(WalkRoute route) {
    route_ = std::move(route);
    walk();
}

// The leader needs its route by now, for it is copied here, and the leader's own delay is added to
// this one.
void Soldier::follow(const Soldier& leader, float delay) {
    options_.id = leader.options_.id;
    options_.lv = leader.options_.lv;
    route_ = leader.route_;
    delay_ = leader.delay_ + delay;
    if (delay_ <= 0) return walk();
    after(delay_, [this] { walk(); });
}

/// One action for the whole route, so that no time is lost between its segments.
void Soldier::walk() {
    if (route_.points.empty()) return;
    std::vector<Action> steps;
    // Begins where the walker stands, so a round that starts again walks from its last point to
    // its first.
    Vec2 from = position();
    for (const Vec2 to : route_.points) {
        steps.push_back(act::call([this, direction = directionOf(to - from)] { beginSegment(direction); }));
        steps.push_back(act::moveTo(length(to - from) / options_.speed, to));
        from = to;
    }
    steps.push_back(act::call([this] { arrive(); }));
    run(act::sequence(std::move(steps)));
}

void Soldier::arrive() {
    if (route_.forever) {
        after(0, [this] { walk(); });  // not at once: a round of no length would never leave this frame
        return;
    }
    if (options_.callback) options_.callback();
    remove();
}

void Soldier::beginSegment(WalkDirection direction) {
    // Comes before the early return, because the drawing order must follow the position even when
    // the direction stays.
    setOrder(CityView::getZorderByPosY(position().y));
    // The same direction keeps its figure, whose animation then doesn't start over.
    if (std::exchange(shown_, direction) == direction) return;
    removeChildren();
    if (auto figure = createFigure(direction)) add(std::move(figure));
}

std::unique_ptr<Sprite> Soldier::createFigure(WalkDirection direction) const {
    const std::string sheet = text::of("ActSoldierMove_", options_.id, '_', options_.lv);
    const auto keyOf = [&](WalkDirection code) { return text::of(sheet, '_', int(code)); };
    // RightUp (3) without an animation borrows that of LeftUp (0) and is flipped below; with
    // neither, the walker goes on unseen.
    const WalkDirection drawn = animationTable.find(keyOf(direction)) ? direction : mirrored(direction);
    if (!animationTable.find(keyOf(drawn))) return nullptr;

    if (!options_.isAttack) {
        engine().pictures().loadSheet(sheet);
        auto figure = gAnimation->getPlayingAnimation(keyOf(drawn));
        figure->setFlipped(drawn != direction, false);
        return figure;
    }
    // A figure of the battle is drawn from behind going right, and from the front going left.
    using enum WalkDirection;
    engine().pictures().loadSheet("blue_M" + options_.id);
    auto figure = std::make_unique<Sprite>(Picture());
    playFigure(*figure, options_.id, "run", direction == LeftUp || direction == RightUp ? "back" : "front",
               "blue");
    figure->setFlipped(direction == LeftUp || direction == RightDown, false);
    return figure;
}
