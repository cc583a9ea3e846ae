/*
 * Answers questions about the places of the workshop from the list that HAlchemyCommand holds, and
 * keeps nothing itself. Lookups of one place go through find(), and alchemyStateOf() turns what it
 * finds and the server's time into a state. The login step doesn't fill that list, so the places
 * count as empty until the first Alchemy_View or change answer.
 */
#include "game/cityfunctions/alchemy/AlchemyMgr.h"

#include "core/ServerClock.h"
#include "net/ProxyManager.h"

#include <algorithm>

namespace {

const AlchemySlots& slots() { return _GPHC<HAlchemyCommand>()->getData().alchemyData; }

}  // namespace

AlchemyState alchemyStateOf(const AlchemySlot* slot, double now) {
    if (!slot) return AlchemyState::Empty;
    if (!slot->end_time) return AlchemyState::Waiting;
    // With an end at 100, the place is still changing at 100 and ready at 100.5.
    return *slot->end_time < now ? AlchemyState::Ready : AlchemyState::Changing;
}

const AlchemySlot* AlchemyMgr::find(const std::string& pos) const {
    const auto slot = std::ranges::find(slots(), pos, &AlchemySlots::value_type::first);
    // The pointer leads into the command's list, so it must not be kept beyond the next reply,
    // which may replace or move the entries.
    return slot == slots().end() ? nullptr : &slot->second;
}

std::string AlchemyMgr::getItemIdByPosId(const std::string& pos) const {
    const AlchemySlot* slot = find(pos);
    return slot ? slot->id : "";
}

std::optional<double> AlchemyMgr::getEndTimeByPosId(const std::string& pos) const {
    const AlchemySlot* slot = find(pos);
    // An empty place and one whose item only waits both give nothing; checkHaveItem() tells them
    // apart.
    return slot ? slot->end_time : std::nullopt;
}

bool AlchemyMgr::checkHaveItem(const std::string& pos) const { return find(pos); }

bool AlchemyMgr::checkItemIsChanging(const std::string& pos) const {
    return getEndTimeByPosId(pos).has_value();
}

bool AlchemyMgr::checkItemCanGet(const std::string& pos) const {
    return alchemyStateOf(find(pos), getServerTime()) == AlchemyState::Ready;
}

bool AlchemyMgr::checkIsChanging() const {
    return std::ranges::any_of(slots(), [](const auto& slot) { return slot.second.end_time.has_value(); });
}

bool AlchemyMgr::checkIsEmpty() const { return slots().empty(); }
