/*
 * Requests the personal points event and keeps the last answer whole, with its message and time,
 * for the view to read.
 */
#include "game/activity/HSingleActivityCommand.h"

#include "game/activity/ActivityMessages.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HSingleActivityCommand, HSingleActivityProxy> row{27};

}  // namespace

void HSingleActivityCommand::handleMsg(const Reply<Single_Activity>& reply) {
    // Stored before the notification, so that whoever redraws on it finds the new answer.
    data_ = Data::map({{"msg", reply.msg}, {"time", reply.time}, {"info", reply.answer}});
    _GSN(UPDATE_SINGLEACTIVITYVIEW{});
}

void HSingleActivityProxy::singleActivityMassage() const { sendMsg(Single_Activity{}); }
