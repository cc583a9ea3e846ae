// The strip, the chat window and what opens from it, played by taps.

#include "engine/TestDisplay.h"
#include "engine/widgets/ListView.h"
#include "game/SoundScreen.h"
#include "game/VainRestart.h"
#include "game/chat/HBlackListCommand.h"
#include "game/chat/InteractMessages.h"
#include "game/chat/SChatCommand.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildMessages.h"
#include "game/lord/LordGame.h"
#include "game/lord/profile/ProfileMessages.h"
#include "game/world/SWorldCommand.h"
#include "localserver/chat/ChatLines.h"
#include "localserver/chat/News.h"
#include "localserver/state/StartData.h"
#include "ui/screens/NotificationCenter.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::HasSubstr;
using testing::Not;

namespace {

// Plays the chat window with a chosen account, "guest" unless a derived fixture names another.
// Server and game run in one process, so a test can act as another player with asOther and then
// look at the screen.
class ChatScreens : public testing::Test {
protected:
    explicit ChatScreens(const char* account = "guest") : game(account) {}

    void tap(const std::string& name) {
        game.tap(name);
        game.pass(0.7s);
    }
    void say(const std::string& text) {
        tap("input");
        game.type(text);
        tap("btnSend");
    }
    /// The name of the newest line's row.
    static std::string lastLine(int channel = SChatCommand::World) {
        // Reads the command's data, not the screen, so the row may be scrolled out of view. The
        // channel must hold at least one entry. Players' lines are told apart by msgId, while
        // notices share one name.
        const auto& entry = _GPSC<SChatCommand>()->messages(channel).back();
        const auto* message = std::get_if<std::shared_ptr<const ChatDataStruct>>(&entry);
        return message ? "line_" + (*message)->msgId : "notice";
    }
    /// Something that another player has done on the same server. Gives what he has heard until then.
    template <class Deed>
    std::string asOther(const char* uid, Deed deed) {
        std::string heard;
        const auto hear = [&heard](const std::string&, const Data& body) {
            heard += body["chatData"][1]["content"].text() + "\n";
        };
        game.server.with([&](localserver::World& world) {
            localserver::Account& other = world.accounts[uid];
            // An account that is first made by the access above doesn't yet carry its uid.
            other.state.set("uid", uid);
            localserver::Caller caller{world, game.clock.now(), &other, hear};
            deed(caller);
        });
        // Lets what the deed has sent reach the played game before the test goes on.
        game.pass(1.2s);
        return heard;
    }

    LordGame game;
};

// Joins the guild before the test begins and closes its window, which would otherwise cover the
// strip.
class MembersChatScreens : public ChatScreens {
protected:
    MembersChatScreens() : ChatScreens("veteran") {
        joinGuild(game, G_M_Status::Member);
        _GSN(REMOVE_GUILD_VIEW{});  // which has welcomed him
        game.pass(0.3s);
    }
};

}  // namespace

TEST_F(ChatScreens, ANewPlayerReadsTheWorldAndAnswers) {
    tap("strip");
    EXPECT_FALSE(game.has("tab2")) << "no guild, no channel of it";
    EXPECT_TRUE(game.has("line_12"));
    EXPECT_FALSE(game.has("line_1"));
    // Rows outside the view don't exist, so line_1 appears only after some drags; eight are the
    // limit. The two seconds after it let the list come to rest.
    for (int drags = 0; drags < 8 && !game.has("line_1"); ++drags) game.drag("list", {0, -300});
    game.pass(2s);
    EXPECT_TRUE(game.has("line_1"));
    expectSoundScreen(game);

    tap("btnSend");
    EXPECT_EQ(game.text("prompt"), "First write something.");
    // A place, a tag and a percent sign in one line: the text must come back unchanged, and the
    // place is what btnPosition leads to at the end.
    say("Good evening K:1 X:128 Y:256, <b>100%s");
    // Kept now, because lastLine names another row as soon as somebody answers.
    const std::string own = lastLine();
    EXPECT_EQ(game.text(own + ".content"), "Good evening K:1 X:128 Y:256, <b>100%s");
    EXPECT_EQ(game.text("input"), "Write something");
    game.pass(3s);
    EXPECT_NE(lastLine(), own) << "somebody answers";
    expectSoundScreen(game);

    tap(own + ".btnTranslate");
    // The translation is there already, so the second tap sends no request.
    tap(own + ".btnTranslate");
    EXPECT_EQ(game.server.received("Chat_Translate").size(), 1u);
    EXPECT_EQ(game.text(own + ".translate"), "Translated");
    EXPECT_THAT(game.text(own + ".content"), HasSubstr("[en] Good evening"));
    tap(own + ".content");
    expectSoundScreen(game);
    tap("btnPosition");
    game.pass(3s);
    EXPECT_FALSE(game.has("btnSend"));
    EXPECT_TRUE(game.has("mainCity")) << "on the world map";
}

