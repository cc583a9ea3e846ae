/*
 * Puts a tab bar above a list of sample rallies. The list is filled once and is the same for both
 * tabs; a change of tab goes through onTabBarClicked, which only swaps the coloured parts and the
 * headings of the page.
 */
#include "game/guild/home/views/older/GuildBattleLayout.h"

#include "engine/layout/Layout.h"
#include "game/guild/home/views/older/GuildBattleItemView.h"
#include "ui/lists/ListInArea.h"
#include "ui/widgets/QVTabBar.h"

namespace {

// The colour is that of the caption alone, as both tabs share the same pair of pictures, normal
// first and pressed second.
TabOptions tab(const char* text, Color color) {
    return {.text = LabelOptions{.text = text, .size = QVFont::qv_22, .color = color, .align = Align::Centre},
            .images = {"button_red_bg_normal.png", "button_red_bg_pressed.png"}};
}

}  // namespace

GuildBattleLayout::GuildBattleLayout() : page_(add(Layout::load("guildBattleLayout.layout"))) {
    setSize(page_.size());
    Node& area = page_.part("tabs");
    auto& tabs = area.add(
        createTabBar({.data = {tab("协助盟友防御", {1, 166, 201}), tab("参与集结攻击", {250, 217, 147})},
                      .size = area.size()}));
    // The tab bar counts its buttons from 1, and onTabBarClicked relies on the same counting.
    tabs.getBtnByIndex(1).setName("defend");
    tabs.getBtnByIndex(2).setName("attack");
    // Connected before the first selection, so that the handler is in place should the selection
    // itself signal a click.
    tabs.tabClicked.connect(scope(), [this](int tab) { onTabBarClicked(tab); });
    tabs.setSelectIndex(1);

    QVScrollList& list = addListIn(page_.part("rallies"), {0, 10});
    for (const auto& [index, rally] : sampleRallies)
        list.addBindNode(index, std::make_unique<GuildBattleItemView>(rally));
    list.layout();
}

/// The first tab shows enemies who attack a member, the second one members who attack an enemy.
void GuildBattleLayout::onTabBarClicked(int tab) const {
    // The two pairs of parts are set to opposite values, so exactly one pair is visible after each
    // call.
    const bool defends = tab == 1;
    for (const char* side : {"leftRed", "rightBlue"}) page_.part(side).setVisible(defends);
    for (const char* side : {"leftBlue", "rightRed"}) page_.part(side).setVisible(!defends);
    page_.part<Label>("left").setText(defends ? "发起盟友" : "目标敌人");
    page_.part<Label>("right").setText(defends ? "发起敌人" : "目标盟友");
}
