/*
 * Builds a monster's plate once and refills it for each cell it is lent to. setOptions stores
 * health and end time and starts an endless cycle that swaps the text on the bar between them,
 * while the bar's length goes on showing health. The time is kept current by a timer of its own,
 * which has to be cancelled whenever health returns.
 */
#include "game/world/map/views/objects/CreepsInfoNode.h"

#include "core/ServerClock.h"
#include "core/language/TimeTexts.h"
#include "game/world/map/MapGeometry.h"
#include "game/world/map/views/objects/MapSigns.h"

namespace {

constexpr float left = -86, badgeScale = 0.8f, barLength = 120;
constexpr float phase = 10;  // seconds

Label& addText(Node& parent, float size, Color color, Vec2 position) {
    Label& label = parent.add(createLabel({.size = size, .color = color, .align = Align::Centre}), 1);
    label.setPosition(position);
    return label;
}

/// Returns where it ends.
float addBadge(Node& parent) {
    auto& badge = parent.make<Sprite>("trang_soldier_lv_up_bg.png");
    badge.setScale(badgeScale);
    badge.align(anchor::left, {left, 0});
    // The size is the unscaled one: a picture 50 wide would end at -86 + 40 = -46.
    return left + badge.size().width * badgeScale;
}

// The fill is inset by 2 at each end and 1 above and below. It is held at its left end, so scaling
// shortens it from the right.
Node& addBar(Node& parent, float from) {
    parent.make<NineSlice>("progressbar_upgrade_bg.png", Size{barLength, 18}).align(anchor::left, {from, 0});
    auto& fill = parent.make<NineSlice>("loading_progress_2_red.png", Size{barLength - 4, 16});
    fill.align(anchor::left, {from + 2, 0});
    return fill;
}

}  // namespace

CreepsInfoNode::CreepsInfoNode() {
    const float badge = addBadge(*this);
    fill_ = &addBar(*this, badge);
    level_ = &addText(*this, QVFont::qv_20, QVColor::ricewhite, {(left + badge) / 2, 0});
    text_ = &addText(*this, QVFont::qv_16, QVColor::ricewhite, {badge + barLength / 2, 0});
    name_ = &addText(*this, QVFont::qv_16, QVColor::orange, {0, -22});
    add(makeNameStrip(), -1).setPosition({0, -22});
}

void CreepsInfoNode::setOptions(const MapDataStruct& cell) {
    // Keeps the fill within its frame: 130 becomes 100, a full bar.
    hp_ = std::clamp(cell.info.hp, 0.0, 100.0);
    endTime_ = cell.info.endTime;
    level_->setText(Finished{std::to_string(cell.lv)});
    name_->setText(Words::key(text::of("monster_", cell.info.npcType)));
    fill_->setScale({float(hp_) / 100, 1});
    refershInfo();
}

// Health shows until second 20, the time until 30, health until 40, and so on. Stopping first
// keeps the cycle of an earlier cell from running beside the new one.
void CreepsInfoNode::refershInfo() {
    stopAll();
    showHealth();
    // The first health is seen twice as long.
    run(act::sequence({act::wait(phase), act::forever(act::sequence(
                                             {act::wait(phase), act::call([this] { showTime(); }),
                                              act::wait(phase), act::call([this] { showHealth(); })}))}));
}

void CreepsInfoNode::showHealth() {
    // Otherwise the next tick would write the time over the health.
    cancel(countDown_);
    text_->setText(Finished{text::of(hp_, '%')});
}

void CreepsInfoNode::showTime() {
    const auto tell = [this] {
        // Once the end has passed, the text stays at zero instead of going negative.
        text_->setText(Finished{getShortTimeString(std::max(0.0, endTime_ - getServerTime()))});
    };
    tell();
    countDown_ = every(1, tell);
}
