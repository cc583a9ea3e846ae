/*
 * Turns a trigger's event name and parameter into a test that can be put to each event later. The
 * map gives a maker for every known name; the maker judges the parameter once, while the table is
 * read, and returns either the finished test or an empty function for an unfit parameter.
 * BattleWait stands outside the map, because it yields seconds and no test.
 */
#include "game/guide/GuideTriggers.h"

#include "core/messages/GlobalEvent.h"

#include <map>

/// Tables may wait for it, but nothing sends it.
struct BattleTurn {
    std::string self;
    Data fields() const { return Data::map({{"self", self}}); }
};

namespace {

const PlotEvent::Names<BattleTurn> names;

using Match = std::function<bool(const PlotEvent& event)>;
/// Makes the test of an event from a row's parameter; an empty one when that has the wrong form.
using MatchOf = std::function<Match(const Data& param)>;

bool isWord(const Data& value) { return value.isText() || value.isNumber(); }

// The value is ignored, but readTrigger calls a maker only for a parameter that tests true, so
// these events need one in the table as well.
Match any(const Data&) {
    return [](const PlotEvent&) { return true; };
}

/// Numbers and texts compare alike.
MatchOf equals(const char* field) {
    // The field name is kept as a bare pointer, so it must outlive the table, as a literal does.
    // The wanted text is copied into the test.
    return [field](const Data& param) -> Match {
        if (!isWord(param)) return {};
        return [field, wanted = param.text()](const PlotEvent& event) {
            return event.field(field).text() == wanted;
        };
    };
}

// Takes a list of exactly two words, numbered from 1. Order counts: for BattleMeet the first is
// compared with self and the second with enemy, so a swapped pair doesn't match.
MatchOf pairOf(const char* first, const char* second) {
    return [=](const Data& param) -> Match {
        const Match one = equals(first)(param[1]), other = equals(second)(param[2]);
        if (!one || !other || param.size() != 2) return {};
        return [=](const PlotEvent& event) { return one(event) && other(event); };
    };
}

// The text "null" stands for any battle; otherwise the type and the id must both match.
Match battle(const Data& param) {
    return param.text() == "null" ? any(param) : pairOf("b_type", "b_id")(param);
}

// "win" is compared as 1 and "lose" as 2, "null" accepts either result, and any other text is
// unfit.
Match result(const Data& param) {
    constexpr int won = 1, lost = 2;
    const std::string wanted = param.text();
    if (wanted == "win" || wanted == "lose") return equals("result")(wanted == "win" ? won : lost);
    return wanted == "null" ? any(param) : Match();
}

// Only "true" narrows the test to the first entry. "false" accepts every entry, the first
// included.
Match cityEntry(const Data& param) {
    if (param.text() != "true") return any(param);
    return [](const PlotEvent& event) { return event.field("isFirst").truth(); };
}

const std::map<std::string_view, MatchOf> triggers = {
    {"EnterScene", equals("scene")},
    {"ExitScene", equals("scene")},
    {"CameraComplete", any},
    {"EnterCity", cityEntry},
    {"EnterPreStCity", any},
    {"PreCityMoveComplete", any},
    {"GuideStepComplete", equals("stepId")},
    {"EnterView", equals("view")},
    {"ExitView", equals("view")},
    {"BuildComplete", equals("build")},
    {"RegisteredControl", equals("controlId")},
    {"TaskStart", equals("task")},
    {"TaskAccept", equals("task")},
    {"TaskComplete", equals("task")},
    {"TaskOver", equals("task")},
    {"EnterBattle", battle},
    {"PreEnterBattle", any},
    {"PreChangeName", any},
    {"BattleEnd", result},
    {"PreBattleEnd", result},
    {"PowerFull", equals("hero")},
    {"StartTrain", equals("id")},
    {"TrainComplete", equals("id")},
    {"HarvestSoldires", equals("id")},
    {"HarvestResources", equals("resId")},
    {"MilitarySet", any},
    {"BattleMeet", pairOf("self", "enemy")},
    {"BattleTurn", equals("self")},
};

}  // namespace

bool readTrigger(GuideTrigger& trigger, const std::string& event, const Data& param, Reading& reading) {
    trigger.event = event;
    if (event == "BattleWait") {
        // A parameter that is no number leaves battleWait empty, and the last line then reports
        // it.
        if (const auto seconds = param.asNumber()) trigger.battleWait = float(*seconds);
    } else if (const auto known = triggers.find(event); known == triggers.end()) {
        const Reading::Step field(reading, "triggerEvent");
        return reading.problem("no trigger is called " + event);
    } else if (param) {
        trigger.matches = known->second(param);
    }
    // Reached with neither a test nor a wait, the parameter is at fault, since an unknown name has
    // already returned above.
    const Reading::Step field(reading, "triggerParam");
    return trigger.matches || trigger.battleWait || reading.problem("does not fit " + event);
}
