/*
 * Lays the icons out first, because only then is the width known that decides on shrinking.
 */
#include "ui/rewards/RewardIcons.h"

#include "engine/layout/LayoutBox.h"
#include "ui/icons/QVIcons.h"

std::unique_ptr<Node> createRewardIcons(const Amounts<double>& rewards, const RewardIconsOptions& options) {
    auto row = std::make_unique<LayoutBox>(LayoutBoxOptions{.gap = options.gap});
    const IconOptions look{.size = options.iconSize, .tips = ShowTips{}, .isBgNotSwallow = options.inList};
    for (const auto& [code, count] : rewards)
        row->add(createIcon({.id = code, .num = count}, look)).setName("reward_" + code);
    row->layOut();
    // A row 500 wide with a maxWidth of 400 gets the scale 0.8; a narrower one is never enlarged.
    if (options.maxWidth > 0 && row->size().width > options.maxWidth)
        row->setScale(options.maxWidth / row->size().width);
    return row;
}
