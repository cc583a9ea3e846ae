// What developers read of a player's requests, and what nobody may read there.

#include "base/Files.h"
#include "base/Log.h"
#include "base/TemporaryFolder.h"
#include "game/chat/SChatCommand.h"
#include "game/items/HItemsCommand.h"
#include "net/TestPlayer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>

using testing::HasSubstr;
using testing::Not;

// Whoever debugs needs the names and outcomes of requests, while the day's log must not hold the
// session token, the login's password, chat texts or tokens inside URLs.
TEST(RequestLog, NamesRequestsAndKeepsTheirSecrets) {
    const TemporaryFolder folder;
    log::openFile(folder.path());
    // Outlives the player's block, because the log is searched for it after the player is gone.
    std::string token;
    {
        TestPlayer player;
        token = gNetwork->getToken();
        _GPSP<SChatProxy>()->sendChatMsg(SChatCommand::World, "between us");
        _GPHP<HItemsProxy>()->requestBuyItem("PW2", 1);
        gNetwork->sendErrorMsgToServer("no answer from https://pictures/?token=abc");
        player.pass(0.5);
        // The token in the URL is masked in the message the server receives, not just in the log.
        const auto report = player.server.received("ClientAction.setClientData").back();
        EXPECT_THAT(report["error_msg"].text(), HasSubstr("?token=***"));
    }
    log::closeFile();
    log::flush();
    // Takes the first entry of the folder, so the log must have created a file by now;
    // dereferencing an end iterator is undefined.
    const std::string path = std::filesystem::directory_iterator(folder / "debug")->path();
    const std::string day = *files::read(path);
    for (const char* told :
         {"answer to login: success", "to the gate: Req_Chat_Send", "from the gate: Ack_Chat_Recv",
          "answer to ShopAction.buy: success", "answer to ClientAction.setClientData: success"})
        EXPECT_THAT(day, HasSubstr(told));
    for (const std::string& secret :
         {token, std::string("pw=x"), std::string("between us"), std::string("abc")})
        EXPECT_THAT(day, Not(HasSubstr(secret)));
}
