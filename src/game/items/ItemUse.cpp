// What using an item means for each of its types.

#include "base/Log.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "core/player/FunctionUnlock.h"
#include "engine/Engine.h"
#include "game/buffs/BuffMessages.h"
#include "game/buffs/HCityIncreaseCommand.h"
#include "game/guild/GuildMessages.h"
#include "game/items/ItemActions.h"
#include "game/items/ItemBoxes.h"
#include "game/items/ItemRules.h"
#include "game/items/ItemsMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/items/bag/BagMessages.h"
#include "game/items/lists/ItemOffers.h"
#include "game/lord/LordItemMessages.h"
#include "game/lord/LordMessages.h"
#include "game/lord/LordTables.h"
#include "game/lord/LordViewMessages.h"
#include "game/platform/PlatformMessages.h"
#include "game/shop/ItemSellTable.h"
#include "game/update/MissingPackage.h"
#include "game/vip/VipItemMessages.h"
#include "game/world/TransferMessages.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

namespace {

using Id = const std::string&;

/// `Use_All_Item` from the bag: no work in the city gets shorter, and what the items have given is told.
struct UseOnServer {
    // The action is that of `Use_All_Item`, but the type is its own, so the reply reaches the
    // callback in `useOnServer` as `Reply<UseOnServer>`. The fields for queue, object and timer
    // aren't sent at all.
    static constexpr auto action = Use_All_Item::action;
    std::string itemId;
    int itemNum = 1;
    Data fields() const { return Data::map({{"itemId", itemId}, {"itemNum", itemNum}}); }
    struct Answer {};
};

/// One prompt after another for what the items have given, or one for a blessing or tea, which give no goods.
void showEffects(Id id, int count) {
    constexpr float interval = 0.5f;
    float delay = 0;
    bool isAnyGained = false;
    // The effect maps codes to the amounts for one item. Three effects that are all items appear
    // after 0, 0.5 and 1 second, and an amount of 1000 with a count of 3 reads " + 3000".
    for (const auto& [code, amount] : items[id].effect.entries()) {
        if (const ItemRow* gained = items.find(code)) {
            const Finished line{text::of(_T(gained->name), " + ", std::llround(amount.number() * count))};
            // The text is built now and captured by value, because the prompt appears after this
            // function has returned.
            engine().after(gItemMgr->scope(), delay, [line] { showMsg(line); });
            isAnyGained = true;
        }
        // The delay also grows for a code without an item row, so each prompt's time follows from
        // its place in the effect.
        delay += interval;
    }
    if (!isAnyGained) showMsg(_T("item_takesEffect", item::getNameById(id)));
}

/// The new counts come with the answer. A refusal shows nothing.
void useOnServer(Id id, int count) {
    // `id` is a reference to the caller's string, so the request takes a copy and the callback
    // reads id and count back from `reply.asked`.
    gNetwork->request(gItemMgr->scope(), UseOnServer{id, count}, [](const Reply<UseOnServer>& reply) {
        if (!reply) return;
        tell(ItemUsed{reply.asked.itemId, reply.asked.itemNum});
        showEffects(reply.asked.itemId, reply.asked.itemNum);
        _GSN(PLAY_LVUP_MUSIC{});
    });
}

/// Only one potion has to fit below the maximum, whatever the count.
void drinkPotions(Id id, int count) {
    const auto stamina = ask(StaminaOfLord{}).value_or(StaminaOfLord::Answer{});
    // The day's limit is tested before the room below the maximum, so a player who has reached
    // both sees "boss_tips10". A `day_power` equal to `power_item` still passes.
    if (stamina.day_power > lordStamina["PW"].power_item) return showMsg("boss_tips10");
    if (getFittingPotions(id) < 1) return showMsg("boss_tips7");
    tell(DrinkPotions{id, count});
}

// Sends no request to use the item: it calls `equipmentWanted` and opens the lord's screen. The id
// and count are there only to fit the signature of `Use::run`.
void wearEquipment(Id, int) {
    gItemMgr->equipmentWanted();
    gItemMgr->openView(LordMain{});
}

void startCityBuff(Id id, int) {
    // The capture copies the string behind the reference. That is necessary, since
    // `confirmCityBuff` may wait for the player's answer, long after the caller's id could be
    // gone. The count isn't used: one buff is started.
    confirmCityBuff(id, [id] {
        _GPHP<HCityIncreaseProxy>()->requestUseIncreaseItem(id);
        _GSN(SHOW_CITYINCREASEVIEW{});
    });
}

/// The tab that takes the item.
void openFashion(int tab) {
    // When `openPackageDownload` returns true, nothing else happens, not even the message about
    // the lord's level.
    if (openPackageDownload()) return;
    if (!functions::bolUnlockByLordLv("FASHION"))
        return showMsg(_T("word_unlockL", functions::getLordLvByItemType("FASHION")));
    gItemMgr->openView(LordFashion{tab});
}

void renameGuild(GuildNameKind kind) {
    if (!isInGuild()) return showMsg("world_boss_no_guild");
    // Membership is tested first, so a player without a guild gets that message and not the one
    // about the leader. If nobody answers `LeadsGuild`, the player counts as not leading.
    if (!ask(LeadsGuild{}).value_or(false)) return showMsg("guild_leaderRenames");
    _GSN(SHOW_GUILD_EDIT_NAME_VIEW{kind});
}

// Joins several item types to one action. `run` is a plain function pointer, so the lambdas in the
// table can't capture anything and must get all they need from id and count.
struct Use {
    std::vector<ITEM_TYPE> types;
    void (*run)(Id id, int count);
};

using enum ITEM_TYPE;
// Searched from top to bottom by `useItem_`, and the first entry that holds the type wins. A type
// that isn't listed goes to the server unless the item is the random move, so a new type that
// needs a dialog or a check of its own has to be added here.
const Use uses[] = {
    {{EXPL},
     [](Id id, int count) {
         tell(UseLordExpItems{id, count});
     }},
    {{EXPH}, [](Id id, int) { gItemMgr->openView(BagUseExp{id}); }},
    {{RESP, P_G, P_W, P_S, P_I, P_R}, useOnServer},
    {{EQ}, wearEquipment},
    {{PW}, drinkPotions},
    {{VIPA, DVIPA},
     [](Id id, int count) {
         tell(RequestAddVipTime{id, count});
     }},
    {{VIPC, DVIPC},
     [](Id id, int count) {
         tell(RequestAddVipScore{id, count});
     }},
    {{MRB}, openFixedBox},
    {{MRRB, GEM_BOX}, openDrawnBox},
    {{BOX}, openHeroBox},
    {{cityBuffTypes.begin(), cityBuffTypes.end()}, startCityBuff},
    {{FSM}, [](Id, int) { openFashion(2); }},
    {{FS4}, [](Id, int) { openFashion(1); }},
    {{CNC, RENAME_CARD}, [](Id, int) { gItemMgr->openView(LordNaming{NameKind::lordName}); }},
    {{RENICKNAME_CARD}, [](Id, int) { gItemMgr->openView(LordNaming{NameKind::nickName}); }},
    {{GUILD_RENAME}, [](Id, int) { renameGuild(GuildNameKind::Full); }},
    {{GUILD_RECODE}, [](Id, int) { renameGuild(GuildNameKind::Short); }},
};

}  // namespace

