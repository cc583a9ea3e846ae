/*
 * Builds the older guild menu and holds the handlers behind it. Three of them open another view in
 * the current scene; the two that end a membership first ask the player. Their callbacks capture
 * nothing of the menu, so they can be answered without reaching back into it.
 */
#include "game/guild/settings/views/older/GuildManageView.h"

#include "engine/layout/Layout.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/GuildOlderMessages.h"
#include "ui/dialogs/QVCommonVertifyFrame.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/prompts/PromptMarks.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

GuildManageView::GuildManageView() : GuildFrame({.title = "联盟功能", .style = FRAME_STYLE::eBig}) {}

void GuildManageView::createBase() {
    Layout& page = content().add(Layout::load("oldGuildManageNode.layout"));
    // Connects the one button that has a handler here.
    page.part<QVButton>("btnInfo").onClicked([this] { levelLimitHandler(); });
}

void GuildManageView::levelLimitHandler() const { gSceneMgr->getScene().openView(GuildMemberLimit{}); }
void GuildManageView::guildFlagHandler() const { gSceneMgr->getScene().openView(GuildFlagManage{}); }
void GuildManageView::otherGuild() const {
    gSceneMgr->getScene().openView(GuildScroll{.mode = GuildScroll::Others});
}

/// What belongs to the guild closes by itself once there is none.
void GuildManageView::dissolveHandler() const {
    gSceneMgr->getScene().openView(
        TypedConfirmation{.prompt = "guild_dissolutionT", .answered = [](bool typed) {
                              // If the player does not type what is asked, typed is false and the
                              // guild stays.
                              if (typed) gGuildMgr->membership.doDisMiss();
                          }});
}

void GuildManageView::refundHandler() const {
    // Being constexpr, it can be used in the callback below without a capture.
    constexpr const char* acknowledged = "guild_quit_prompt_key";
    createMsgBox(scope(),
                 {.text = "guild_tips22",
                  .titleName = "word_RefundWill",
                  .prompt_key = acknowledged,
                  .tipsName = "word_konw",
                  .tipsNameColor = QVColor::orange,
                  .isEnableBtn = true},
                 [](const MsgBoxAnswer& answer) {
                     // The box is closed and the key removed for either answer; just the leaving
                     // depends on confirmed. A player who declines is therefore asked again next
                     // time, too.
                     answer.close();
                     gPromptMarks->removePromtKey(acknowledged);  // asked each time anew
                     if (answer.confirmed) gGuildMgr->membership.doQuit();
                 });
}

static const ViewRow<GuildManageView> row{"app.View.Guild.GuildManageView", GuildManage{}};
