/*
 * Passes the log's error lines on to the server, each with its place in brackets before the text
 * and a level that sets data errors apart.
 */
#include "game/net/ErrorReports.h"

#include "base/Log.h"
#include "game/core/LorwickConfig.h"
#include "game/core/Prompts.h"
#include "game/core/ServerRecord.h"
#include "game/net/GameNetwork.h"

ErrorReports::ErrorReports() {
    log::onError(scope_, [](const log::Line& line) {
        const bool isRecord = DataError::isMeantBy(line.text);
#ifndef NDEBUG
        if (isRecord && gSceneMgr->hasScene()) showMsg(Finished{line.text});
#endif
        // An error from before the network stands isn't kept for later.
        if (!gNetwork) return;
        const BUG_LEVEL level = isRecord ? BUG_LEVEL::eData : BUG_LEVEL::eLow;
        gNetwork->sendErrorMsgToServer(text::of("[", line.place, "]", line.text), static_cast<int>(level),
                                       false);
    });
}
