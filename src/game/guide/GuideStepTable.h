#pragma once

#include "core/tables/ConfigTable.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

class GuideStep;
class PlotEvent;

/// What starts a step's action: an event of `gEvent` that matches, or a wait in the running battle.
struct GuideTrigger {
    std::string event;
    std::function<bool(const PlotEvent& event)> matches;
    std::optional<float> battleWait;  ///< seconds, for "BattleWait"
};

enum class GuideCheckResult {
    DoNothing,
    DoAction,
    CloseMe,   ///< the step ends
    RemoveMe,  ///< the same without `GuideStepComplete`
};

/// A step of the tutorial. The names of its triggers, check and action are looked up, and their parameters
/// typed, when the row is read: see `GuideTriggers.cpp`, `GuideChecks.cpp` and `GuideAction.h`.
struct GuideStepRow {
    std::string depend;  ///< the step whose end starts this one; empty for a root
    std::string recordId;
    int record = 0;          ///< the number of `recordId`, on the scale of the main tasks
    bool isRecord = false;   ///< its end stores `recordId` as the player's progress
    bool noInit = false;     ///< it never starts at a login
    bool guideOver = false;  ///< its end opens the newcomer's reward
    std::string unique;      ///< "PC": it ends as soon as it is made
    std::vector<GuideTrigger> triggers;
    std::function<GuideCheckResult()> check;
    std::function<void(GuideStep& step)> action;
};
bool readValue(GuideStepRow& row, const Data& data, Reading& reading);

/// By step id, "G" and a number.
extern const ConfigTable<GuideStepRow> GuideStepConfig;

/// The 12 of "G12"; nothing for a text of another form.
std::optional<int> stepNumber(std::string_view stepId);
/// The 12 of "recordId_12"; nothing for a text of another form.
std::optional<int> recordNumber(std::string_view recordId);
