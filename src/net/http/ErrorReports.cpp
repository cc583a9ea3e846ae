/*
 * Passes the errors in the log on to the game server, with the place in brackets before the text.
 * A text that DataError recognises goes out as eData, any other as eLow.
 */
#include "net/http/ErrorReports.h"

#include "base/Log.h"
#include "core/Edition.h"
#include "core/LorwickConfig.h"
#include "core/tables/ServerRecord.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"

ErrorReports::ErrorReports() {
    log::onError(scope_, [](const log::Line& line) {
        const bool isRecord = DataError::isMeantBy(line.text);
        if (isRecord && gEdition->hasDeveloperTools && gSceneMgr->hasScene()) showMsg(Finished{line.text});
        // An error may be logged while there is no session, and then there is no network to send
        // it.
        if (!gNetwork) return;
        const BUG_LEVEL level = isRecord ? BUG_LEVEL::eData : BUG_LEVEL::eLow;
        gNetwork->sendErrorMsgToServer(text::of("[", line.place, "]", line.text), static_cast<int>(level),
                                       false);
    });
}
