#include "game/city/views/buildings/BuildingWork.h"

#include "core/Timer.h"
#include "engine/nodes/Sprite.h"
#include "game/city/BuildQueues.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/buildings/ColdTimeBar.h"
#include "game/city/views/buildings/FreeBuildBtn.h"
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
    if (build_id == "B1") node->setPosition({30, -40});
    for (const Part& part : build_id == "B1" || build_id == "B2" ? atGate : usual) {
        auto& sprite = node->add(gAnimation->getPlayingAnimation(part.animation));
        sprite.setPosition(part.place);
        if (part.mirrored) sprite.setScale({-1, 1});
    }
    return node;
}

}  // namespace

bool BuildingWork::refresh() {
    const Building& building = owner_.building();
    if (!building.isWorkedOn()) {
        end();
        return false;
    }
    if (!bar_) begin();
    bar_->show(building.need_time, gTimer->getTotalCount(BuildQueues::timerOf(building)));
    if (!freeBtn_ && building.need_time <= BuildQueues::getFreeColdTime())
        freeBtn_ = owner_.getUILayer().make<FreeBuildBtn>(owner_);
    return true;
}

void BuildingWork::begin() {
    const Building& building = owner_.building();
    bar_ =
        owner_.getUILayer().make<ColdTimeBar>(building.isUpgrading() ? "upgrade_icon.png" : "build_icon.png");
    bar_->setPosition(building.build_id == "B2" ? Vec2{60, 90} : Vec2{20, -30});
    scaffolding_ = owner_.add(createScaffolding(building.build_id), 1);
}

void BuildingWork::end() {
    if (bar_) bar_->remove();
    if (freeBtn_) freeBtn_->remove();
    if (scaffolding_) scaffolding_->remove();
}

bool BuildingWork::finishForFree() {
    if (!freeBtn_) return false;
    freeBtn_->press();
    return true;
}
