/*
 * Remembers across a restart which actions stayed without an answer. An action lost in this run
 * and in the one before shows that restarting is in vain.
 */
#include "net/http/VainRestarts.h"

#include "core/LocalData.h"

static constexpr const char* lostRequests = "lostRequests";

VainRestarts::VainRestarts() : before_(gLocal->getData(lostRequests).clone()) {
    // The stored list is replaced at once, so it counts for one run only.
    if (before_.size()) gLocal->writeData(lostRequests, lost_);
}

bool VainRestarts::mayHelp(const std::string& action) {
    // Noted for the next run, while the result depends on the last: the first loss gives true, a
    // loss again after the restart false.
    lost_.set(action, true);
    gLocal->writeData(lostRequests, lost_);
    return !before_.has(action);
}

void VainRestarts::noteAnswer(const std::string& action) {
    if (before_.has(action)) before_.set(action, {});
    if (!lost_.has(action)) return;
    lost_.set(action, {});
    gLocal->writeData(lostRequests, lost_);
}
