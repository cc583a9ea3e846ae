/*
 * Builds one reward row from a layout by filling its named parts with pictures, the level number
 * and the item icons, then hands the row to the caller, who fills the remaining parts.
 */
#include "game/vip/views/VipRewardRow.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "ui/icons/VipSign.h"
#include "ui/rewards/RewardIcons.h"

std::unique_ptr<Layout> createVipRewardRow(const VipReward& reward) {
    auto row = Layout::load("vipRewardRow.layout");
    row->setName(text::of("level", reward.level));
    row->part("ground").make<NineSlice>(reward.ground, Size{row->size().width, 82});
    row->part("mark").make<Sprite>(reward.mark);
    row->part("level").add(createVipNumber(reward.level, "vip_big_", 17));
    row->part("items").add(createRewardIcons(reward.items, {.iconSize = 70, .gap = 8, .inList = true}));
    return row;
}
