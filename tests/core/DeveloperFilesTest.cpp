/*
 * Logs a request and an answer, then reads the file back to see that the password is left out
 * while the method and the user remain.
 */
#include "core/DeveloperFiles.h"

#include "base/Files.h"
#include "engine/Engine.h"
#include "game/TestGame.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::HasSubstr;
using testing::Not;

TEST(DeveloperFiles, TheNetworkLogHoldsNoSecret) {
    const TestGame game;
    logProxyURLToLocal(true, "https://game.example/proxy.php?method=login&uid=u1&pw=openSesame");
    logProxyURLToLocal(false, "login success");
    const std::string log = files::read(engine().writableFolder() + "/debug/network.txt").value_or("");
    EXPECT_THAT(log, HasSubstr("method=login&uid=u1"));
    EXPECT_THAT(log, HasSubstr(" < login success\n"));
    // An empty log would pass this too; the expectations above rule that out.
    EXPECT_THAT(log, Not(HasSubstr("openSesame")));
}
