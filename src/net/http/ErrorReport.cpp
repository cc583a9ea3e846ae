/*
 * Sends error texts to the game server, each text once. The text is redacted and framed, checked
 * against the set of those already reported, and sent with details of device, player and version.
 * The game does not wait for the answer, and a failure is only logged.
 */
#include "base/Log.h"
#include "base/Redact.h"
#include "core/Edition.h"
#include "core/LorwickConfig.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "net/NetMessages.h"
#include "net/NetworkRun.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"

namespace {

struct SetClientData {
    static constexpr auto action = "ClientAction.setClientData";
    std::string text;
    int level;

    Data fields() const {
        const bool isIos = engine().machine().phone.system() == "ios";
        const auto uid = ask(LordUid{});
        // Without a known player the report still goes out, with an empty uid.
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
    // The text is entered before the request, so a failed report is not repeated. The level is not
    // part of the key: the same text at another level counts as reported.
    if (!gNetworkRun->reportedErrors.insert(framed).second) return;
    request(scope_, SetClientData{framed, level},
            [showToast](const Reply<SetClientData>& reply) {
                if (reply && showToast && gEdition->hasDeveloperTools) showMsg("錯誤上傳成功");
                if (!reply) log::info("an error report was not taken: ", reply.msg);
            },
            {.isWaitedFor = false});
}