TEST_F(ChatScreens, WhoWritesWhileTheGateIsAwayIsTold) {
    tap("strip");
    game.server.dropConnections();
    say("Is anybody there?");
    EXPECT_THAT(game.text("prompt"), HasSubstr("connection"));
    game.pass(1s);
    // The window closes when the connection is lost. The unsent text is kept, so btnSend alone is
    // enough once the strip is tapped again.
    EXPECT_FALSE(game.has("input")) << "what was said meanwhile comes anew";
    tap("strip");
    tap("btnSend");
    EXPECT_EQ(game.text(lastLine() + ".content"), "Is anybody there?") << "the line has waited";
}

TEST_F(ChatScreens, WhatIsTypedWaitsAlsoOnTheMap) {
    tap("strip");
    tap("input");
    game.type("Meet me at");
    tap("btnClose");
    // The map is another scene with a strip of its own, so the text has to be kept outside the
    // window that was closed.
    gSceneMgr->enterWorld();
    game.pass(3s);
    tap("strip");
    EXPECT_EQ(game.text("input"), "Meet me at");
}

TEST_F(ChatScreens, AnEndlessWordWraps) {
    // Remembered before the line comes, to show that 3000 letters without a space don't change the
    // strip's size.
    const Rect strip = game.box("strip");
    game.server.push(
        "Ack_Chat_Recv",
        Data::map({{"chatData", Data::list({Data::map({{"msgId", "long"},
                                                       {"uid", "u2"},
                                                       {"head", 77},
                                                       {"gSN", "RAV"},
                                                       {"grade", 5},
                                                       {"vipActive", "0"},
                                                       {"name", "Ysolde"},
                                                       {"content", std::string(3000, 'M')}})})}}));
    game.pass(0.5s);
    EXPECT_EQ(game.box("strip"), strip);
    expectSoundScreen(game);
    tap("strip");
    // With no space to break at, the word has to be broken between letters, or the row would grow
    // far beyond the window.
    EXPECT_LE(game.box("line_long.content").width, 600);
}

TEST_F(ChatScreens, BlockedLordsAreSilentUntilTheyAreFreed) {
    restartInVain(game, "BlackListAction.add");
    game.login();
    tap("strip");
    // Once the answer is unreadable and once it is a refusal. In both cases the line must stay,
    // since hiding it before the server agrees would show a block that doesn't exist.
    for (const localserver::Trouble& trouble :
         {localserver::Trouble{.garbled = true}, {.refusal = "word_notAllowed"}}) {
        tap("line_12.portrait");
        game.server.upset("Shield", trouble, 3);
        tap("btnBlock");
        tap("btnCancel");
        _GSN(ADD_CHATBOX_MESSAGE{});
        game.pass(0.1s);
        EXPECT_TRUE(game.has("line_12")) << "the server has not agreed";
        // Ends the trouble, so that the next round and the real block below start with a server
        // that answers.
        game.server.calm();
    }
    tap("line_12.portrait");
    tap("btnBlock");
    EXPECT_FALSE(game.has("btnBlock") || game.has("line_12"));
    // The blocked u3, who wrote line_12, speaks again; the newest line is still line_11.
    asOther("u3", [](auto& caller) { localserver::addChatLine(caller, 1, "u3", "Can anybody hear me?"); });
    EXPECT_EQ(lastLine(), "line_11");

    game.loginAgain();
    EXPECT_EQ(lastLine(), "line_11") << "also in the history";
    _GSN(SHOW_BLACKLISTVIEW{});
    game.pass(0.5s);
    expectSoundScreen(game);
    tap("blocked_u3.btnUnblock");
    // u5 was on the list before the test, so both have to be freed until nobody is left.
    tap("blocked_u5.btnUnblock");
    EXPECT_TRUE(game.has("nobody"));
    EXPECT_NE(lastLine(), "line_11");
}

TEST_F(MembersChatScreens, TheGuildIsHeardByItsMembersAlone) {
    asOther("u2", [](auto& caller) { localserver::addChatLine(caller, 2, "u2", "Who guards the bridge?"); });
    EXPECT_TRUE(game.has("newMsg")) << "the strip shows the world and blinks";
    // u7 belongs to another guild. If this line were heard here, the badge would show 6 and not 4
    // + 1 = 5.
    asOther("u7", [](auto& caller) { localserver::addChatLine(caller, 2, "u7", "Oaks only!"); });
    tap("strip");
    EXPECT_EQ(game.text("tab2.badge"), "5") << "with the four lines from before the lord joined";
    tap("tab2");
    EXPECT_EQ(game.text(lastLine(SChatCommand::Guild) + ".content"), "Who guards the bridge?");
    expectSoundScreen(game);
    // A line that comes while its tab is open counts as read, so no badge is left after the change
    // of tabs.
    asOther("u2", [](auto& caller) { localserver::addChatLine(caller, 2, "u2", "Nobody?"); });
    tap("tab1");
    EXPECT_FALSE(game.has("tab2.badge")) << "it came while the guild's tab was open";
    tap("tab2");
    tap("btnClose");
    EXPECT_FALSE(game.has("newMsg"));
    EXPECT_TRUE(game.has("openGuildWindow")) << "the strip follows";

    _GSN(SHOW_BLACKLISTVIEW{});
    game.server.dropConnections();
    game.pass(20s);
    // The four old lines and two of u2; what the reconnection brings again must not be added a
    // second time.
    EXPECT_EQ(_GPSC<SChatCommand>()->guildMsg().size(), 6u) << "the history, and each line once";
    EXPECT_THROW(game.tap("strip"), std::runtime_error) << "it stays behind the dialog";
    _GSN(REMOVE_BLACKLISTVIEW{});

    tap("strip");
    say("I do!");
    const auto greet = [](auto& caller) { localserver::addChatLine(caller, 1, "u2", "Good night."); };
    EXPECT_THAT(asOther("u2", greet), HasSubstr("I do!"));
    EXPECT_THAT(asOther("u7", greet), Not(HasSubstr("I do!")));

    // The window stood on the guild's tab. Without a guild that channel is gone, so its lines are
    // dropped and the strip has to show the world.
    _GPHC<HGuildCommand>()->beKicked();
    game.pass(0.3s);
    EXPECT_TRUE(game.has("openWorldWindow") && !game.has("newMsg")) << "the strip turns to the world";
    EXPECT_TRUE(_GPSC<SChatCommand>()->guildMsg().empty()) << "another guild begins anew";
}

