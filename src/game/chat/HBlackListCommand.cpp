#include "game/chat/HBlackListCommand.h"

#include "game/chat/ChatMessages.h"
#include "game/core/NotificationCenter.h"
#include "game/core/Prompts.h"
#include "game/core/Questions.h"
#include "game/core/ServerRecord.h"
#include "game/guild/GuildMessages.h"
#include "game/net/CommandRows.h"
#include "game/ui/LangManager.h"

namespace {

const HttpRow<HBlackListCommand, HBlackListProxy> row{28};

void closeBoxes() {
    _GSN(REMOVE_INTERACT_VIEW{});
    _GSN(ADD_CHATBOX_MESSAGE{});
    _GSN(REMOVE_CHATCHOOSEBOX_VIEW{});
}

}  // namespace

HBlackListCommand::HBlackListCommand() {
    gQuestions->obey<TakeBlackList>(scope(),
                                    [this](const TakeBlackList& players) { setDataMassage(players.list); });
}

void HBlackListCommand::setDataMassage(const Data& list) {
    for (const auto& player : readServerRecords<BlackListPeopleMassageStruct>(list)) insertBlackList(player);
}

void HBlackListCommand::handleMsg(const Reply<Shield_Player>& reply) {
    closeBoxes();
    insertBlackList(reply.answer);
    tell(ReshowDiplomacy{});
    showMsg(_T("Maincity_269", reply.answer.name));
}

void HBlackListCommand::handleMsg(const Reply<Unshield_Player>& reply) {
    closeBoxes();
    showMsg(_T("Maincity_268", reply.answer.name));
    removeBlackList(reply.answer);
    _GSN(UPDATE_BLACKLISTVIEW{});
}

void HBlackListProxy::shieldMassage(const std::string& uidk) const { sendMsg(Shield_Player{uidk}); }
void HBlackListProxy::unShieldMassage(const std::string& uidk) const { sendMsg(Unshield_Player{uidk}); }
void HBlackListProxy::blackListMassage() const { sendMsg(Get_Black_List{}); }
