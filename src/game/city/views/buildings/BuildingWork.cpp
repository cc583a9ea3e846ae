/*
 * Brings three nodes at a building in line with its state: scaffolding, count-down bar and button.
 * refresh compares what should stand with what does, and makes or removes only the difference. The
 * bar's timer listener calls refresh again, so one call after a change is enough for as long as
 * that bar stands. The nodes are held weakly, and an empty handle means that none stands.
 */
#include "game/city/views/buildings/BuildingWork.h"

#include "core/Timer.h"
#include "engine/nodes/Sprite.h"
#include "game/city/BuildingTable.h"
#include "game/city/construction/BuildQueues.h"
#include "game/city/construction/WorkHelp.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/buildings/ColdTimeBar.h"
#include "game/city/views/buildings/WorkBtn.h"
#include "game/guild/GuildMessages.h"
#include "ui/effects/AnimationManager.h"

namespace {

struct Part {
    const char* animation;
    Vec2 place;
    bool mirrored = false;
};

/// Castle and wall are built at their gates.
std::unique_ptr<Node> createScaffolding(const std::string& build_id) {
    static const Part usual[] = {{"buildcreate", {}},
                                 {"buildActTree", {-140, 50}},
                                 {"buildActTree", {140, 50}, true},
                                 {"buildActIron", {-60, 90}},
                                 {"buildActIron", {80, 90}, true}};
    static const Part atGate[] = {{"buildActDoor", {}},
                                  {"buildActTree", {-10, 110}},
                                  {"buildActTree", {240, 150}, true},
                                  {"buildActIron", {80, 150}},
                                  {"buildActIron", {180, 220}, true}};
    auto node = std::make_unique<Node>();
    // B1 and B2 share the parts of atGate, but B1 alone has the whole set shifted.
    if (build_id == "B1") node->setPosition({30, -40});
    for (const Part& part : build_id == "B1" || build_id == "B2" ? atGate : usual) {
        auto& sprite = node->add(gAnimation->getPlayingAnimation(part.animation));
        sprite.setPosition(part.place);
        if (part.mirrored) sprite.setScale({-1, 1});
    }
    return node;
}

// With a free time of 300 seconds, 240 left gives Free, while 301 left goes on to the question of
// help. A building that isn't worked on gets there too, so the Help button isn't tied to a
// construction.
std::optional<WorkBtn::Kind> buttonFor(const Building& building) {
    if (building.isWorkedOn()) {
        const double left = gTimer->getCountDown(BuildQueues::timerOf(building));
        if (left <= 0) return {};  // finished early; it ends with the next tick
        if (left <= BuildQueues::getFreeColdTime()) return WorkBtn::Kind::Free;
    }
    if (canAskForHelp(building)) return WorkBtn::Kind::Help;
    return {};
}

/// At the foot of the building, or above the buttons of a ring that lie there. The wall's is clear of its
/// ring.
Vec2 barPlace(const BuildingBase& node) {
    if (node.building().build_id == building::wall) return {60, 90};
    return node.isSelected() ? Vec2{15, 100} : Vec2{20, -30};
}

}  // namespace

void BuildingWork::refresh() {
    const Building& building = owner_.building();
    if (!building.isWorkedOn() && scaffolding_) scaffolding_->remove();
    if (building.isWorkedOn() && !scaffolding_)
        scaffolding_ = owner_.add(createScaffolding(building.build_id), 1);

    // The bar is exchanged before it is placed and filled, since a new one has neither its place
    // nor its figures yet.
    if (const CountDown wanted = wantedCountDown(); wanted != shown_) showBar(wanted);
    if (bar_) {
        bar_->setPosition(barPlace(owner_));
        bar_->show(gTimer->getCountDown(shown_.timer_id), gTimer->getTotalCount(shown_.timer_id));
    }
    showButton();
}

// A construction hides a running job's count-down; once it ends, the next refresh finds the job.
// If nothing runs, timer_id is empty, and showBar stops after removing the old bar.
BuildingWork::CountDown BuildingWork::wantedCountDown() const {
    const Building& building = owner_.building();
    if (building.isWorkedOn())
        return {BuildQueues::timerOf(building),
                building.isUpgrading() ? "upgrade_icon.png" : "build_icon.png", 0.8f};
    if (const auto job = owner_.runningJob()) return {job->timer_id, job->icon, 0.6f};
    return {};
}

void BuildingWork::showBar(const CountDown& countDown) {
    shown_ = countDown;
    if (bar_) bar_->remove();
    if (countDown.timer_id.empty()) return;
    bar_ = owner_.getUILayer().make<ColdTimeBar>(countDown.icon, countDown.iconScale);
    bar_->setName("countDown");
    // Tied to the bar's scope, so the listening ends with the bar and a replaced one leaves no
    // second listener behind.
    gTimer->addEventListener(countDown.timer_id, bar_->scope(), [this](const auto&) { refresh(); });
}

void BuildingWork::showButton() {
    const auto kind = buttonFor(owner_.building());
    // An empty kind differs from each kind of button, so this also removes one that is no longer
    // wanted.
    if (button_ && button_->kind() != kind) button_->remove();
    constexpr int overMarkers = 1;
    if (kind && !button_)
        button_ = owner_.getUILayer().add(std::make_unique<WorkBtn>(owner_, *kind), overMarkers);
}

bool BuildingWork::pressButton() {
    if (!button_) return false;
    // Who has no guild and taps the building wants its ring; the offer of a guild stays on the button.
    if (button_->kind() == WorkBtn::Kind::Help && !isInGuild()) return false;
    button_->press();
    return true;
}
