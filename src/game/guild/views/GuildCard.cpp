/*
 * Fills a guild's card on a given page and opens the profile of a lord. Both are free functions
 * without state, so different guild screens can share them.
 */
#include "game/guild/views/GuildCard.h"

#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/guild/GuildLooks.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/profile/ProfileMessages.h"
#include "game/update/MissingPackage.h"
#include "ui/screens/NotificationCenter.h"

void showGuildCard(const Layout& page, const GuildRankDataStruct& guild) {
    page.part<Sprite>("flag").setPicture(guildFlagPicture(guild.guildFlag));
    page.part<Label>("name").setText(Finished{guildTitle(guild)});
    page.part<Label>("leader").setText(_T("clan_function_2", guild.leaderName));
    page.part<Label>("power").setText(_T("clan_function_3", guild.power));
    page.part<Label>("members").setText(_T("clan_function_4", text::of(guild.number, "/", guild.maxNumber)));
}

void openLordProfile(const std::string& uidk) {
    // When the download opens, the profile isn't requested, and the player has to tap again
    // afterwards. The sound plays either way.
    if (!openPackageDownload()) gLordMgr->openView(CheckLord{uidk});
    _GSN(PLAY_DEFAULT_MUSIC{});
}
