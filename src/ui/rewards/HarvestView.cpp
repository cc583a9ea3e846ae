/*
 * Sends a handful of icons one after another along random curves to a counter. The constructor
 * starts the first and a timer the others; each landing plays a sound, makes the counter beat and
 * lowers `flying_`. The icon that brings it to 0 removes the whole node, so nobody else has to.
 */
#include "ui/rewards/HarvestView.h"

#include "base/Clock.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "ui/effects/AnimationManager.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/sound/MusicManager.h"

#include <map>

namespace {

float scaleOf(const std::string& id) { return id == "G" ? 0.35f : id == "GROUP_GOLD" ? 0.75f : 0.5f; }

const char* soundOf(const std::string& id) {
    static const std::map<std::string, const char*> sounds{{"G", "G_ding.mp3"},
                                                           {"I", "metal_ding_01.mp3"},
                                                           {"S", "rock_ding_01.mp3"},
                                                           {"W", "wood_ding_01.mp3"}};
    const auto found = sounds.find(id);
    return found == sounds.end() ? nullptr : found->second;
}

// Gives null both when nobody answers and when the answer holds no living control.
Node* counterOf(const std::string& id) {
    const auto counter = ask(ResourceCounter{id});
    return counter ? counter->get() : nullptr;
}

}  // namespace

// An amount of exactly 1000 still sends 5 icons; only more than that sends 10.
HarvestView::HarvestView(std::string id, double amount, std::function<Vec2()> from, std::optional<Vec2> to)
    : id_(std::move(id)),
      from_(std::move(from)),
      to_(to),
      flying_(amount > 1000 ? 10 : 5),
      random_(static_cast<std::uint64_t>(engine().clock().now() * 1000)) {
    // The sheet is loaded before the animation of the same name is asked for.
    engine().pictures().loadSheet(id_ + "_fly");
    motion_ = gAnimation->getAnimation(id_ + "_fly");
    sendOne();
    // One icon is already on its way, so 4 or 9 are left. `flying_` holds the full number from the
    // start, so early landings cannot bring it to 0 while others still have to leave.
    every(
        0.1f, [this] { sendOne(); }, flying_ - 1);
}

void HarvestView::sendOne() {
    static constexpr Vec2 fromTarget{-10, -10};
    // Drawn anew for each bend of the curve: the first lies between 40 left and 110 right of the
    // start, the second between 110 left and 40 right of the end.
    const auto aside = [this] { return float(random_.between(-110, 40)); };

    const Node* counter = counterOf(id_);
    const Vec2 usual = engine().screen().at(anchor::rightTop) - Vec2{60, 60};
    // A given target wins over the counter, and a place near the upper right corner serves when
    // there is neither.
    const Vec2 end = to_.value_or(counter ? counter->screenPosition() : usual) + fromTarget;
    const Vec2 start = from_();
    auto& icon = make<Sprite>(id_ + "_80_80.png");
    if (!motion_->frames.empty()) icon.run(act::forever(act::play(motion_)));
    icon.setPosition(start);
    icon.setScale(scaleOf(id_));
    icon.run(act::sequence(
        {act::bezierTo(0.8f, start - Vec2{aside(), 0}, end + Vec2{aside(), 0}, end).easeSineIn(),
         act::call([this] { arrive(); }), act::remove()}));
}

void HarvestView::arrive() {
    if (const char* sound = soundOf(id_)) gMusic->playEffect(sound);
    // With a given target no counter is looked up, so nothing beats.
    if (Node* counter = to_ ? nullptr : counterOf(id_))
        counter->run(act::sequence({act::scaleTo(0.05f, 1.2f), act::scaleTo(0.05f, 1)}));
    if (--flying_ == 0) remove();
}
