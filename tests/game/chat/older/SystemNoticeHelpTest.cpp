/*
 * Checks the text, colour and link that notices get from their templates. A test describes a
 * record by its fields, format reads it as the chat would and formats it, and the checks look at
 * the plain text and at the link of the last piece. The templates need the running game, and one
 * link also depends on the player's data.
 */
#include "game/chat/older/SystemNoticeHelp.h"

#include "core/player/User.h"
#include "game/TestGame.h"
#include "game/chat/older/OlderChatMessages.h"
#include "ui/widgets/QVColor.h"

#include <gtest/gtest.h>

namespace {

using enum SYSTEM_MSG_TYPE;

// Works on a clone, because tp and type would otherwise be written into the caller's fields. A tp
// of 2 makes a notice, 1 a player's line.
FormattedNotice format(SYSTEM_MSG_TYPE type, const Data& fields, int tp = 2) {
    Data record = fields.clone();
    record.set("tp", tp);
    record.set("type", type);
    return formatChatRecord(*readChatRecord(record, 1));
}

// The link stands on the last piece, and an empty string means that there is none. The notice must
// have at least one piece.
std::string linkOf(const FormattedNotice& notice) { return notice.content.back().link; }

}  // namespace

TEST(SystemNoticeHelp, WritesEachKindFromItsTemplate) {
    TestGame game;
    // A null text leaves the wording unchecked, and a row without a link expects none. Names that
    // the fields don't give come out as 【?】.
    struct {
        SYSTEM_MSG_TYPE type;
        Data fields;
        const char* text;
        const char* link = "";
    } const notices[] = {
        {GUILD_BULLETIN, Data::map({{"content", "Meet <at> {1}"}}), "The guild's board says:Meet <at> {1}"},
        {GUILD_QUIT, Data::map({{"id", 4}}), "【?】 had to leave the guild."},
        {EQUIP_STRENGTH, Data::map({{"name", "Ann"}, {"id", 7}}),
         "【Ann】 has strengthened 【?】 to level 110. Try it", LINK_TAG::I_TRY},
        {DUNGEON_DNF_1ST_CLEAR, Data::map({{"name", "Ann"}, {"dnf_type", "DG1"}, {"dnf_lv", 7.0}}),
         "【Ann】 was the first to clear the tower \"Novice\" up to floor 7 (Easy). Try it", LINK_TAG::I_TRY},
        {GUILD_RECRUIT_ADV, Data::map({{"content", "word_ok"}}), "word_ok Join", LINK_TAG::JOIN},
        {GUILD_WAR_ATV, {}, "The guild war begins."},
        {GUILD_WAR_ATV, Data::map({{"id", 41}, {"g_name", "Ravens"}}),
         "The guild war is over. 【Ravens】 has won."},
        {HERO_QLT_BREAK, Data::map({{"name", "Ann"}, {"hero", "H1"}, {"quality", 2}}), nullptr},
        {MYSTERY_BOX, Data::map({{"data", Data::map({{"box_id", 9}})}}),
         "I have found this: [?]. Help me open it! Help", LINK_TAG::HELP},
        {SYSTEM_MSG_TYPE(39), Data::map({{"name", "Ann"}}), "【Ann】 has finished the expedition!"},
        {EXPEDITION_ATV, {}, "The expedition is open."},
    };
    for (const auto& notice : notices) {
        // A row with {} has no map to set tp and type in, so it gets an empty one.
        const FormattedNotice formatted = format(notice.type, notice.fields ? notice.fields : Data::map());
        if (notice.text) EXPECT_EQ(formatted.plain(), notice.text);
        EXPECT_EQ(linkOf(formatted), notice.link) << formatted.plain();
    }

    EXPECT_EQ(linkOf(format(GAIN_FST_PAY_GIFT, Data::map())), LINK_TAG::I_TRY);
    // Once the gift is marked in the player's data there is nothing left to try, and the same
    // notice loses its link.
    gUser->updateModuleData("actorInfo", Data::map({{"first_pay_gift", 1}}));
    EXPECT_EQ(linkOf(format(GAIN_FST_PAY_GIFT, Data::map())), "");
}

TEST(SystemNoticeHelp, LeavesPlayersTextAsItIs) {
    TestGame game;
    // The name holds a tag, a placeholder, a format sign and two control characters. A notice
    // drops the control characters and keeps the rest letter by letter; a player's own line,
    // further down, keeps them too.
    const char* name = "<font color='#ff0000'>{1}%s\x01#ff0000\x02";
    const FormattedNotice notice = format(GUILD_JOIN, Data::map({{"name", name}}));
    EXPECT_EQ(notice.plain(), "【<font color='#ff0000'>{1}%s#ff0000】 has joined the guild.");
    EXPECT_EQ(notice.content.front().color, QVColor::orange);

    const Data line = Data::map({{"content", name}});
    EXPECT_EQ(format(SYSTEM_MSG_TYPE(2), line, 1).plain(), name);
    // A shared box is a player's line that is written as a notice.
    const Data box =
        Data::map({{"content", "M_box_tips23"}, {"data", Data::map({{"type", 999}, {"box_id", 1}})}});
    EXPECT_EQ(linkOf(format(SYSTEM_MSG_TYPE(2), box, 1)), LINK_TAG::HELP);
}
