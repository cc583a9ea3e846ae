/*
 * Translates between the item requests and the data that goes over the network. Item counts come
 * in two shapes: a list of records, read by `readSyncItems`, and a map from code to number, read
 * by `readCounts`. Both end as `SyncItem` vectors, so the code that applies them needn't know
 * which reply they came from.
 */
#include "game/items/ItemActions.h"

#include "base/Json.h"

#include <cmath>

template <>
Fields<SyncItem> fieldsOf() {
    // Only the id is marked as required; a record may come without its number.
    return {{"itemId", &SyncItem::itemId, required}, {"num", &SyncItem::num}};
}

template <>
Fields<Build_Use_Item::Answer> fieldsOf() {
    return {{"end_time", &Build_Use_Item::Answer::end_time}};
}

Data Use_All_Item::fields() const {
    return Data::map({{"itemId", itemId},
                      {"itemNum", itemNum},
                      {"isDiamond", isDiamond},
                      {"object", object},
                      {"queue", queue},
                      {"timer_id", timer_id}});
}

Use_All_Item::Answer Use_All_Item::read(const Data& info) {
    // The end time sits one level down, under "extra", and stays empty when nothing was sped up.
    // The whole reply is kept as well, since `HItemsCommand` passes it on with `SC_USE_ITEM`.
    return {readSyncItems(info["syncItem"]), info["extra"]["endTime"].asNumber(), info};
}

Data Build_Use_Item::fields() const {
    return Data::map({{"build_idu", build_idu},
                      {"item_id", item_id},
                      {"num_item", num_item},
                      {"queue", queue},
                      {"type", 1},
                      {"timer_id", timer_id}});
}

Request_Bag_Item::Answer Request_Bag_Item::read(const Data& info) { return {readCounts(info["item_list"])}; }

// An item with the id EXPH3 and the count 2 becomes the member "EXPH3" with the value 2.
std::string writeCounts(const ItemCounts& counts) {
    Data map = Data::map();
    for (const auto& [id, count] : counts) map.set(id, count);
    return writeJson(map);
}

std::vector<SyncItem> readCounts(const Data& counts) {
    std::vector<SyncItem> items;
    counts.each([&](std::string_view id, const Data& num) {
        // Fractions are cut towards zero, so 3.9 counts as 3 and never as 4.
        items.push_back({std::string(id), std::trunc(num.number())});
    });
    return items;
}

std::vector<SyncItem> readSyncItems(const Data& list) { return readServerRecords<SyncItem>(list); }
