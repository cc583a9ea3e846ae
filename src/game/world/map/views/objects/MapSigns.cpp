/*
 * Defines the small signs around a cell's main object. Constructors set what is the same for a
 * whole pool, such as picture, scale and anchor; setOptions and setName fill in what differs from
 * cell to cell.
 */
#include "game/world/map/views/objects/MapSigns.h"

#include "engine/drawing/Pictures.h"
#include "game/world/map/MapGeometry.h"
#include "game/world/map/MapSignMessages.h"
#include "ui/effects/AnimationManager.h"
#include "ui/screens/Widgets.h"

namespace {

// Shared by the strip and by the limit on a name's width, so the two stay in step.
constexpr Size nameStrip{0.8f * G_TileWidth, 24};

}  // namespace

std::unique_ptr<Node> makeNameStrip() {
    return std::make_unique<NineSlice>("new_scale9_no_captive.png", nameStrip);
}

LabelDesBgSprite::LabelDesBgSprite() { add(makeNameStrip()).setAnchor(anchor::bottom); }

LabelName::LabelName() : label_(add(createLabel({.size = QVFont::qv_16, .align = Align::Centre}))) {}

void LabelName::setName(const std::string& name, Color color) {
    label_.setText(Finished{name});
    label_.setColor(color);
    // Done after the text is set, as the fit depends on it. The limit of 94 percent leaves a
    // margin within the strip.
    label_.shrinkTo(nameStrip.width * 0.94f);
}

FlagLevelSprite::FlagLevelSprite(World_Flag flag) : MapObject(engine().pictures().get(World_Flag_FN(flag))) {
    setAnchor(anchor::leftBottom);
    // Leaves level_ null, which setOptions tests before writing.
    if (SHOW_FLAG_LEVEL == 1) return;
    level_ = &add(createLabel({.size = QVFont::qv_14, .color = QVColor::ricewhite, .align = Align::Centre}));
    level_->setPosition({size().width / 2 + 1, size().height * 0.6f});
}

void FlagLevelSprite::setOptions(const MapDataStruct& cell) {
    if (level_) level_->setText(Finished{std::to_string(cell.lv)});
}

void LastingEffect::play() { run(act::forever(act::play(gAnimation->getAnimation(animation_, 0.1f)))); }

LordGrabMark::LordGrabMark() {
    // The mark may come back empty; the object then stands without a picture.
    if (auto mark = importClass(LordGrab{})) add(std::move(mark));
}

KingdomTitle::KingdomTitle(const std::string& title)
    : MapObject(engine().pictures().get(text::of("kingdom_icon_title_", title))) {
    setScale(0.8f);
    setAnchor(anchor::bottom);
}

OccupyFlagSprite::OccupyFlagSprite(World_Flag flag)
    : MapObject(engine().pictures().get(World_Flag_FN(flag))) {
    setScale(0.7f);
}

WonderSprite::WonderSprite(const MapCellInfo& wonder, World_Flag flag)
    : MapObject(engine().pictures().get(text::of("kingdom_wonder_", wonder.type))) {
    setAnchor(anchor::bottom);
    // The flag's colour is always passed in, but only a wonder with a guild image shows it.
    if (!wonder.gImg.empty()) make<Sprite>(World_Flag_FN(flag)).setPosition(size().at({0.24f, 0.52f}));
    if (wonder.state != int(Wonder_State::Fight)) return;
    auto& fire = make<LastingEffect>("KingdomFire");
    fire.setPosition(size().at({0.5f, 0.42f}));
    // This fire is a plain child and not taken from a pool, where take() would have started it, so
    // it is started here.
    fire.setIsActive(true);
}
