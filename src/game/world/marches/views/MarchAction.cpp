/*
 * Shows one march as an animated figure that can be tapped. A table gives each kind of figure its
 * animation, its way of facing and the place of its touch area. The constructor picks the
 * animation from the march's way, entering the scene adds the touch area, and after that the owner
 * moves the figure by calling follow() with the server's time.
 */
#include "game/world/marches/views/MarchAction.h"

#include "engine/nodes/Shapes.h"
#include "game/world/WorldMessages.h"
#include "game/world/marches/MarchFacing.h"
#include "game/world/marches/MarchWay.h"
#include "ui/effects/AnimationManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVLabel.h"

#include <algorithm>

namespace {

struct Kind {
    MarchFigure figure;
    const char* animation;          ///< its directions are "NAME_0" to "NAME_4"
    MarchFacing (*face)(Vec2 way);  ///< nothing for one that looks the same everywhere
    Vec2 tapOffsets[5];             ///< of the place where it is touched, by its directions
    bool mirrorsOffset = false;
};
constexpr Kind kinds[] = {
    {MarchFigure::Ordinary, "marchOrdinary", MarchFacing::bySector, {}},
    {MarchFigure::Senior, "marchSenior", MarchFacing::bySector, {}},
    {MarchFigure::Truck, "marchTruck", MarchFacing::bySector, {}},
    {MarchFigure::MassWalkAction, "marchRally", MarchFacing::bySector, {}},
    {MarchFigure::Investigation,
     "investigation",
     MarchFacing::bySector,
     {{1, 31}, {12, 28}, {14, 34}, {6, 35}, {15, 34}}},
    {MarchFigure::CreepMarch,
     "cma_walk",
     MarchFacing::bySector,
     {{1, 35}, {1, 33}, {12, 31}, {0, 29}, {-2, 22}},
     true},
    {MarchFigure::LordGoHome,
     "lgh_walk",
     MarchFacing::byAxis,
     {{6, 16}, {-5, 18}, {-2, 23}, {-4, 21}, {8, 19}}},
    {MarchFigure::CreepAttack, "hac_att_1", nullptr, {{0, 33}}},
};

// The result of the search is used unchecked, so a MarchFigure can be shown only if it has its row
// in the table.
const Kind& kindOf(MarchFigure figure) { return *std::ranges::find(kinds, figure, &Kind::figure); }

}  // namespace

MarchAction::MarchAction(MarchFigure figure, const MarchDataStruct& march)
    : Sprite(Picture()), figure_(figure) {
    updateOptions(march);
}

void MarchAction::updateOptions(const MarchDataStruct& march) {
    march_ = march;
    playAction();
    // Before the figure enters the scene there is no label to renew; entering writes it.
    if (isRunning()) showDebugText();
}

// A march from 100 to 200 stands a quarter of the way along at 125. The fight is drawn 56 points
// to the side of that place, not on top of it.
void MarchAction::follow(double now) {
    constexpr Vec2 besideTheMonster{-56, -4};
    const Vec2 place = MarchWay::placeOf(march_, now);
    setPosition(figure_ == MarchFigure::CreepAttack ? place + besideTheMonster : place);
}

void MarchAction::playAction() {
    const Kind& kind = kindOf(figure_);
    const auto [from, to] = MarchWay(march_);
    const MarchFacing facing = kind.face ? kind.face(to - from) : MarchFacing();
    code_ = facing.code;
    mirrored_ = facing.mirrored;
    setFlipped(mirrored_, false);
    setRotation(facing.turn);
    // Direction 3 of "marchTruck" plays "marchTruck_3"; a kind without a facing uses its name as
    // it stands.
    const std::string id = kind.face ? text::of(kind.animation, '_', code_) : kind.animation;
    constexpr float rate = 0.1f;
    constexpr int animation = 1;
    const auto frames = gAnimation->getAnimation(id, rate);
    // Without frames the figure keeps its last picture, and front() is not called on an empty
    // list.
    if (frames->frames.empty()) return;
    setPicture(frames->frames.front());
    run(act::forever(act::play(frames)), animation);
}

void MarchAction::onNodeEvent(NodeEvent event) {
    if (event != NodeEvent::Enter) return;
    addTouchNode();
    showDebugText();
}

void MarchAction::addTouchNode() {
    const Kind& kind = kindOf(figure_);
    Vec2 offset = kind.tapOffsets[code_];
    // A mirrored CreepMarch in direction 0 turns {1, 35} into {-1, 35}, which puts the area at
    // (-0.5, 17.5) from the centre.
    if (kind.mirrorsOffset && mirrored_) offset.x = -offset.x;
    if (touchNode_) touchNode_->remove();
    auto& area = make<Shapes>();
    touchNode_ = area;
    area.setName("march" + march_.marchId);
    area.setSize(March_Animation_Area);
    area.align(anchor::centre, size().at(anchor::centre) + offset * 0.5f);
    area.setSwallows(false);         // the map can be dragged from here too
    constexpr float tolerance = 10;  // the map's own: what goes further drags it
    // Reads the id at the time of the tap, so it follows a later updateOptions().
    area.onTap([this] { _GSN(TOUCH_MARCH_ANIMATION{march_.marchId}); }, tolerance);
    if (!Show_March_Animation_Area_DEBUG) return;
    const Rect whole{0, 0, area.size().width, area.size().height};
    area.box(whole, {255, 255, 255, 25});
    area.frame(whole, {255, 0, 0, 255}, 2);
}

void MarchAction::showDebugText() {
    if (debugText_) debugText_->remove();
    if (!SHOW_TILE_MESHID) return;
    auto& label = add(createLabel({.text = Finished{"id : " + march_.marchId}, .size = 12}));
    debugText_ = label;
    label.align(anchor::centre,
                size().at(anchor::centre) + Vec2{0, figure_ == MarchFigure::LordGoHome ? 0.0f : 10.0f});
}
