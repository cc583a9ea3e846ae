/*
 * Builds the banner from the layout of the caster's side, places it just outside the screen's edge
 * and starts the sequence that ends with its own removal.
 */
#include "game/stage/views/screen/BattleSkillTips.h"

#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/stage/views/screen/SkillButtonView.h"
#include "ui/widgets/Positions.h"

#include <algorithm>

BattleSkillTips::BattleSkillTips(const std::string& heroId, Words skillName, bool ownSide, int militaryLv) {
    constexpr float slide = 0.2f, stays = 3, height = 470, nameWidth = 150;
    const Layout& page =
        add(Layout::load(ownSide ? "battleSkillTipsOwn.layout" : "battleSkillTipsEnemy.layout"));
    page.part("portrait").make<Sprite>("avatar_" + heroId + ".png");
    page.part<NineSlice>("frame").setPicture(engine().pictures().get(SkillButtonView::frameOf(militaryLv)));
    auto& name = page.part<Label>("skillName");
    name.setText(std::move(skillName));
    // Only shrinks: a name 300 wide is scaled by 150 / 300 = 0.5, while one 100 wide keeps 150 /
    // 150 = 1.
    name.setScale(nameWidth / std::max(nameWidth, name.size().width));

    setName(ownSide ? "leftSkillTips" : "rightSkillTips");
    setSize(page.size());
    const Vec2 edge{ownSide ? 0 : engine().screen().width, getAdaptPosition({0, height}).y};
    // The side that touches the edge is the anchor, so the banner starts wholly out of view and a
    // move by its own width brings all of it in.
    align(ownSide ? anchor::right : anchor::left, edge);
    const Vec2 way{ownSide ? size().width : -size().width, 0};
    run(act::sequence({act::moveBy(slide, way), act::wait(stays), act::remove()}));
}
