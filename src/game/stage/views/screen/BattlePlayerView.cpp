/*
 * Builds the card of an arena opponent and lets it slide away. `Opponent::read` turns the raw
 * record into plain values, which the constructor writes into the name line, the number and the
 * portrait. The card has two layouts: the content slides inside a clipping box, while the handles
 * lie outside it and stay on the screen to call it back.
 */
#include "game/stage/views/screen/BattlePlayerView.h"

#include "base/Data.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/ClipBox.h"
#include "engine/nodes/Sprite.h"
#include "game/arena/ArenaTables.h"
#include "ui/effects/EffectUtils.h"
#include "ui/icons/VipSign.h"
#include "ui/widgets/DebugArea.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVAtlasNum.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

constexpr int slideTag = 1;

}  // namespace

Opponent Opponent::read(const Data& lord) {
    // This key alone makes a robot. His `img` stays empty, and his head is read from `fashion`.
    const bool isRobot = lord.has("npc_id");
    return {.name = lord["name"].text(Opponent{}.name),
            .gName = lord["gName"].text(),
            .isRobot = isRobot,
            .rank = lord["rank"].asWhole(),
            .vip = lord["vip"].asWhole(),
            .active = lord["active"].truth(),
            .sword = double(lord["sword"].whole()),
            .lv = int(lord["lv"].whole()),
            .img = isRobot ? "" : lord["img"].text(),
            .head = lord[isRobot ? "fashion" : "head"].text()};
}

// A robot's name is looked up by the section of his rank, whatever `name` holds. The guild is
// added only if there is one: `A` of guild `B` reads `A (B)`.
Finished Opponent::shownName() const {
    const std::string own =
        isRobot ? _T(text::of("Arena_NPC_", arena_refresh_rule::getSectionByRank(rank))).text : name;
    return {gName.empty() ? own : text::of(own, " (", gName, ")")};
}

BattlePlayerView::BattlePlayerView(const Opponent& opponent, bool isDebug) {
    setName("opponent");
    auto content = Layout::load("battlePlayer.layout");
    setSize(content->size());
    if (isDebug) showDebugArea(*this, QVColor::orange);
    content_ = &make<ClipBox>(Rect{0, 0, size().width, size().height}).add(std::move(content));
    handles_ = &add(Layout::load("battlePlayerHandles.layout"));
    createBase(opponent);
    createHead(opponent);
    effect::cascadeOpacity(*content_);

    const auto toggle = [this] { showOpen(!isOpen_); };
    content_->onTap(toggle);
    content_->setSwallows(false);
    for (const char* name : {"btnDrop", "btnUp"}) handles_->part<QVButton>(name).onClicked(toggle);
}

void BattlePlayerView::createBase(const Opponent& opponent) {
    Node& line = content_->part("nameLine");
    auto& name = content_->part<Label>("name");
    float used = 0;
    if (opponent.vip) used = line.make<VipSign>(*opponent.vip, opponent.active).size().width + 2;
    name.setText(opponent.shownName());
    name.setPosition({used, name.position().y});
    const float room = line.size().width - used;
    // Shrinks a long name to the room beside the sign but does not enlarge a short one: with 100
    // of room, a width of 125 gives 0.8 and a width of 80 gives 1.
    name.setScale(room / std::max(room, name.size().width));

    Node& place = content_->part("sword");
    auto& sword = place.add(createAtlasNum({.cfgId = 1, .num = opponent.sword}));
    sword.align(anchor::left, place.size().at(anchor::left));
    sword.setScale(place.size().width / std::max(place.size().width, sword.size().width));
}

void BattlePlayerView::createHead(const Opponent& opponent) {
    Node& place = content_->part("head");
    auto& head = place.add(newHeroImg(opponent.img, opponent.head));
    head.setPosition(place.size().at(anchor::centre));
    head.setScale(place.size().width / head.size().width);
    content_->part<Label>("level").setText(Finished{text::of(_T("Lv_tips"), opponent.lv)});
}

// The tag marks the running slide, so a second tap within that half second changes neither the
// state nor the handles. Closed, the content stands one card height up, outside the clipping box.
// It fades during the first 0.3 seconds of the slide, but opening restores full opacity at once,
// so that it is seen coming down.
void BattlePlayerView::showOpen(bool open) {
    constexpr float slide = 0.5f, fade = 0.3f;
    if (open == isOpen_ || content_->isActing(slideTag)) return;
    isOpen_ = open;
    content_->run(act::moveTo(slide, {0, open ? 0 : size().height}), slideTag);
    open ? content_->setOpacity(255) : content_->run(act::fadeOut(fade));
    handles_->part("btnDrop").setVisible(!open);
    handles_->part("btnUp").setVisible(open);
}
