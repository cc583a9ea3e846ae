/*
 * Turns the rows of the config table into checked, typed hints and answers lookups on them. On
 * reading, each row is copied and its string lists become typed fields; a row with a fault is
 * logged and left out. The rest are sorted, and the range of lord levels they span is measured.
 * HintList compares hints by address, so getData and getConfigById hand out references to the
 * stored rows, and callers must not pass copies on.
 */
#include "game/guide/hints/HintTable.h"

#include "base/Log.h"
#include "core/tables/ConfigTable.h"
#include "core/tables/TableIndex.h"
#include "game/guide/hints/HintChecks.h"

#include <algorithm>

namespace {

/// A row with the lists of the file, from which its typed fields are taken.
struct WrittenHint : HintRow {
    std::vector<HintTrigger> triggerEvent;
    std::vector<std::string> triggerParam, actionParam;
};

}  // namespace

// `LongStandby` has no name here: a row comes under it through its `specialKey`, and PendingHints
// uses the value as the key of a list.
template <>
Choices<HintTrigger> choicesOf() {
    using enum HintTrigger;
    return {{"EnterScene", EnterScene},
            {"EnterView", EnterView},
            {"UserStateChange", UserStateChange},
            {"ActivityStateChange", ActivityStateChange}};
}

template <>
Choices<HintAction> choicesOf() {
    return {{"clickRect", HintAction::clickRect}, {"showGuideDlg", HintAction::showGuideDlg}};
}

template <>
Fields<HintText> fieldsOf() {
    return {{"id", &HintText::id},
            {"name", &HintText::name},
            {"content", &HintText::content, required},
            {"dir", &HintText::dir}};
}

template <>
Fields<WrittenHint> fieldsOf() {
    return {
        {"action", &HintRow::action},
        {"actionParam", &WrittenHint::actionParam},
        {"text", &HintRow::text},
        {"triggerEvent", &WrittenHint::triggerEvent, required},
        {"triggerParam", &WrittenHint::triggerParam},
        {"checkMethod", &HintRow::checkMethod},
        {"checkParam", &HintRow::checkParam},
        {"open_lv", &HintRow::open_lv, required},
        {"close_lv", &HintRow::close_lv, required},
        {"sort", &HintRow::sort},
        {"depend_id", &HintRow::depend_id},
        {"specialKey", &HintRow::specialKey},
    };
}

namespace {

const ConfigTable<WrittenHint> written{"guide_weak"};

/// False for parameters of the wrong form.
bool readTrigger(HintRow& hint, std::vector<std::string> parameters) {
    // Missing parameters become empty strings, so both references below are valid however short
    // the list was.
    parameters.resize(2);
    const std::string &first = parameters[0], &second = parameters[1];
    if (hint.trigger == HintTrigger::EnterScene) {
        for (const std::string& piece : text::split(first, ',')) {
            if (piece.empty()) continue;
            const auto scene = text::toWhole(piece);
            if (!scene) return false;
            hint.scenes.push_back(static_cast<SceneId>(*scene));
        }
    } else if (hint.trigger == HintTrigger::EnterView) {
        hint.viewId = first;
        // An absent tab is allowed, a malformed one is not: "2" gives tab 2, "" leaves it unset,
        // "x" fails the row.
        hint.tab_index = text::toWhole(second);
        return !first.empty() && (second.empty() || hint.tab_index);
    } else if (hint.trigger == HintTrigger::UserStateChange) {
        hint.stateKey = first;
        hint.stateValue = second == "true";
        return !first.empty() && (hint.stateValue || second == "false");
    }
    return true;
}

/// Fills the typed fields. Returns the field that is wrong, or null.
const char* complete(WrittenHint& hint) {
    if (hint.triggerEvent.empty()) return "triggerEvent: empty";
    // Only the first event counts. It must be set before readTrigger, which branches on it.
    hint.trigger = hint.triggerEvent.front();
    if (!readTrigger(hint, hint.triggerParam)) return "triggerParam: not what the trigger takes";
    if (!hint.actionParam.empty()) hint.control = hint.actionParam.front();
    if (hint.action == HintAction::clickRect && hint.control.empty()) return "actionParam: no control";
    if (hint.action == HintAction::showGuideDlg && hint.text.empty()) return "text: no line";
    if (!hint.checkMethod.empty() && !findHintCheck(hint.checkMethod)) return "checkMethod: unknown";
    if (!hint.specialKey.empty() && hint.specialKey != "LongStandby" &&
        hint.specialKey != "ActivityStateChange")
        return "specialKey: unknown";
    // A switched-off root is accepted without a lookup. Any other is sought in the raw table, so
    // it may stand after its lead-in. A root that has a root itself is refused, which keeps chains
    // one step deep, as getAryIdByRecordId expects.
    if (hint.depend_id.empty() || guide_weak::isFiltered(hint.depend_id)) return nullptr;
    const WrittenHint* root = written.find(hint.depend_id);
    return root && root->depend_id.empty() ? nullptr : "depend_id: no such root";
}

struct Hints {
    std::vector<HintRow> rows;
    guide_weak::LevelWindow all, standby;
};

// A window starts as 99 to 1, which holds no level. A hint for 5 to 20 makes it 5 to 20, and
// another for 30 to 40 makes it 5 to 40, the gap included.
void widen(guide_weak::LevelWindow& window, const HintRow& hint) {
    window = {std::min(window.lowest, hint.open_lv), std::max(window.highest, hint.close_lv)};
}

Hints readHints() {
    Hints hints;
    for (const auto& [id, row] : written) {
        WrittenHint hint = row;
        hint.id = id;
        if (const char* fault = complete(hint)) {
            log::error("guide_weak, row ", id, ", ", fault);
            continue;
        }
        widen(hints.all, hint);
        if (hint.specialKey == "LongStandby") widen(hints.standby, hint);
        // Keeps only the HintRow part; the string lists have served their purpose in complete().
        hints.rows.push_back(std::move(hint));
    }
    // Stable, so rows with the same `sort` keep the order in which the table gave them.
    std::ranges::stable_sort(hints.rows, {}, &HintRow::sort);
    log::info("weak hints for lord levels ", hints.all.lowest, " to ", hints.all.highest);
    return hints;
}

const TableIndex<Hints> hints{"guide_weak", readHints};

}  // namespace

bool HintRow::isForScene(SceneId scene) const {
    return scenes.empty() || std::ranges::count(scenes, scene) > 0;
}

namespace guide_weak {

const std::vector<HintRow>& getData() { return hints->rows; }

const HintRow& getConfigById(std::string_view id) {
    // Its address is in no list of hints, so an unknown id is never found to be pending.
    static const HintRow none;
    const auto found = std::ranges::find(getData(), id, &HintRow::id);
    return found == getData().end() ? none : *found;
}

std::vector<std::string> getAryIdByRecordId(const std::string& root) {
    std::vector<std::string> chain{root};
    for (const HintRow& hint : getData())
        if (hint.depend_id == root) chain.push_back(hint.id);
    return chain;
}

bool isFiltered(std::string_view id) {
    constexpr std::string_view ARY_FILTER[] = {"MG25", "MG40", "MG45", "MG23", "MG24"};
    return std::ranges::count(ARY_FILTER, id) > 0;
}

LevelWindow getLimitLordLv() { return hints->all; }
LevelWindow getLimitLordLvForLongStandby() { return hints->standby; }

}  // namespace guide_weak
