/*
 * Sends a coach across the map once and lets its animation stop on arrival. The sign rides along
 * because it hangs on the same moving holder.
 */
#include "game/city/views/map/SoldierResReward.h"

#include "engine/nodes/Sprite.h"
#include "game/city/CityMessages.h"
#include "ui/effects/AnimationManager.h"
#include "ui/screens/NotificationCenter.h"

namespace {

// The way is about 509 long, so in 8 seconds the coach makes some 64 a second.
constexpr Vec2 start{3316.4f, 630}, halt{2860, 855};
constexpr float seconds = 8;

}  // namespace

SoldierResReward::SoldierResReward() {
    setName("coach");
    Node& holder = make<Node>();
    holder.setPosition(start);
    auto& coach = holder.add(gAnimation->getPlayingAnimation("city_coach"));
    // Stops the coach's own actions only; the holder has arrived by then.
    holder.run(act::sequence({act::moveTo(seconds, halt), act::call([&coach] { coach.stopAll(); })}));

    auto& sign = holder.add(std::make_unique<Sprite>("100x100.png"), 2);
    sign.setName("coachSign");
    sign.align(anchor::bottom, {0, 100});
    sign.setScale(0.8f);
    sign.make<Sprite>("city_reward_normal.png")
        .setPosition({sign.size().width / 2, sign.size().width / 2 + 30});
    sign.setSwallows(false);
    sign.onTap([] { _GSN(SHOW_BROKEN_CITY_COMPENSATE_VIEW{}); });
}
