/*
 * Fills a message box with a row of reward icons and an optional header. The options are kept at
 * construction and read when createContent builds the page.
 */
#include "game/campaign/views/RewardRowDialog.h"

#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/campaign/DropItems.h"
#include "ui/icons/QVIcons.h"

#include <algorithm>

// The base is initialised before row_, so the caption is read before the options are moved away.
RewardRowDialog::RewardRowDialog(RewardRowOptions options)
    : QVMsgBox({.btns = {{{.images = ButtonImages::green(), .text = options.caption}}},
                .titleName = "word_reward"}),
      row_(std::move(options)) {
    registerViewType(SMALL_VIEW);
}

void RewardRowDialog::createContent() {
    QVMsgBox::createContent();
    Layout& page = panel().add(Layout::load("rewardRow.layout"));
    page.part<Label>("header").setText(row_.header);
    auto& icons = page.part<LayoutBox>("icons");
    for (const DropItems::Item& item : filterDropItems(row_.rewards, {}).item)
        icons
            .add(
                createIcon({.id = item.id, .num = item.num, .bCheck = row_.isReceived}, {.tips = ShowTips{}}))
            .setName("reward_" + item.id);
    icons.layOut();
    // Shrinks a wide row, never enlarges one: on a page of 400, icons 480 wide scale to 0.8. The
    // width is valid only after layOut.
    icons.setScale(page.size().width / std::max(page.size().width, icons.size().width + 20));
    if (row_.header.text().empty()) icons.setPosition(page.size().at(anchor::centre));
}