TEST_F(ChatScreens, TheStripShowsALongNewestLineAloneAndFromItsBeginning) {
    std::string speech;
    // 360 letters, more than the strip can show at once. It then holds this row alone and stays at
    // the top, where a list that follows its newest line would show the end.
    for (int word = 0; word < 40; ++word) speech += "Onwards! ";
    const auto& lines = dynamic_cast<ListView&>(game.part("lines"));
    asOther("u2", [&](auto& caller) { localserver::addChatLine(caller, 1, "u2", speech); });
    EXPECT_EQ(lines.rowCount(), 1);
    EXPECT_GT(lines.content().size().height, lines.view().height);
    EXPECT_TRUE(lines.isAtTop());
}

TEST_F(MembersChatScreens, ANoticeLeadsToItsRally) {
    // The first name has the form of an event link and must appear as plain text. The notice
    // speaks of rally 1009, which the game doesn't know yet, so the first tap only gives a prompt.
    asOther("u1", [](auto& caller) {
        localserver::announce(caller, localserver::notice::rally,
                              Data::list({"event:KINGDOM_POS,1,2,3", "Gruff", "1009"}), "1");
    });
    tap("strip");
    tap("tab2");
    EXPECT_THAT(game.text("notice"), HasSubstr("event:KINGDOM_POS,1,2,3 calls a rally against Gruff. Tap"));
    tap("notice");
    EXPECT_EQ(game.text("prompt"), "This rally is over.") << "nobody has told of it yet";
    asOther("u1", [](auto& caller) {
        // A clone, so that the shared rally 1001 keeps its own massId. Under the id 1009 it is
        // what the notice points to, and the same tap now opens it.
        Data rally = localserver::shared(caller)["rallies"]["1001"].clone();
        rally.set("massId", "1009");
        localserver::tellEverybody(caller, "Ack_Mass_Publisher", rally, "1");
    });
    tap("notice");
    EXPECT_TRUE(game.has("btnJoin"));
}

TEST_F(MembersChatScreens, AFriendsProfileOffersGoodsAndTroops) {
    gLordMgr->openView(CheckLord{"u2"});
    game.pass(0.7s);
    tap("btnMore");
    expectSoundScreen(game);
    // Counts the player's marches; goods that are sent add one.
    const auto marches = [] { return _GPSC<SWorldCommand>()->marchQueueData().size(); };
    const std::size_t before = marches();
    tap("btnTransport");
    tap("R.btnMore");
    tap("btnSend");
    EXPECT_EQ(marches(), before + 1);
    tap("btnStation");
    EXPECT_TRUE(game.has("btnMarch"));

    // The first profile has to go before the next is shown. u7 is in guild 2, so neither goods nor
    // troops are on offer.
    _GSN(REMOVE_INTERACT_VIEW{});
    _GSN(SHOW_INTERACT_VIEW{.uid = "u7", .gid = "2"});
    game.pass(0.3s);
    EXPECT_FALSE(game.has("btnTransport")) << "no friend";
    expectSoundScreen(game);
}

/// The strip leaves every button of the main screen free, and is wide enough to read.
TEST(ChatStrip, StandsBesideTheButtonsOnEveryScreen) {
    for (const auto& [width, height] : {std::pair{960, 640}, {1024, 768}, {1334, 750}}) {
        // Has to stand before the game is made, which lays itself out for this display, and lasts
        // until the round for this size is over.
        const TestDisplay display(width, height);
        LordGame game("veteran");
        // The button that leads to the other scene: "world" is there in the city and "mainCity" on
        // the map. It is checked and then tapped, so both scenes get their turn.
        for (const char* way : {"world", "mainCity"}) {
            EXPECT_GE(game.box("strip").width, 250) << width;
            for (const char* button : {way, "LORD", "MAIL"})
                EXPECT_TRUE(game.box("strip").intersection(game.box(button)).isEmpty()) << width << button;
            expectSoundScreen(game);
            game.tap(way);
            game.pass(5s);
        }
    }
}
