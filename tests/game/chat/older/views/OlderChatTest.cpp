// The older chat, played by taps.

#include "engine/widgets/CheckBox.h"
#include "game/SoundScreen.h"
#include "game/campaign/MisteryBoxMgr.h"
#include "game/chat/ChatMessages.h"
#include "game/chat/SChatCommand.h"
#include "game/chat/older/ChatMgr.h"
#include "game/chat/older/OlderChatMessages.h"
#include "game/guild/GuildGame.h"
#include "game/hero/HeroMessages.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/lord/LordGame.h"
#include "localserver/chat/OlderChat.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::HasSubstr;

namespace {

// Plays the older chat with the account "veteran", which starts without a guild; tests that need
// one join it first. Nothing is opened in advance, because some tests have to change the player or
// the server before the chat connects.
class OlderChat : public testing::Test {
protected:
    void open() {
        gJumpEntryMgr->goTo("chat");
        game.pass(1.5s);
    }
    void tap(const std::string& name) {
        game.tap(name);
        game.pass(0.7s);
    }
    // Needs the chat window open. The second at the end gives the line time to come back from the
    // server.
    void say(const std::string& text) {
        tap("input");
        game.type(text);
        tap("btnSend");
        game.pass(1s);
    }
    static const std::vector<ChatRecordPtr>& lines(int channel = 1) {
        return gChatMgr->history.lines(channel);
    }
    // Rows are numbered from one, so the number of lines in the chosen channel names the last row.
    // Ask again after each new line, since an older answer then names another row.
    static std::string newest() { return text::of("line", lines(gChatMgr->channelIndex()).size()); }
    // Counts from the start of the game on, so tests that want what is new compare it with an
    // earlier count.
    std::size_t received(const char* message) { return game.server.received(message).size(); }

    LordGame game{"veteran"};
};

}  // namespace

TEST_F(OlderChat, HasItsOwnConnectionOnceItIsOpened) {
    game.pass(10s);
    // Ten seconds without the chat: neither a login nor a poll may have gone out.
    EXPECT_EQ(received("CHAT_LOGIN") + received("ChatAction.viewContent"), 0u);
    open();
    EXPECT_EQ(received("CHAT_LOGIN"), 1u);
    const std::size_t before = lines().size();
    ASSERT_GT(before, 5u);
    expectSoundScreen(game);

    say("Good evening, <b>100%s{1}");
    EXPECT_EQ(lines().size(), before + 1) << "it comes back once";
    EXPECT_EQ(game.text(newest() + ".content"), "Good evening, <b>100%s{1}");
    // After a line the button counts down in seconds before it can send again; four seconds later
    // its label is back.
    EXPECT_THAT(game.text("btnSend"), HasSubstr(" s"));
    game.pass(4s);
    EXPECT_EQ(game.text("btnSend"), "Send");
    EXPECT_GT(lines().size(), before + 1) << "somebody answers";

    tap("tabGuild");
    say("Who is there?");
    EXPECT_EQ(game.text("prompt"), "You have no guild to talk to.");
    game.pass(10s);
    EXPECT_GE(received("CHAT_HEART_BEAT"), 2u);
    EXPECT_LT(gChatMgr->getPingData()["value"].whole(), 500);

    game.server.dropConnections();
    game.pass(15s);
    // The dropped connection is taken up again within 15 s by a second login, and the manager
    // doesn't fall back to polling.
    EXPECT_EQ(received("CHAT_LOGIN"), 2u);
    EXPECT_EQ(gChatMgr->connectType(), CHAT_CONNECT_TYPE::SOCKET);
}

TEST_F(OlderChat, WhoJoinsAGuildReadsWhatItHasSaid) {
    open();
    // The chat was opened without a guild, so these four lines have to be fetched when the
    // membership begins.
    joinGuild(game, G_M_Status::Member);
    EXPECT_EQ(lines(CHAT_CHANNEL_TYPE::GUILD).size(), 4u);
}

TEST_F(OlderChat, TheTickForTranslationsTellsWhatTheServerKnows) {
    open();
    const auto isTicked = [&] { return dynamic_cast<CheckBox&>(game.part("translates")).isChecked(); };
    // The first change is refused by the server, so the tick must not stay; the second goes
    // through.
    game.server.upset("UserAction.setClientData", {.refusal = "word_notAllowed"});
    game.expectError("word_notAllowed");
    tap("translates");
    EXPECT_FALSE(isTicked());
    tap("translates");
    EXPECT_TRUE(isTicked());
}

TEST_F(OlderChat, GoesOnByAskingWhenItsServerIsGone) {
    // Has to be set before the chat opens, as that is when it connects. In the minute that follows
    // the attempts run out and polling takes over.
    gUser->getModuleData("actorInfo").set("chat_port", 1);
    open();
    game.pass(60s);
    EXPECT_EQ(gChatMgr->connectType(), CHAT_CONNECT_TYPE::HTTP);
    EXPECT_THAT(game.text("server"), HasSubstr("(port 1)"));
    expectSoundScreen(game);
    tap("btnOk");
    EXPECT_FALSE(game.has("btnOk"));
    expectSoundScreen(game);

    const std::size_t polls = received("ChatAction.viewContent");
    game.pass(31s);
    // Exactly two more polls in 31 s, so they come about 15 s apart.
    EXPECT_EQ(received("ChatAction.viewContent"), polls + 2);
    const std::size_t before = lines().size();
    say("Still here");
    // A full history drops its oldest line for the new one and keeps its size, hence the smaller
    // of the two numbers.
    EXPECT_EQ(lines().size(), std::min(before + 1, ChatHistory::CHAT_MAX_STROE_MSG));
    EXPECT_EQ(game.text(newest() + ".content"), "Still here");
}

