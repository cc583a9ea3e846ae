/*
 * Reads the server's account of the expedition into a record and derives from `pass` and
 * `open_box` which box waits and which page the map shows.
 */
#include "game/campaign/expedition/ExpeditionRecords.h"

#include "core/tables/ServerRecord.h"
#include "game/campaign/expedition/ExpeditionTables.h"

#include <algorithm>

template <>
Fields<AncientEpViewData> fieldsOf() {
    using View = AncientEpViewData;
    return {
        {"pass", &View::pass},           {"open_box", &View::open_box},   {"soldier_num", &View::soldier_num},
        {"hero_list", &View::hero_list}, {"pass_info", &View::pass_info}, {"residue", &View::residue}};
}

AncientEpViewData AncientEpViewData::read(const Data& info) {
    return info ? readServerRecord<AncientEpViewData>(info) : AncientEpViewData{};
}

GiftState AncientEpViewData::getAncientStageRwdState(int stage) const {
    using enum GiftState;
    if (stage <= 0) return NotReached;
    const auto entry = open_box.find(stage);
    const auto state = entry != open_box.end() ? entry->second : NotReached;
    // A stage covered by `pass` is claimable whatever else the server lists for its box, unless
    // that is Taken.
    return state != Taken && stage <= pass ? Claimable : state;
}

int AncientEpViewData::getCurShowPage() const {
    using namespace expedition;
    // Stage 5 gives (5 - 1) / 5 + 1 = 1 and stage 6 gives 2. After 15 beaten stages the index 16
    // would give 4, which is held at 3.
    return std::clamp((getAncientCurStateIdx() - 1) / STAGE_NUM_PER_PAGE + 1, 1, PAGE_MAX_NUM);
}
