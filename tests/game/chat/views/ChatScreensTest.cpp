// The strip, the chat window and what opens from it, played by taps.

#include "game/SoundScreen.h"
#include "game/chat/HBlackListCommand.h"
#include "game/chat/SChatCommand.h"
#include "game/guild/GuildGame.h"
#include "game/lord/LordGame.h"
#include "localserver/chat/ChatLines.h"
#include "localserver/login/Accounts.h"
#include "ui/screens/NotificationCenter.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::HasSubstr;

namespace {

class ChatScreens : public testing::Test {
protected:
    void tap(const std::string& name) {
        game.tap(name);
        game.pass(0.7s);
    }
    void say(const std::string& text) {
        tap("input");
        game.type(text);
        tap("btnSend");
    }
    static std::string lastLine(int channel = SChatCommand::World) {
        const auto& entry = _GPSC<SChatCommand>()->messages(channel).back();
        if (const auto* message = std::get_if<std::shared_ptr<const ChatDataStruct>>(&entry))
            return "line_" + (*message)->msgId;
        return "notice";
    }
    /// Another player on the same server.
    void sayAs(const std::string& uid, int channel, const std::string& text) {
        game.server.with([&](localserver::World& world) {
            localserver::Caller caller{world, game.clock.now(), &world.accounts[uid], [](auto&&...) {}};
            caller.account->state.set("uid", uid);
            localserver::addChatLine(caller, channel, uid, text);
        });
        game.pass(1.2s);
    }

    LordGame game{"guest"};
};

}  // namespace

TEST_F(ChatScreens, ANewPlayerReadsAndAnswersTheWorld) {
    EXPECT_FALSE(game.has("newMsg"));
    tap("strip");
    expectSoundScreen(game);
    EXPECT_TRUE(game.has("line_12"));
    say("Good evening K:1 X:128 Y:256, <b>100%s");
    const std::string own = lastLine();
    EXPECT_THAT(game.text(own + ".content"), HasSubstr("K:1 X:128 Y:256, <b>100%s"));
    game.pass(3s);
    EXPECT_NE(lastLine(), own) << "somebody answers";
    expectSoundScreen(game);

    tap(own + ".btnTranslate");
    EXPECT_EQ(game.text(own + ".translate"), "Translated");
    EXPECT_THAT(game.text(own + ".content"), HasSubstr("[en] Good evening"));
    tap(own + ".content");
    expectSoundScreen(game);
    tap("btnPosition");
    game.pass(3s);
    EXPECT_FALSE(game.has("btnSend"));
    EXPECT_TRUE(game.has("mainCity")) << "on the world map";
}
