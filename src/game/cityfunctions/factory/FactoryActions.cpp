/*
 * Translates between the server's data and the factory's records. The fieldsOf() tables tie the
 * server's keys to members, the read() functions build answers, and fields() writes the parameters
 * of a gift.
 */
#include "game/cityfunctions/factory/FactoryActions.h"

#include "core/tables/ServerRecord.h"

template <>
Fields<Composition> fieldsOf() {
    return {{"end_time", &Composition::time}, {"type", &Composition::type}, {"today_get", &Composition::get}};
}

template <>
Fields<FactoryGift> fieldsOf() {
    return {{"name", &FactoryGift::name}, {"img", &FactoryGift::img}, {"head", &FactoryGift::head}};
}

template <>
Fields<FactoryFriend> fieldsOf() {
    return {{"fname", &FactoryFriend::fname},
            {"img", &FactoryFriend::img},
            {"head", &FactoryFriend::head},
            {"send", &FactoryFriend::send}};
}

ViewFactory::Answer ViewFactory::read(const Data& info) {
    // Data that is not a map gives a default Composition, whose time of 0 means that none runs.
    Answer answer{.gift_list = readServerMap<FactoryGift>(info["gift_list"]),
                  .friends_list = readServerMap<FactoryFriend>(info["friends_list"]),
                  .composition = info.isMap() ? readServerRecord<Composition>(info) : Composition{}};
    for (const auto& [id, count] : info["my_gift"].entries())
        answer.my_gift[id] = static_cast<int>(count.whole());
    return answer;
}

GetFriendGift::Answer GetFriendGift::read(const Data& info) {
    Answer answer;
    for (const auto& [id, count] : info["item_list"].entries())
        answer.item_list.emplace_back(id, count.number());
    return answer;
}

Data SendFriendGift::fields() const {
    std::string ids;
    // The comma goes before each id but the first: the set {"12", "7"} gives "12,7", and an empty
    // set gives an empty text.
    for (const std::string& id : friends) ids += (ids.empty() ? "" : ",") + id;
    return Data::map({{"fid_arr", ids}});
}
