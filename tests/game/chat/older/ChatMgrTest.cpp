/*
 * Checks what the older chat's manager does by itself as time passes and as the player's state
 * changes: it raises notices when they are due, acts on links, drops a guild's lines and keeps the
 * wish for translations. The tests play against a running game, and the manager has to be opened
 * before its history fills.
 */
#include "game/chat/older/ChatMgr.h"

#include "core/messages/GlobalEvent.h"
#include "game/chat/older/OlderChatMessages.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/HGuildCommand.h"
#include "game/lord/LordGame.h"
#include "game/platform/PlatformMessages.h"

#include <gtest/gtest.h>

namespace {

int countNotices(SYSTEM_MSG_TYPE type) {
    int count = 0;
    for (const auto& line : gChatMgr->history.lines(CHAT_CHANNEL_TYPE::WORLD))
        count += line->tp == CHAT_MSG_TYPE::SYSTEM_MSG && line->type == int(type);
    return count;
}

}  // namespace

TEST(ChatMgr, RaisesTheArenasAndTheKingsNoticeByItself) {
    LordGame game;
    Data actor = gUser->getModuleData("actorInfo");
    // Stops 305 s short of the arena's last_time: after the first second its notice isn't due yet,
    // within the next nine it is.
    game.clock.pass(actor["ArenaTime"]["last_time"].number() - 305);  // the chat opens late in the day
    const double now = game.clock.now();
    // One entry lies 100 s back and the other 5 s ahead; together they give a single notice.
    const Data window = Data::map({{"notice", Data::map({{"20", now - 100}, {"10", now + 5}})}});
    actor.set("king_box_time", Data::map({{"1", Data::map()}, {"2", window}}));
    gChatMgr->open();
    game.pass(1s);
    EXPECT_EQ(countNotices(SYSTEM_MSG_TYPE::ARENA_BILL_NEAR), 0);
    game.pass(9s);
    EXPECT_EQ(countNotices(SYSTEM_MSG_TYPE::ARENA_BILL_NEAR), 1);
    EXPECT_EQ(actor["ArenaTime"]["last_time"].whole(), 300);
    EXPECT_EQ(countNotices(SYSTEM_MSG_TYPE::START_KING_GIFT), 1);

    // Data shares its contents, so this reaches the actor's data too. The notice falls due anew,
    // yet neither that nor the switched connection raises it again.
    window["notice"].set("10", game.clock.now() + 5);
    gChatMgr->switchConnect(3);
    EXPECT_EQ(gChatMgr->connectType(), CHAT_CONNECT_TYPE::SOCKET);
    gChatMgr->switchConnect(1);
    game.pass(9s);
    EXPECT_EQ(countNotices(SYSTEM_MSG_TYPE::START_KING_GIFT), 1) << "once a session";
}

TEST(ChatMgr, AGuildsAdvertIsANoticeAndLinksActInTheCityAlone) {
    LordGame game("veteran");
    joinGuild(game);
    gChatMgr->open();
    game.pass(1s);
    gGuildMgr->membership.sendRecruitAdv("Come to us!");
    game.pass(1.5s);
    ASSERT_EQ(countNotices(SYSTEM_MSG_TYPE::GUILD_RECRUIT_ADV), 1);
    // The line keeps the guild's id from the advert along with its text.
    EXPECT_EQ(gChatMgr->history.lines(1).back()->sent["gid"].text(), "1");

    // Clicks a link as the chat would and tells whether it led anywhere: either the package is
    // open or the server was asked for the forge. Requests from before count as well, so the case
    // that expects nothing has to come first.
    const auto follow = [&] {
        const Data record = Data::map({{"tp", 2}, {"type", SYSTEM_MSG_TYPE::EQUIP_STRENGTH}});
        gEvent->dispatchTaskEvent(CHAT_EVENT_ON_LINK_CLICKED{LINK_TAG::I_TRY, readChatRecord(record, 1)});
        game.pass(1s);
        return gSceneMgr->getScene().getView<BigPackageMain>() ||
               !game.server.received("BuildingAction.forgingView").empty();
    };
    gSceneMgr->enterWorld();
    game.pass(5s);
    EXPECT_FALSE(follow());
    gSceneMgr->enterMainCity();
    game.pass(5s);
    EXPECT_TRUE(follow());
}

TEST(ChatMgr, AGuildsLinesGoWithTheGuild) {
    LordGame game;
    joinGuild(game, G_M_Status::Member);
    gChatMgr->open();
    game.pass(1s);
    // Without this the last check would also pass if the guild's lines had never come.
    ASSERT_FALSE(gChatMgr->history.lines(CHAT_CHANNEL_TYPE::GUILD).empty());
    _GPHC<HGuildCommand>()->beKicked();
    EXPECT_TRUE(gChatMgr->history.lines(CHAT_CHANNEL_TYPE::GUILD).empty());
}

TEST(ChatMgr, TheWishForTranslationsOutlastsTheLogin) {
    LordGame game;
    gChatMgr->setTranslateState(TRANSLATE_STATE::OPEN);
    game.pass(1s);
    game.restart();
    game.login();
    EXPECT_EQ(gChatMgr->getTranslateState(), TRANSLATE_STATE::OPEN);
}
