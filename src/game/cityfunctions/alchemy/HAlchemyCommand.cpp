/*
 * Keeps the workshop's places and its running change in step with the server. The proxy sends
 * requests, and the replies come to the handleMsg() overloads. Answers to a change, a collection
 * or a deletion end by asking for the whole list again, and its reply replaces the places,
 * rebuilds the queue and informs the views. The login step feeds the queue and its timer only.
 */
#include "game/cityfunctions/alchemy/HAlchemyCommand.h"

#include "core/messages/Questions.h"
#include "core/player/LoginStep.h"
#include "game/city/CityShowMessages.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/alchemy/AlchemyMgr.h"
#include "game/cityfunctions/alchemy/AlchemyTable.h"
#include "game/general/JobTimer.h"
#include "game/hud/HudMessages.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

namespace {

const HttpRow<HAlchemyCommand, HAlchemyProxy> row{21};
const LoginStep step{LoginOrder::Alchemy, "alchemy", [](const Data& info) {
                         // Without alchemy data in the login info, neither the queue nor the timer
                         // is touched.
                         const auto slots = readServerRecord<Alchemy_View::Answer>(info).alchemy_data;
                         if (slots) _GPHC<HAlchemyCommand>()->takeQueue(*slots);
                     }};

AlchemySlots::iterator findSlot(AlchemySlots& slots, const std::string& pos) {
    return std::find_if(slots.begin(), slots.end(), [&](const auto& slot) { return slot.first == pos; });
}

}  // namespace

template <>
Fields<AlchemySlot> fieldsOf() {
    return {{"id", &AlchemySlot::id}, {"end_time", &AlchemySlot::end_time}};
}

template <>
Fields<Alchemy_View::Answer> fieldsOf() {
    return {{"alchemy_data", &Alchemy_View::Answer::alchemy_data}};
}

template <>
Fields<Alchemy_Change_Item::Answer> fieldsOf() {
    using Answer = Alchemy_Change_Item::Answer;
    return {{"pos", &Answer::pos, required}, {"id", &Answer::id}, {"end_time", &Answer::end_time}};
}

template <>
Fields<Alchemy_Get_Item::Answer> fieldsOf() {
    return {{"item_list", &Alchemy_Get_Item::Answer::item_list}};
}

template <>
Fields<Alchemy_Delete_Item::Answer> fieldsOf() {
    return {{"pos", &Alchemy_Delete_Item::Answer::pos}};
}

void HAlchemyCommand::takeQueue(const AlchemySlots& slots) {
    // Reset first, so that a list without an end time leaves no old change behind.
    data_.alchemyQueue.reset();
    // A place whose change is over but not collected still has its end time and so counts here
    // too. If several places have one, the last in the list wins.
    for (const auto& [pos, slot] : slots)
        if (slot.end_time) data_.alchemyQueue = {slot.id, *slot.end_time, getChangeTimeById(slot.id)};
    // With no change, the timer call is made with the times of a default record.
    const auto change = data_.alchemyQueue.value_or(AlchemyChangeQueueDataStruct{});
    startJobTimer({timer, change.endTime, change.totalTime}, scope());
}

void HAlchemyCommand::handleMsg(const Reply<Alchemy_View>& reply) {
    if (!reply.hasInfo) return;
    // An answer without a list keeps the places and the queue as they were, but the view is still
    // told to refresh.
    if (const auto& slots = reply.answer.alchemy_data) {
        // The data is stored before anyone is told, because the listeners read it back through
        // getData().
        data_.alchemyData = *slots;
        takeQueue(*slots);
        tell(ShowAlchemyTimer{});
        _GSN(UPDATE_QUEUE_VIEW{EnumQueue::transform});
    }
    _GSN(REFRESH_ALCHEMY_VIEW{});
}

void HAlchemyCommand::handleMsg(const Reply<Alchemy_Change_Item>& reply) {
    if (!reply.hasInfo) return;
    const AlchemySlot slot{reply.answer.id, reply.answer.end_time};
    // The place is updated at once, or added if it was empty, so questions asked before the new
    // list arrives see the change. The queue and the timer wait for that list.
    if (const auto found = findSlot(data_.alchemyData, reply.answer.pos); found != data_.alchemyData.end())
        found->second = slot;
    else
        data_.alchemyData.emplace_back(reply.answer.pos, slot);
    _GPHP<HAlchemyProxy>()->requestAlchemyViewData();
}

void HAlchemyCommand::handleMsg(const Reply<Alchemy_Get_Item>& reply) {
    if (!reply.hasInfo) return;
    // The item's id is read before the new list is requested, while the place still holds it. The
    // request carries a number, the list text: 2 is looked up as "2".
    if (const Data& items = reply.answer.item_list)
        _GSN(SHOW_ALCHEMY_GET_ITEM_VIEW{items,
                                        gAlchemyMgr->getItemIdByPosId(std::to_string(reply.asked.pos_id))});
    _GPHP<HAlchemyProxy>()->requestAlchemyViewData();
}

void HAlchemyCommand::handleMsg(const Reply<Alchemy_Delete_Item>& reply) {
    if (!reply.hasInfo) return;
    // An answer that names no place, or one not in the list, erases nothing; the list requested
    // below settles what is left.
    if (reply.answer.pos)
        if (const auto found = findSlot(data_.alchemyData, *reply.answer.pos);
            found != data_.alchemyData.end())
            data_.alchemyData.erase(found);
    _GPHP<HAlchemyProxy>()->requestAlchemyViewData();
}

void HAlchemyProxy::requestAlchemyViewData() const { sendMsg(Alchemy_View{}); }
void HAlchemyProxy::requestChangeItem(int pos) const { sendMsg(Alchemy_Change_Item{pos}); }
void HAlchemyProxy::requestGetItem(int pos) const { sendMsg(Alchemy_Get_Item{pos}); }
void HAlchemyProxy::requestDeleteItem(int pos) const { sendMsg(Alchemy_Delete_Item{pos}); }
