/*
 * Compares the privileges of two neighbouring VIP levels and lets the player page through the
 * pairs. The two arrows and a change of the player's own level all lead to createVipDesc, which
 * rebuilds the list and both headings from scratch.
 */
#include "game/vip/views/VipEffectTabView.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/NineSlice.h"
#include "game/vip/VipTables.h"
#include "game/vip/views/VipEffects.h"
#include "game/vip/views/VipParts.h"
#include "ui/lists/ListInArea.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

// The left level of the last pair: with 10 as the highest level it is 9, so that the right column
// can show 10. It doesn't fall below 1, even for a very short table.
int lastPair() { return std::max(1, payment_vip_effect::getMaxVipLv() - 1); }

}  // namespace

VipEffectTabView::VipEffectTabView() : page_(add(Layout::load("vipEffectTabView.layout"))) {
    setSize(page_.size());
    page_.part<QVButton>("btnLeft").onClicked([this] {
        if (pointedLv_ > 1) createVipDesc(pointedLv_ - 1);
    });
    page_.part<QVButton>("btnRight").onClicked([this] {
        if (pointedLv_ < lastPair()) createVipDesc(pointedLv_ + 1);
    });
    // A change of level moves the view back to the player's own pair, wherever he has paged to.
    // Level 0 shows 1 and 2, and the highest level stands on the right.
    followPlayer(*this, "vip_lv",
                 [this](double level) { createVipDesc(std::clamp(int(level), 1, lastPair())); });
}

void VipEffectTabView::createVipDesc(int level) {
    pointedLv_ = level;
    Node& room = page_.part("effects");
    room.removeChildren();
    QVScrollList& list = addListIn(room);

    const std::vector<VipEffectEntry> columns[] = {vipEffectsOf(level), vipEffectsOf(level + 1)};
    const float width = room.size().width, half = width / 2;
    // The longer column sets the number of rows, and the shorter one leaves its half empty below
    // its last entry.
    for (std::size_t i = 0; i < std::max(columns[0].size(), columns[1].size()); ++i) {
        auto row = std::make_unique<Node>();
        row->setSize({width, 90});
        row->make<NineSlice>("new_scale9_transverse_line.png", Size{width, 2}).setPosition({half, 1});
        for (int side = 0; side < 2; ++side)
            if (i < columns[side].size())
                row->add(createVipEffectCell(columns[side][i])).setPosition({half * float(side), 0});
        list.addBindNode(std::to_string(i), std::move(row));
    }
    list.layout();

    const char* headings[] = {"leftHeading", "rightHeading"};
    for (int side = 0; side < 2; ++side) {
        // The layout outlives each redraw, so without this the new heading would lie on top of the
        // former one.
        page_.part(headings[side]).removeChildren();
        page_.part(headings[side]).add(createVipLevelHeading({text::of(_T("word_VIP_MB"), level + side)}));
    }
}
