/*
 * Books each count through `addItem`, then queues one reward for all; an empty map queues nothing.
 */
#include "game/items/ReceivedItems.h"

#include "game/items/UserItemMgr.h"
#include "ui/rewards/GetItemActionFactory.h"

void receiveItems(const Data& counts) {
    for (const auto& [id, count] : counts.entries()) gItemMgr->addItem(id, count.number());
    if (counts.size() > 0) queueReward(counts);
}
