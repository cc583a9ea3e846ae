/*
 * Turns a check's name and parameter into a function that a step runs later. `readCheck` looks the
 * name up in a table of readers, and the reader takes the parameter apart at once, so a mistake is
 * told to `reading` before the step is made. The function that comes back holds the parsed values
 * and looks at tasks or formation afresh when it is called.
 */
#include "game/guide/GuideChecks.h"

#include "core/messages/Questions.h"
#include "game/formation/FormationMessages.h"
#include "game/guide/GuideParameters.h"
#include "game/task/TaskMgr.h"
#include "ui/screens/NotificationNames.h"

#include <map>

using Result = GuideCheckResult;

template <>
Choices<Result> choicesOf() {
    return {{"doNothing", Result::DoNothing},
            {"doAction", Result::DoAction},
            {"closeMe", Result::CloseMe},
            {"removeMe", Result::RemoveMe}};
}

namespace {

using Check = std::function<Result()>;

Result checkMainTaskState(std::string id, int state, Result ifEqual, Result otherwise) {
    // Without a current main task the result is `otherwise`, whatever state was asked for.
    const Task* task = gTaskMgr->getNowMQTask();
    return task && task->id == id && int(task->state) == state ? ifEqual : otherwise;
}

Result checkMainTaskCompleted(std::string id, Result ifOver, Result otherwise) {
    return gTaskMgr->guideLine.isTaskOver(id) ? ifOver : otherwise;
}

Result checkHeroPlaced(std::string hero, Result ifPlaced, Result otherwise) {
    // A question that gets no answer counts as "not placed".
    return ask(IsHeroPlaced{hero}).value_or(false) ? ifPlaced : otherwise;
}

// The form of the parameter follows from the check's signature: `checkHeroPlaced` wants a list of
// a hero and two results, and none may be missing. Changing a signature therefore changes what the
// table must hold.
template <class... Parameters>
Check bound(Result (*check)(Parameters...), const Data& param, Reading& reading) {
    const auto parameters = readParameters<Parameters...>(param, reading);
    return parameters ? [=] { return std::apply(check, *parameters); } : Check();
}
template <auto check>
Check read(const Data& param, Reading& reading) {
    return bound(check, param, reading);
}

/// Sends a notification, and the step goes on listening.
Check readNotification(const Data& param, Reading& reading) {
    constexpr int queued = 2;
    const std::string name = param["name"].text();
    // `find` is dereferenced below, so the name must be known by then.
    if (!NotificationNames::has(name)) {
        reading.problem("no notification is called " + name);
        return {};
    }
    const NotificationKind& kind = *NotificationNames::find(name);
    // Type 2 puts the notification in the queue; another type sends it directly.
    return [send = param["type"].whole() == queued ? kind.addToQueue : kind.send, data = param["data"]] {
        send(data);
        return Result::DoNothing;
    };
}

const std::map<std::string_view, Check (*)(const Data& param, Reading& reading)> checks = {
    {"checkMainTaskState", read<checkMainTaskState>},
    {"checkMainTaskCompleted", read<checkMainTaskCompleted>},
    {"checkHeroPlaced", read<checkHeroPlaced>},
    {"checkNotification", readNotification},
};

}  // namespace

Check readCheck(const std::string& method, const Data& param, Reading& reading) {
    const auto known = checks.find(method);
    // Names the field at fault for the messages below: the method if it is unknown, otherwise the
    // parameter. It must outlive the reader's call.
    const Reading::Step field(reading, known == checks.end() ? "checkMethod" : "checkParam");
    if (known != checks.end()) return known->second(param, reading);
    reading.problem("no check is called " + method);
    return {};
}
