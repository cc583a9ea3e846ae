/*
 * Checks that come before an item is used: whether it is a rename card, how many potions fit, and
 * whether a city buff would clash with a running one. Each works from data that is already on the
 * device and sends no request to the server itself.
 */
#include "game/items/ItemRules.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/tables/ItemTable.h"
#include "game/buffs/HCityIncreaseCommand.h"
#include "game/buffs/IncreaseTable.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/LordItemMessages.h"
#include "game/lord/LordTables.h"
#include "game/lord/LordViewMessages.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVMsgBox.h"

#include <algorithm>

bool openNamingForCard(const std::string& id) {
    if (id != "CN1" && id != "CN2") return false;
    gItemMgr->openView(LordNaming{id == "CN1" ? NameKind::lordName : NameKind::nickName});
    return true;
}

int getFittingPotions(const std::string& id) {
    const int room =
        lordStamina["PW"].power_max - ask(StaminaOfLord{}).value_or(StaminaOfLord::Answer{}).power;
    const int gain = static_cast<int>(items[id].effect["P"].whole());
    return gain > 0 ? std::max(room, 0) / gain : 0;
}

void confirmCityBuff(const std::string& id, std::function<void()> goOn) {
    for (const auto& [running, buff] : _GPHC<HCityIncreaseCommand>()->getData().buff_info.entries()) {
        // The list is as old as the server's last answer, so it may hold buffs that have ended.
        if (buff["endTime"].number() <= getServerTime() || checkCoexistByItem(running, id)) continue;
        // Only the first clash is asked about. `goOn` is moved into the dialog's callback, which
        // is sound because the function returns right after and never reaches the call at the end.
        createMsgBox(gItemMgr->scope(),
                     {.text = _T("increase_limit_2", item::getNameById(id), item::getNameById(running))},
                     [goOn = std::move(goOn)](const MsgBoxAnswer& answer) {
                         answer.close();
                         goOn();
                     });
        return;
    }
    goOn();
}
