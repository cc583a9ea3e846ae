/*
 * Tells the player's guild gold and buys with it.
 */
#include "game/guild/shop/GuildShop.h"

#include "core/messages/SoundMessages.h"
#include "game/guild/HGuildProxy.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

double guildStore::balance() {
    const auto& guild = _GPHC<HGuildCommand>()->selfGuild().data;
    // Without guild data the balance is 0.
    return guild ? guild->guildGold : 0;
}

void guildStore::buy(const GuildGoodsRow& goods) {
    // A balance equal to the price is enough.
    if (balance() < goods.need_score) {
        showMsg("union_group_gold");
        return _GSN(PLAY_DEFAULT_MUSIC{});
    }
    _GPHP<HGuildProxy>()->requestPurchaseItem(goods.item, 1);
    // Sounds once the request is sent, before the server has answered.
    _GSN(PLAY_LVUP_MUSIC{});
}
