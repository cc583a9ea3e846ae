/*
 * Lists advice for a player who has lost, one row for each tip of `barrier_lose_tips`. createRow()
 * fills a row and binds its tap to follow(), which explains why a tip is locked or goes to the
 * screen it names.
 */
#include "game/stage/result/views/DefeatPanel.h"

#include "core/language/LangManager.h"
#include "core/player/FunctionUnlock.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/stage/result/LoseTipTable.h"
#include "ui/lists/ListInArea.h"
#include "ui/prompts/Prompts.h"

namespace {

/// The keys of `JumpEntryMgr` by the tips' `openmodulename`.
constexpr std::pair<std::string_view, std::string_view> ways[] = {{"BLACKSMITH_PANEL", "forging"},
                                                                  {"FASHION_PANEL", "fashion"},
                                                                  {"HERO_PREVIEW_PANEL", "hero"},
                                                                  {"LORD_MAIN_PANEL", "lord"},
                                                                  {"MOUNTS_PANEL", "mount"}};

void follow(const LoseTip& tip) {
    // A locked tip shows the reason that bolUnlockEx() gives, or the general "word_locked" if that
    // reason has no text.
    if (!tip.b_unlock) {
        const Finished reason = functions::bolUnlockEx(tip.condition).reason;
        return reason.text.empty() ? showMsg("word_locked") : showMsg(reason);
    }
    // HERO_PREVIEW_PANEL, for example, goes to "hero". A module name without an entry in `ways`
    // does nothing, so a tip for a new screen needs one.
    for (const auto& [panel, way] : ways)
        if (panel == tip.openmodulename) gJumpEntryMgr->goTo(way);
}

std::unique_ptr<Layout> createRow(const LoseTip& tip) {
    auto row = Layout::load("battleLoseTip.layout");
    row->setName(tip.key);
    row->part<Sprite>("icon").setPicture(tip.icon + "_pressed.png");
    row->part<Label>("name").setText(Words::key(tip.name));
    row->part<Label>("describe").setText(Words::key(tip.describe));
    row->part("lock").setVisible(!tip.b_unlock);
    row->part("go").setVisible(tip.b_unlock);
    // The handler keeps its own copy of the tip and so does not depend on how long the list of
    // tips lives.
    row->onTap([tip] { follow(tip); });
    return row;
}

}  // namespace

std::unique_ptr<Layout> createDefeatPanel() {
    auto panel = Layout::load("battleDefeat.layout");
    panel->part<Label>("heading").setText(_TC("copy_tips8"));
    addListIn(panel->part("tips")).initWithArray(barrier_lose_tips::getTips(), createRow);
    return panel;
}
