/*
 * Asks for the player's standing in the points event and keeps the last answer for the screens to
 * read.
 */
#include "game/activity/points/HSingleActivityCommand.h"

#include "game/activity/points/PointsMessages.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HSingleActivityCommand, HSingleActivityProxy> row{27};

}  // namespace

template <>
Fields<Single_Activity::Answer> fieldsOf() {
    return {{"section", &Single_Activity::Answer::section},
            {"rewardID", &Single_Activity::Answer::rewardID},
            {"scores", &Single_Activity::Answer::scores},
            {"endTime", &Single_Activity::Answer::endTime}};
}

void HSingleActivityCommand::handleMsg(const Reply<Single_Activity>& reply) {
    // Stored before the message goes out, because the screen that it refreshes reads getData().
    // Each answer replaces the former one as a whole.
    data_ = reply.answer;
    _GSN(UPDATE_SINGLEACTIVITYVIEW{});
}

void HSingleActivityProxy::singleActivityMassage() const { sendMsg(Single_Activity{}); }
