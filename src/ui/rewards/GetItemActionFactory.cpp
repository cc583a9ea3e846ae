/*
 * Makes nodes that already carry their flight: the caller only adds them to a parent whose
 * coordinates are those of the screen, and they remove themselves after landing. Whole rewards go
 * another way, as a `GainReward` that is queued on the scene.
 */
#include "ui/rewards/GetItemActionFactory.h"

#include "engine/Engine.h"
#include "engine/nodes/Sprite.h"
#include "ui/icons/QVIcons.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

namespace GetItemActionFactory {

namespace {

Vec2 middle() { return engine().screen().at(anchor::centre); }

/// It leaps up before it goes.
void fly(Node& node, Vec2 to, const Flight& flight, std::function<void()> landed = {}) {
    // With the default flight the node waits 0.5 seconds, leaps 80 up in 0.1 and flies for 0.3, so
    // it is gone after 0.9 seconds.
    node.setPosition(flight.from.value_or(middle()));
    node.run(act::sequence({
        act::wait(0.5f),
        act::moveBy(0.1f, {0, 80}).easeIn(0.2f),
        act::moveTo(flight.seconds, to).easeIn(3),
        act::call([landed = std::move(landed)] {
            // `landed` is empty by default, and calling an empty `std::function` throws.
            if (landed) landed();
        }),
        act::remove(),
    }));
}

}  // namespace

std::unique_ptr<Node> createActionNode(const std::string& item, double count, Flight flight, bool hasBg) {
    auto icon = createIcon({.id = item, .num = count}, {.hasBg = hasBg});
    fly(*icon, {middle().x, 0}, flight);
    return icon;
}

std::unique_ptr<Node> createUnlockActionNode(const std::string& image, Vec2 to, Flight flight,
                                             std::function<void()> done) {
    auto picture = std::make_unique<Sprite>(image);
    fly(*picture, to, flight, [done = std::move(done)] {
        // Sent before `done`, so the callback runs after the main screen has been told.
        _GSN(UPDATE_MAINUI_BUTTON{});
        if (done) done();
    });
    return picture;
}

void createActionNodes2(const std::vector<std::string>& codes, double count) {
    Data rewards = Data::list();
    // The list form with "id" and "num" keeps codes that occur twice, which a map keyed by code
    // could not.
    for (const std::string& code : codes) rewards.append(Data::map({{"id", code}, {"num", count}}));
    gSceneMgr->getScene().openViewSeq(GainReward{.rewards = rewards, .noFrame = true, .toGuild = true});
}

void showGainRewardView() {
    gSceneMgr->getScene().getUILayer().make<Sprite>("gainReward_bg.png").setPosition(middle());
}

}  // namespace GetItemActionFactory

void queueReward(Data rewards) {
    if (gSceneMgr->hasScene()) gSceneMgr->getScene().openViewSeq(GainReward{std::move(rewards)});
}
