/*
 * Turns each row of the tutorial's step table into a typed GuideStepRow. Plain fields go straight
 * into the row, while the texts that name code go into a StepNames that lives only as long as the
 * read. From it readValue resolves the record number, the triggers, the check and the action, in
 * that order, and the first one that fails makes the whole row fail.
 */
#include "game/guide/GuideStepTable.h"

#include "game/guide/GuideAction.h"
#include "game/guide/GuideChecks.h"
#include "game/guide/GuideTriggers.h"

const ConfigTable<GuideStepRow> GuideStepConfig{"guide_mb"};

namespace {

/// The fields that name code, as they stand in the file.
struct StepNames {
    std::vector<std::string> triggerEvent;
    Data triggerParam;
    std::string checkMethod;
    Data checkParam;
    std::string action;
    Data actionParam;
};

// The rest after the prefix must be a whole number from 0 to the largest int: with the prefix "G",
// "G12" gives 12, while "G-3" and "12" give nothing.
std::optional<int> numberAfter(std::string_view prefix, std::string_view id) {
    const auto number = id.starts_with(prefix) ? text::toWhole(id.substr(prefix.size())) : std::nullopt;
    return number && *number >= 0 && std::in_range<int>(*number) ? std::optional(int(*number)) : std::nullopt;
}

// The name is tested before find is used, since its result is followed without a test. An empty
// function from the action's reader counts as a failed row.
bool readAction(GuideStepRow& row, const StepNames& names, Reading& reading) {
    if (!GuideActions::has(names.action)) {
        const Reading::Step field(reading, "action");
        return reading.problem("no action is called " + names.action);
    }
    const Reading::Step field(reading, "actionParam");
    row.action = GuideActions::find(names.action)->read(names.actionParam, reading);
    return bool(row.action);
}

}  // namespace

template <>
Fields<StepNames> fieldsOf() {
    return {{"triggerEvent", &StepNames::triggerEvent},
            {"triggerParam", &StepNames::triggerParam},
            {"checkMethod", &StepNames::checkMethod},
            {"checkParam", &StepNames::checkParam},
            {"action", &StepNames::action},
            {"actionParam", &StepNames::actionParam}};
}

template <>
Fields<GuideStepRow> fieldsOf() {
    return {{"depend", &GuideStepRow::depend},       {"recordId", &GuideStepRow::recordId, required},
            {"isRecord", &GuideStepRow::isRecord},   {"noInit", &GuideStepRow::noInit},
            {"guideOver", &GuideStepRow::guideOver}, {"unique", &GuideStepRow::unique}};
}

bool readValue(GuideStepRow& row, const Data& data, Reading& reading) {
    StepNames names;
    if (!readFields(data, reading, row, names)) return false;
    const auto record = recordNumber(row.recordId);
    if (!record) {
        const Reading::Step field(reading, "recordId");
        return reading.problem("not \"recordId_\" and a number");
    }
    row.record = *record;

    // Parameters pair with events by position and are numbered from 1, hence the increment before
    // use: the second event takes triggerParam[2].
    int position = 0;
    for (const std::string& event : names.triggerEvent)
        if (!readTrigger(row.triggers.emplace_back(), event, names.triggerParam[++position], reading))
            return false;
    // No name means no check. With a name, an empty function from readCheck fails the row.
    if (!names.checkMethod.empty() && !(row.check = readCheck(names.checkMethod, names.checkParam, reading)))
        return false;
    // A step without an action is valid and keeps row.action empty.
    return names.action.empty() || readAction(row, names, reading);
}

std::optional<int> stepNumber(std::string_view stepId) { return numberAfter("G", stepId); }

std::optional<int> recordNumber(std::string_view recordId) { return numberAfter("recordId_", recordId); }
