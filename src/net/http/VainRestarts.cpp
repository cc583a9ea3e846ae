#include "net/http/VainRestarts.h"

#include "core/LocalData.h"

static constexpr const char* lostRequests = "lostRequests";

VainRestarts::VainRestarts() : lost_(Data::map()) {
    for (const auto& [action, isOld] : gLocal->getData(lostRequests).entries()) lost_.set(action, true);
}

bool VainRestarts::mayHelp(const std::string& action) {
    if (lost_[action].truth()) return false;
    lost_.set(action, false);
    gLocal->writeData(lostRequests, lost_);
    return true;
}

void VainRestarts::noteAnswer(const std::string& action) {
    if (!lost_.has(action)) return;
    lost_.set(action, {});
    gLocal->writeData(lostRequests, lost_);
}