TEST_F(OlderChat, AnAdvertCrossesTheScreenAndItsLinkJoinsTheGuild) {
    open();
    // Acts on the server as another player, whose own messages go nowhere. The priority lets the
    // notice cross the screen, and the gid tells its link which guild to join.
    game.server.with([&](localserver::World& world) {
        localserver::Account& other = world.accounts["u3"];
        localserver::Caller caller{world, game.clock.now(), &other, [](auto&&...) {}};
        localserver::tellOlderNotice(
            caller,
            Data::map(
                {{"type", 19}, {"priority", 4}, {"content", "Join us!"}, {"gid", "1"}, {"group_world", 1}}));
    });
    game.pass(2s);
    EXPECT_THAT(game.text("notice"), HasSubstr("Join us!"));
    expectSoundScreen(game);
    tap("notice.link_join");
    game.pass(1s);
    EXPECT_EQ(game.server.received("APPLY_GUILD").size(), 1u);
    game.pass(20s);
    EXPECT_FALSE(game.has("notice"));
}

TEST_F(OlderChat, ASharedBoxIsALineOfThisChatAndGetsHelp) {
    joinGuild(game, G_M_Status::Member);
    open();
    const auto end = std::int64_t(game.clock.now()) + 5000;
    // The end time is the box's key as well, by which the manager finds it later. The box is put
    // on the server first and reaches the game through upDateBoxData.
    game.onServer([&](Data state) {
        state["more"]["surpriseBoxes"]["mine"].set(
            text::of(end), Data::map({{"end_time", end}, {"box_id", 1}, {"num", 0}, {"uid", Data::list()}}));
    });
    gMisteryBoxMgr->upDateBoxData();
    game.pass(1s);
    gMisteryBoxMgr->sendMsg(*gMisteryBoxMgr->getBoxData(end), CHAT_CHANNEL_TYPE::GUILD, "M_box_tips23");
    game.pass(1.5s);
    tap("tabGuild");
    EXPECT_THAT(game.text(newest() + ".content"), HasSubstr("Help"));
    // Points into the other chat's list, so it is used before time goes on and the list can
    // change.
    const auto* notice =
        std::get_if<std::shared_ptr<const AddSystemMessage>>(&_GPSC<SChatCommand>()->guildMsg().back());
    ASSERT_TRUE(notice) << "the other chat tells who it was";
    EXPECT_THAT((*notice)->markup, HasSubstr(gLordMgr->getLordName()));
    tap(newest() + ".link_help");
    EXPECT_EQ(game.text("prompt"), "This is your own box.");
    game.pass(6s);
    // The box began with 0 and the owner's own tap was turned down, so this one help came from
    // somebody else.
    EXPECT_EQ(gMisteryBoxMgr->getBoxData(end)->num, 1);
}

TEST_F(OlderChat, NoticesLeadToWhatTheyPraise) {
    // Each way has a typed command that makes a notice and a number that must grow by one when its
    // link is tapped: requests the server has received, or 0 and 1 for a view that is closed or
    // open.
    struct {
        std::string notice;
        std::function<std::size_t()> opened;
    } const ways[] = {
        {"12 16", [&] { return received("DnfAction.view"); }},
        {"17 21", [&] { return received("ArenaAction.view"); }},
        {"33 38", [] { return std::size_t(gChatMgr->getView<Summon>() != nullptr); }},
    };
    for (const auto& [notice, opened] : ways) {
        // A draft left over from before would stand in front of the command.
        gChatMgr->draft_msg.clear();
        open();
        say("@testSysNotice " + notice);
        const std::size_t before = opened();
        tap(newest() + ".link_try");
        game.pass(0.7s);
        EXPECT_EQ(opened(), before + 1) << notice;
        // The link also has to close the chat, or the view it leads to would lie under the window.
        EXPECT_FALSE(gChatMgr->getView<Chat>()) << notice;
    }
}

TEST_F(OlderChat, ItsBarShowsTheNewestLineOfTheChosenChannel) {
    gSceneMgr->getScene().openView(ChatMiniBar{});
    game.pass(1.5s);
    // The line's own text follows directly on a part in brackets.
    EXPECT_THAT(game.text("newest"), HasSubstr("]" + lines().back()->content));
    gChatMgr->chooseChannel(CHAT_CHANNEL_TYPE::GUILD);
    game.pass(0.3s);
    EXPECT_FALSE(game.has("newest")) << "no guild, no lines";
    gChatMgr->chooseChannel(CHAT_CHANNEL_TYPE::WORLD);
    tap("btnChat");
    say("@testSysNotice 7 9");
    // The command is carried out by the game itself and doesn't go to the server as a line.
    EXPECT_EQ(received("ChatAction.sendContent"), 0u);
    EXPECT_THAT(game.text(newest()), HasSubstr("【veteran】 has raised the castle to level 20."));
}
