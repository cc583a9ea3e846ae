/*
 * Keeps the list of blocked players in step with the server and has the chat hide or show their
 * lines. A toggle sends the request and changes the chat at once, while `blackList_` waits for the
 * answer. A refusal therefore only has to turn the chat back.
 */
#include "game/chat/HBlackListCommand.h"

#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/tables/ServerRecord.h"
#include "game/chat/ChatMessages.h"
#include "game/chat/SChatCommand.h"
#include "game/guild/GuildMessages.h"
#include "net/CommandRows.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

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
    gQuestions->answer<BlockedPlayers>(scope(), [this](const BlockedPlayers&) {
        std::set<std::string> blocked;
        for (const auto& [uid, player] : blackList_) blocked.insert(player.uidk);
        return blocked;
    });
}

/// The gate may have brought the latest messages before the server tells who is blocked.
void HBlackListCommand::setDataMassage(const Data& list) {
    for (const auto& player : readServerRecords<BlackListPeopleMassageStruct>(list)) insertBlackList(player);
    // `insertBlackList` changes the map alone, so the lines already shown must be sifted before
    // the screens are told to redraw.
    _GPSC<SChatCommand>()->siftMessages();
    _GSN(ADD_CHATBOX_MESSAGE{});
}

void HBlackListCommand::handleMsg(const Reply<Shield_Player>& reply) {
    // Repeats what `toggle` has done already, but is needed when the request came straight from
    // `shieldMassage`.
    _GPSC<SChatCommand>()->shieldData(reply.answer.uidk);
    closeBoxes();
    insertBlackList(reply.answer);
    tell(ReshowDiplomacy{});
    showMsg(_T("Maincity_269", reply.answer.name));
}

void HBlackListCommand::handleMsg(const Reply<Unshield_Player>& reply) {
    _GPSC<SChatCommand>()->unShieldData(reply.answer.uidk);
    closeBoxes();
    showMsg(_T("Maincity_268", reply.answer.name));
    // Removed before the message goes out, so that a view reading the list in response no longer
    // finds him.
    removeBlackList(reply.answer);
    _GSN(UPDATE_BLACKLISTVIEW{});
}

// Takes back the early hiding, using the uid from the request. The map needs no change, since
// nobody was inserted yet.
void HBlackListCommand::handleRefusal(const Reply<Shield_Player>& reply) {
    _GPSC<SChatCommand>()->unShieldData(reply.asked.uid);
    _GSN(ADD_CHATBOX_MESSAGE{});
}

void HBlackListCommand::handleRefusal(const Reply<Unshield_Player>& reply) {
    _GPSC<SChatCommand>()->shieldData(reply.asked.uid);
    _GSN(ADD_CHATBOX_MESSAGE{});
}

void HBlackListProxy::toggle(const std::string& uidk) const {
    // Decides by the list the server has confirmed, not by what the chat hides at the moment.
    if (getCommand().isBlocked(uidk)) {
        unShieldMassage(uidk);
        _GPSC<SChatCommand>()->unShieldData(uidk);
    } else {
        shieldMassage(uidk);
        _GPSC<SChatCommand>()->shieldData(uidk);
    }
}
void HBlackListProxy::shieldMassage(const std::string& uidk) const { sendMsg(Shield_Player{uidk}); }
void HBlackListProxy::unShieldMassage(const std::string& uidk) const { sendMsg(Unshield_Player{uidk}); }
void HBlackListProxy::blackListMassage() const { sendMsg(Get_Black_List{}); }
