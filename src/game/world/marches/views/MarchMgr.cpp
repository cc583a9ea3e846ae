/*
 * Keeps a line and a figure on the map for the marches that are walking. addMarch() creates or
 * renews both, and takes them away once the march stays or has ended. A clock node moves the
 * figures by the server's time and reports the CreepMarch figures whose time is up, while
 * ShowAttackOnCreep swaps a march's figure for the fighting one.
 */
#include "game/world/marches/views/MarchMgr.h"

#include "core/ServerClock.h"
#include "core/messages/Questions.h"
#include "game/world/WorldMessages.h"
#include "game/world/map/MapGeometry.h"
#include "game/world/marches/MarchWay.h"
#include "game/world/marches/views/MarchAction.h"
#include "game/world/marches/views/MarchLine.h"
#include "ui/screens/NotificationCenter.h"

namespace {

constexpr const char* layerOf(MarchFigure figure) {
    // In the order of the MarchFigure enumerators, whose value is the index; a new figure needs
    // its name at the matching place.
    constexpr const char* layers[] = {"Ordinary",   "Senior",      "Truck",      "Investigation",
                                      "CreepMarch", "CreepAttack", "LordGoHome", "MassWalkAction"};
    return layers[int(figure)];
}

// The length matters for our own marches alone: below the strip's length the whole way is drawn,
// from there on a strip that follows the screen.
std::unique_ptr<ArrowLine> makeLine(const ArrowLine::Options& options, bool isOurs) {
    const Vec2 way = getMeshIdCenterPos(options.endMeshId) - getMeshIdCenterPos(options.beginMeshId);
    if (!isOurs) return std::make_unique<BothEndsLine>(options);
    if (length(way) < DynamicMarchLine::length()) return std::make_unique<MarchLine>(options);
    return std::make_unique<DynamicMarchLine>(options);
}

template <class T>
void removeNode(Weak<T>& node) {
    if (node) node->remove();
    node = {};
}

}  // namespace

MarchMgr::MarchMgr(Layers layers) : layers_(std::move(layers)) {
    gQuestions->obey<ShowAttackOnCreep>(
        scope_, [this](const ShowAttackOnCreep& fight) { addAttackCreepAction(fight.marchId); });
    // The clock needs a node to live in, and the first figure layer provides it; without figure
    // layers there is nothing to move.
    if (layers_.figures.empty()) return;
    clock_ = layers_.figures.begin()->second->make<Node>();
    clock_->every(0, [this] { moveFigures(); });
}

// The clock's callback holds `this`, while its node sits in a layer that the manager doesn't own.
MarchMgr::~MarchMgr() { removeNode(clock_); }

void MarchMgr::addMarch(const MarchDataStruct& march) {
    if (!MarchWay::isWalking(march.state)) return removeMarch(march);
    const MarchLook look = MarchLook::of(march);
    Shown& shown = marches_[march.marchId];
    drawLine(shown, march, look);
    drawFigure(shown, march, look.figure);
}

void MarchMgr::removeMarch(const MarchDataStruct& march) {
    const auto found = marches_.find(march.marchId);
    if (found == marches_.end()) return;
    removeNode(found->second.line);
    removeNode(found->second.figure);
    marches_.erase(found);
}

void MarchMgr::update(const Rect& screen) {
    screenCentre_ = screen.centre();
    for (auto& [id, shown] : marches_)
        if (shown.line) shown.line->updatePos(screenCentre_);
}

Node* MarchMgr::getMarchActionById(const std::string& marchId) const {
    const auto found = marches_.find(marchId);
    return found == marches_.end() ? nullptr : found->second.figure.get();
}

/// A line of the same way goes on undisturbed.
void MarchMgr::drawLine(Shown& shown, const MarchDataStruct& march, const MarchLook& look) {
    const ArrowLine::Options options{march.beginMeshId(), march.endMeshId(), march.state, look.colour};
    if (shown.line && shown.line->getOptions() == options) return;
    removeNode(shown.line);
    // With no distance or no duration there is no line, though the figure is still drawn.
    if (march.beginMeshId() == march.endMeshId() || march.endTime <= march.startTime) return;
    shown.line = layers_.lines.at(look.colour)->add(makeLine(options, look.isOurs));
    shown.line->updatePos(screenCentre_);
}

void MarchMgr::drawFigure(Shown& shown, const MarchDataStruct& march, MarchFigure kind) {
    const bool fights = shown.figure && shown.figure->figure() == MarchFigure::CreepAttack;
    // An update that still says Go must not put the walking figure back in place of the fight.
    if (fights && march.state == March_State::Go) return;
    if (shown.figure && shown.figure->figure() == kind) {
        shown.figure->updateOptions(march);
    } else {
        removeNode(shown.figure);
        shown.figure = layers_.figures.at(layerOf(kind))->make<MarchAction>(kind, march);
    }
    shown.figure->follow(getServerTime());
}

/// In the place of the figure that has walked there.
void MarchMgr::addAttackCreepAction(const std::string& marchId) {
    const auto found = marches_.find(marchId);
    if (found == marches_.end() || !found->second.figure) return;
    // A copy, because drawFigure() removes the old figure, and the record inside it, before it
    // builds the new one.
    drawFigure(found->second, MarchDataStruct(found->second.figure->march()), MarchFigure::CreepAttack);
}

void MarchMgr::moveFigures() {
    const double now = getServerTime();
    std::vector<std::string> arrived;
    for (auto& [id, shown] : marches_) {
        if (!shown.figure) continue;
        shown.figure->follow(now);
        const MarchDataStruct& march = shown.figure->march();
        if (shown.figure->figure() == MarchFigure::CreepMarch && march.state == March_State::Go &&
            march.endTime <= now)
            arrived.push_back(id);
    }
    // Sent after the loop, since a receiver that adds or removes marches would disturb the walk
    // over marches_. The same id comes again at each tick until its figure or march changes.
    for (const std::string& id : arrived) _GSN(MARCH_CREEP_ARRIVE{id});
}
