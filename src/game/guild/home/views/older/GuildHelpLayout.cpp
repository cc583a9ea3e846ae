/*
 * Wires the help page's buttons: one opens the guild's assist view, the others open the member
 * list, each with its own purpose.
 */
#include "game/guild/home/views/older/GuildHelpLayout.h"

#include "engine/layout/Layout.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/GuildOlderMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

GuildHelpLayout::GuildHelpLayout() {
    Layout& page = add(Layout::load("guildHelpLayout.layout"));
    setSize(page.size());
    page.part<QVButton>("speed").onClicked([] { gSceneMgr->getScene().openView(GuildAssist{}); });
    using enum GuildMember::OpenType;
    // One loop serves three buttons; each handler keeps its own copy of type, since the loop
    // variable is gone by the time of the tap.
    for (const auto& [button, type] :
         {std::pair("transport", Transport), std::pair("reinforce", Help), std::pair("station", Station)})
        page.part<QVButton>(button).onClicked(
            [type] { gGuildMgr->membership.openGuildMemberView({}, type); });
}
