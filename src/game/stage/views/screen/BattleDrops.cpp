/*
 * Shows the loot of beaten teams and keeps the top bar's counters in step with it. When the clock
 * reports a removed team, the entries of its record fall on the field as boxes or coins, and the
 * totals are counted again from the battle's teams. Boxes count at once, while gold waits in
 * `lyingGold_` until its coins take off. A skipped battle drops nothing and goes straight to the
 * totals.
 */
#include "game/stage/views/screen/BattleDrops.h"

#include "battle/BattleBase.h"
#include "engine/nodes/Sprite.h"
#include "game/stage/views/field/BattleFieldView.h"
#include "game/stage/views/screen/BattleClock.h"
#include "game/stage/views/screen/BattleTopBar.h"
#include "ui/effects/AnimationManager.h"
#include "ui/rewards/HarvestView.h"

namespace {

constexpr const char* gold = "G";

bool hasDropped(const battle::TeamInfo& team) { return team.removed && team.record && team.camp == 2; }

std::unique_ptr<Sprite> makeBox() {
    auto box = std::make_unique<Sprite>("button_reward_box_can_open.png");
    box->setScale(0.7f);
    return box;
}

}  // namespace

BattleDrops::BattleDrops(const battle::BattleBase& battle, BattleClock& clock, BattleFieldView& field,
                         BattleTopBar& bar)
    : battle_(battle), field_(field), bar_(bar) {
    clock.happened.connect(scope(), [this](const battle::BattleEvent& event) {
        if (event.as<battle::event::TeamRemoved>()) teamDropItem(battle_.team(event.team));
    });
    clock.skipped.connect(scope(), [this] {
        // With no gold held back, the next count takes in the loot of all beaten teams.
        lyingGold_.clear();
        showCounts();
    });
}

void BattleDrops::teamDropItem(const battle::TeamInfo& team) {
    if (!hasDropped(team)) return;
    for (const auto& [id, count] : team.record->item) {
        if (id != gold)
            dropBox(team.no);
        else if (count > 0)
            dropGold(team.no, double(count));
    }
    showCounts();
}

void BattleDrops::dropGold(battle::TeamNo team, double amount) {
    constexpr float lies = 1;
    // Must come before `teamDropItem` counts, or the gold would show on the counter while it still
    // lies on the field.
    lyingGold_.insert(team);
    Node& coins = field_.addBehind(team, std::make_unique<Sprite>(Picture{}));
    const auto fly = [this, team, amount, &coins] {
        make<HarvestView>(
            gold, amount, [from = coins.screenPosition()] { return from; }, bar_.goldPlace());
        lyingGold_.erase(team);
        showCounts();
    };
    // The call runs before the removal, as `fly` still reads the coins' place on the screen.
    coins.run(act::sequence(
        {act::play(gAnimation->getAnimation("DropGold")), act::wait(lies), act::call(fly), act::remove()}));
}

void BattleDrops::dropBox(battle::TeamNo team) {
    constexpr Vec2 fall{0, -200};
    constexpr float tilt = 10, tiltSeconds = 0.05f;
    const Action rock = act::sequence({act::rotateTo(tiltSeconds, -tilt), act::rotateTo(tiltSeconds, tilt)});
    Node& box = field_.addBehind(team, makeBox());
    // Starts 200 above its resting place, so the fall ends there: for a y of 300 it goes from 500
    // back to 300.
    box.setPosition(box.position() - fall);
    box.run(act::sequence({act::moveBy(0.5f, fall), act::repeat(5, rock),
                           act::call([this, &box] { flyBox(box.screenPosition()); }), act::remove()}));
}

void BattleDrops::flyBox(Vec2 from) {
    Node& box = add(makeBox());
    box.setPosition(from);
    box.run(act::sequence({act::wait(0.3f), act::moveTo(0.5f, bar_.boxPlace()), act::remove()}));
}

void BattleDrops::showCounts() {
    double coins = 0, items = 0;
    for (const battle::TeamInfo& team : battle_.teams()) {
        if (!hasDropped(team)) continue;
        for (const auto& [id, count] : team.record->item) {
            if (id != gold)
                items += double(count);
            else if (count > 0 && !lyingGold_.contains(team.no))
                coins += double(count);
        }
    }
    bar_.showDrops(coins, items);
}