void UserItemMgr::useItem(const std::string& id, int count) {
    // With too few items nothing happens and no message is shown. The count is tested first, so a
    // rename card that the player lacks doesn't open the naming dialog. When that dialog opens,
    // the item isn't used here.
    if (getItemById(id) >= count && !openNamingForCard(id)) useItem_(id, count);
}

// Doesn't compare the count with the bag; `useItem` does that before it calls. An id without a row
// is only logged, since the type that picks the action would be unknown.
void UserItemMgr::useItem_(const std::string& id, int count) {
    const ItemRow* row = items.find(id);
    if (!row) return log::warn("the item ", id, " has no row and can't be used");
    for (const Use& use : uses)
        if (std::ranges::find(use.types, row->type) != use.types.end()) return use.run(id, count);
    // The random move is known by its id, not its type, and is looked at only after the table has
    // found no entry for the type.
    if (id == item::randomMove)
        tell(RequestDeliveryRandPos{});
    else
        useOnServer(id, count);
}

void UserItemMgr::useAllItems(const std::string& id, int count) { useAllItems(id, count, {}); }

// Uses nothing itself but passes id, count and target on in a notice. With 2 in the bag, a count
// of 5 and a price in the shop, `isDiamond` is 2 and the missing ones are to be bought. With 5 in
// the bag, or for an item whose price is 0, it is 1.
void UserItemMgr::useAllItems(const std::string& id, int count, const ItemTarget& target) {
    const bool buys = getItemById(id) < count && itemSell[id].D_purchase != 0;
    _GSN(SHOW_USE_ONE_ITEM_VIEW{.itemId = id, .itemNum = count, .isDiamond = buys ? 2 : 1, .target = target});
}
