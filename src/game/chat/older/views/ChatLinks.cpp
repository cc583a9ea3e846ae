// Where the links of the older chat's notices lead.

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/player/SessionStart.h"
#include "game/campaign/MisteryBoxMgr.h"
#include "game/campaign/MisteryBoxTables.h"
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/chat/ChatMessages.h"
#include "game/chat/older/ChatMgr.h"
#include "game/chat/older/OlderChatMessages.h"
#include "game/guild/GuildMgr.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/update/MissingPackage.h"
#include "ui/prompts/Prompts.h"

namespace {

void closeChat() { gChatMgr->removeView<Chat>(); }

// The chat closes before the jump, so the place that `way` leads to isn't covered by it.
void jump(const char* way) {
    closeChat();
    gJumpEntryMgr->goTo(way);
}

void enterTower(const ChatRecord&) {
    closeChat();
    gDungeonTowerMgr->openDungeonEntryView();
}

void forge(const ChatRecord&) {
    // The forging view opens only if openPackageDownload() returns false; otherwise the tap ends
    // there.
    if (!openPackageDownload()) gLordMgr->forge.forgingView({}, ForgeType::Strengthen);
}

void join(const ChatRecord& advert) {
    // Stays empty if the advert carries no whole number here, so the guild manager can tell a
    // missing world from a given one.
    std::optional<int> world;
    if (const auto sent = advert.sent["group_world"].asWhole()) world = int(*sent);
    gGuildMgr->membership.handleQuickJoinByChat(advert.sent["gid"].text(), world);
}

void goToGift(const ChatRecord&) {
    // closeChat is handed over, not called, so gotoKingGiftInOtherScene() decides when the chat
    // goes.
    if (!openPackageDownload()) gSceneMgr->gotoKingGiftInOtherScene(closeChat);
}

void helpWithBox(const ChatRecord& line) {
    const MisteryBoxRecord box = MisteryBoxRecord::read(line.sent["data"]);
    // The player's own box is recognised by the lord's name and is turned down first, even if it
    // has also expired or is full.
    if (box.name == gLordMgr->getLordName()) return showMsg("msg_code_1500");
    if (double(box.end_time) <= getServerTime() || box.num == mysterybox_rule().help_people_limit)
        return showMsg("M_box_tips14");
    // The answer is tied to the scope of gChatMgr and not to a view, so closing the chat doesn't
    // lose the message.
    gMisteryBoxMgr->helpOpenMysteryBox(box, {gChatMgr->scope(), [] { showMsg("word_helpSucceed"); }});
}

struct Way {
    const char* link;
    SYSTEM_MSG_TYPE type;
    void (*go)(const ChatRecord& record);
};
using enum SYSTEM_MSG_TYPE;
// A tag alone doesn't settle the way, as I_TRY serves several types. Tag and type must both fit:
// I_TRY leads to the forge with EQUIP_STRENGTH, but to the summoning jump with GAIN_EPIC_HERO.
constexpr Way ways[] = {
    {LINK_TAG::I_TRY, EQUIP_STRENGTH, forge},
    {LINK_TAG::I_TRY, DUNGEON_DNF_1ST_CLEAR, enterTower},
    {LINK_TAG::I_TRY, DUNGEON_DNF_RANK_1ST_CLEAR, enterTower},
    {LINK_TAG::I_TRY, DUNGEON_DNF_BEST_CLEAR, enterTower},
    {LINK_TAG::I_TRY, ARENA_WIN_CONTINUE, [](const ChatRecord&) { jump("arena_npc"); }},
    {LINK_TAG::I_TRY, GAIN_EPIC_HERO, [](const ChatRecord&) { jump("summon"); }},
    {LINK_TAG::I_TRY, GAIN_FST_PAY_GIFT, [](const ChatRecord&) { jump("firstPay"); }},
    {LINK_TAG::JOIN, GUILD_RECRUIT_ADV, join},
    {LINK_TAG::GOTO, GRAB_SHARE_GIFT, goToGift},
    {LINK_TAG::HELP, MYSTERY_BOX, helpWithBox},
};

// Links work only in the city scene. The first fitting row of `ways` is taken, and a link without
// a row does nothing.
void follow(const CHAT_EVENT_ON_LINK_CLICKED& link) {
    if (gSceneMgr->getScene().getSceneId() != SceneId::CityScene) return;
    for (const Way& way : ways)
        if (link.link_tag == way.link && link.msg_data->shownAs == int(way.type))
            return way.go(*link.msg_data);
}

// The listener belongs to the scope of the session, so each session registers its own and none
// outlives it.
const SessionStart links("older chat's links", {[](const Scope& session) {
                             gEvent->addTaskListener<CHAT_EVENT_ON_LINK_CLICKED>(session, follow);
                         }});

}  // namespace
