/*
 * Sends the text of a client error to the game server as an ordinary request. The text is
 * redacted, framed and then checked against those already reported in this run.
 */
#include "base/Log.h"
#include "base/Redact.h"
#include "engine/Engine.h"
#include "engine/Phone.h"
#include "game/core/Edition.h"
#include "game/core/LorwickConfig.h"
#include "game/core/Prompts.h"
#include "game/core/Questions.h"
#include "game/login/UpdateMessages.h"
#include "game/lord/LordMessages.h"
#include "game/net/GameNetwork.h"
#include "game/net/NetworkRun.h"

namespace {

struct SetClientData {
    static constexpr auto action = "ClientAction.setClientData";
    std::string text;
    int level;

    Data fields() const {
        const bool isIos = engine().machine().phone.system() == "ios";
        const auto uid = ask(LordUid{});
        // Without an answer to LordUid the uid travels as an empty value, so errors can be
        // reported before a lord is known.
        return Data::map({{"world", 1},
                          {"error_msg", text},
                          {"error_level", level},
                          {"device", isIos ? 3 : 2},
                          {"uid", uid ? Data(*uid) : Data()},
                          {"version", gEdition->PKG_VERSION + ask(GetVersionHash{}).value_or("")}});
    }
    using Answer = Data;
};

}  // namespace

void GameNetwork::sendErrorMsgToServer(const std::string& text, int level, bool showToast) {
    if (!IS_REPORT_BUG) return;
    const std::string framed =
        text::of("\n", std::string(40, '-'), redacted(text), "\n", std::string(40, '='));
    // The text is entered before the request goes out, so a report that fails isn't tried again.
    // The level is no part of it: the same text with another level counts as a duplicate.
    if (!gNetworkRun->reportedErrors.insert(framed).second) return;
    request(scope_, SetClientData{framed, level},
            [showToast](const Reply<SetClientData>& reply) {
#ifndef NDEBUG
                if (reply && showToast) showMsg("錯誤上傳成功");
#endif
                // Logged as info, because ErrorReports would turn an error line into a further
                // report.
                if (!reply) log::info("an error report was not taken: ", reply.msg);
            },
            {.mask = false});
}
