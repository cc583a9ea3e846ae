/*
 * Turns a chat record into a title and coloured, partly tappable runs of text. formatChatRecord()
 * finds the notice's row in the table and its writer in `kinds`; the writer usually fills the
 * row's template and returns markup, in which control bytes mark the colours. runsOf() then
 * replaces these bytes by font tags and parses the result, and a link may follow at the end.
 */
#include "game/chat/older/SystemNoticeHelp.h"

#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "game/camelot/KingGiftTables.h"
#include "game/chat/older/ChatNoticeTable.h"
#include "game/chat/older/ChatServer.h"
#include "game/chat/older/OlderChatMessages.h"
#include "game/shop/payment/ChargeMgr.h"
#include "ui/widgets/QVColor.h"

#include <algorithm>
#include <map>

namespace {

// An argument may be coloured, although the language manager escapes arguments: these bytes mark where, and
// no argument keeps them otherwise.
constexpr char colourBegins = '\x01', textBegins = '\x02', textEnds = '\x03';

std::string withoutMarks(std::string text) {
    std::erase_if(text, [](char byte) { return byte >= colourBegins && byte <= textEnds; });
    return text;
}
// The colour stands between the first two marks and the text between the last two. The text's own
// marks are removed, or it could end the colour early.
std::string inColour(Color color, const std::string& text) {
    return text::of(colourBegins, QVColor::convertColor2(color), textBegins, withoutMarks(text), textEnds);
}

// Refers to the record without owning it, so it must not outlive it. The writers read the fields
// that only some types have through operator[].
struct Notice {
    const ChatRecord& record;
    const ChatNotice row;

    Data operator[](const char* field) const { return record.sent[field]; }
    std::string number(const char* field) const { return text::of((*this)[field].whole()); }
    std::string name() const { return withoutMarks(record.name); }
    std::string nick() const {
        return inColour(QVColor::orange, inBrackets(record.name.empty() ? "?" : record.name));
    }
    // Fills the row's template and gives markup, not plain text, so the result still has to go
    // through runsOf().
    template <class... Arguments>
    std::string write(const Arguments&... arguments) const {
        return _TM(row.content, arguments...).text;
    }
};

std::string writeNick(const Notice& notice) { return notice.write(notice.nick()); }
std::string writePlain(const Notice& notice) { return notice.write(); }
std::string writeLevel(const Notice& notice) { return notice.write(notice.number("now_level")); }

std::string equipment(const Notice& notice) {
    const std::string id = notice["equip_id"].text();
    // Without an id there is neither a name nor a quality to look up.
    if (id.empty()) return inColour(QVColor::orange, inBrackets("?"));
    return inColour(QVColor::getColorByQuality(items[id].quality), inBrackets(_T("item_name_" + id).text));
}

Color colorOfHero(std::int64_t quality) {
    return quality == 2 ? QVColor::violet : quality == 3 ? QVColor::darkgold : QVColor::ricewhite;
}
std::string hero(const Notice& notice, std::int64_t quality) {
    return inColour(colorOfHero(quality), inBrackets(_T("hero_name_" + notice["hero"].text()).text));
}

std::string writeBreak(const Notice& notice) {
    // A record without a quality counts as 1, both for the colour and for the key of the quality's
    // text.
    const std::int64_t quality = notice["quality"].whole(1);
    return notice.write(notice.nick(), hero(notice, quality),
                        inColour(colorOfHero(quality), _T(text::of("hero_quality_", quality)).text));
}

std::string writeTower(const Notice& notice) {
    // The text keys lack the "DG": "DG2" leads to dungeons_difficulty_2.
    const std::string dungeon = text::replaced(notice["dnf_type"].text(), "DG", "");
    return notice.write(notice.nick(), _T("dungeons_difficulty_" + dungeon), notice.number("dnf_lv"),
                        _T(text::of("dungeons_exaggerate_", notice["dc_lv"].whole(1))));
}

std::string writeSharedGift(const Notice& notice) {
    const Data box = notice["data"];
    const std::string kind = withoutMarks(box["bType"].text());
    // The record's own limit counts first, the gift table's only when it has none.
    const std::int64_t limit = box["limit"].asWhole().value_or(camelot_gift[kind].limit);
    return notice.write(notice.name(), _T("Gift_name_" + kind), box["curNum"].whole(), "/", limit);
}

std::string writeSurpriseBox(const Notice& notice) {
    constexpr Color colors[] = {QVColor::white, QVColor::green, QVColor::blue, QVColor::violet};
    const std::int64_t kind = notice["data"]["box_id"].whole();
    // Colour 0 is for unknown boxes, so kinds 1 to 3 are known: 2 gives blue, while 4 gives a
    // white question mark.
    const bool isKnown = kind >= 1 && kind < std::ssize(colors);
    const std::string name = isKnown ? _T(text::of("mysterious_box_", kind)).text : "?";
    return _TM("M_box_tips23", inColour(colors[isKnown ? kind : 0], "[" + name + "]")).text;
}

std::string writeGuildWar(const Notice& notice) {
    constexpr int begins = 40, ends = 41;
    // The record's id tells the stage. Another id gives nothing, and formatChatRecord() falls back
    // to the record's content.
    switch (notice["id"].whole()) {
        case begins:
            return notice.write();
        case ends:
            return notice.write(inColour(QVColor::blue, inBrackets(notice.record.g_name)));
        default:
            return {};
    }
}

std::string writeWinStreak(const Notice& notice) {
    return notice.write(withoutMarks(notice["offensive"]["name"].text()),
                        withoutMarks(notice["defensive"]["name"].text()), notice.number("num"));
}

// The writer is a plain function pointer, so a lambda in `kinds` can't capture anything.
struct Kind {
    std::string (*write)(const Notice& notice);  ///< gives markup, or nothing for what the record itself says
    const char* link = nullptr;
};

std::string writeNothing(const Notice&) { return {}; }

using enum SYSTEM_MSG_TYPE;
// Types that are missing here, such as RES_HELP_REVENGE, are treated as writeNothing and get no
// link.
const std::map<SYSTEM_MSG_TYPE, Kind> kinds{
    {GUILD_BULLETIN, {[](const Notice& notice) {
         // Escaped by hand, since the content is joined to the markup and isn't an argument of the
         // language manager.
         return _TM("guild_tips11").text + ":" + text::escaped(notice.record.content);
     }}},
    {GUILD_JOIN, {writeNick}},
    {GUILD_QUIT, {writeNick}},
    {EQUIP_STRENGTH,
     {[](const Notice& notice) {
          return notice.write(notice.nick(), equipment(notice), notice.row.condition);
      },
      LINK_TAG::I_TRY}},
    {CITY_UP_LV, {[](const Notice& notice) { return notice.write(notice.nick(), notice.row.condition); }}},
    {ARENA_PK_1ST, {[](const Notice& notice) { return notice.write(notice.name()); }}},
    {ARENA_BILL_NEAR, {writePlain}},
    {DUNGEON_DNF_1ST_CLEAR, {writeTower, LINK_TAG::I_TRY}},
    {DUNGEON_DNF_RANK_1ST_CLEAR, {writeTower, LINK_TAG::I_TRY}},
    {DUNGEON_DNF_BEST_CLEAR, {writeTower, LINK_TAG::I_TRY}},
    {GUILD_SUMMON_BOSS, {[](const Notice& notice) { return notice.write(notice.number("now_level"), 1); }}},
    {GUILD_BOSS_SKILLED, {writeLevel}},
    {GUILD_BOSS_ESCAPE, {writeLevel}},
    {GUILD_BOSS_REWARD, {writeNick}},
    {ARENA_WIN_CONTINUE, {writeWinStreak, LINK_TAG::I_TRY}},
    {GUILD_RECRUIT_ADV, {writeNothing, LINK_TAG::JOIN}},
    {GRAB_RED_PACKET,
     {[](const Notice& notice) { return notice.write(notice.nick(), notice.number("diamond")); }}},
    {GRAB_SHARE_GIFT, {writeSharedGift, LINK_TAG::GOTO}},
    {GAIN_MONTH_CARD, {writeNick}},
    {GAIN_FST_PAY_GIFT, {writeNick, LINK_TAG::I_TRY}},
    {GAIN_ADDITIVE_LG_GIFT, {writeNick}},
    {HERO_QLT_BREAK, {writeBreak}},
    {GAIN_EPIC_HERO,
     {[](const Notice& notice) { return notice.write(notice.nick(), hero(notice, 3)); }, LINK_TAG::I_TRY}},
    {GUILD_WAR_ATV, {writeGuildWar}},
    {START_KING_GIFT, {[](const Notice&) { return _TM("kingGift_Notice_tips2", 10).text; }}},
    {MYSTERY_BOX, {writeSurpriseBox, LINK_TAG::HELP}},
    {NET_ERROR, {[](const Notice&) { return _TM("msg_error2").text; }}},
};

// A link used in `kinds` needs an entry here, because at() throws for a tag without one.
const std::map<std::string_view, const char*> linkTexts{{LINK_TAG::GOTO, "word_goTo"},
                                                        {LINK_TAG::JOIN, "word_join"},
                                                        {LINK_TAG::HELP, "word_help"},
                                                        {LINK_TAG::I_TRY, "word_Try"}};

bool hasFirstPayGift() { return gChargeMgr->getFstPayState() == 1; }

// The marks become font tags only now, because tags put into an argument earlier would have been
// escaped into visible text. The runs of all blocks are joined into one list, so the borders
// between blocks don't remain.
std::vector<RichRun> runsOf(std::string markup) {
    markup = text::replaced(markup, std::string(1, colourBegins), "<font color='");
    markup = text::replaced(markup, std::string(1, textBegins), "'>");
    markup = text::replaced(markup, std::string(1, textEnds), "</font>");
    std::vector<RichRun> runs;
    for (RichBlock& block : readMarkup(markup)) std::ranges::move(block.runs, std::back_inserter(runs));
    return runs;
}

}  // namespace

std::string inBrackets(const std::string& text) { return "【" + text + "】"; }

// Colours and links are dropped, but a link's label stays in the text.
std::string FormattedNotice::plain() const {
    std::string text;
    for (const RichRun& run : content) text += run.text;
    return text;
}

FormattedNotice formatChatRecord(const ChatRecord& record) {
    // Here `shownAs` is a channel and no notice type, so the table isn't asked. The content
    // becomes a run as it is and isn't parsed as markup.
    if (record.isPlainLine()) return {_T("word_system").text, {{.text = record.content}}};

    // Goes by `shownAs` and not by `type`, so that a player's shared line is written as the notice
    // it carries.
    const auto type = SYSTEM_MSG_TYPE(record.shownAs);
    std::optional<int> id;
    if (const auto sent = record.sent["id"].asWhole()) id = int(*sent);
    // Without an id in the record the type's lowest row is taken; an unknown row leaves template
    // and prefix empty.
    const Notice notice{record, getChatNotice(record.shownAs, id)};
    const auto found = kinds.find(type);
    const Kind kind = found == kinds.end() ? Kind{writeNothing} : found->second;

    FormattedNotice formatted;
    formatted.title = type == NET_ERROR           ? _T("msg_error1", chatServer().port).text
                      : notice.row.prefix.empty() ? _T("word_system").text
                                                  : _T(notice.row.prefix).text;
    // Three sources in turn: the kind's writer, the record's content as plain text, and last the
    // row's template with the player's name.
    if (const std::string markup = kind.write(notice); !markup.empty())
        formatted.content = runsOf(markup);
    else if (!record.content.empty())
        formatted.content = {{.text = record.content}};
    else
        formatted.content = runsOf(notice.write(notice.nick()));  // most templates name nobody

    // The link of the first payment's notice is left out when the payment state is 1.
    if (!kind.link || (type == GAIN_FST_PAY_GIFT && hasFirstPayGift())) return formatted;
    // A run of its own, so the space is neither green nor part of the link.
    formatted.content.push_back({.text = std::string(1, ' ')});
    formatted.content.push_back(
        {.text = _T(linkTexts.at(kind.link)).text, .color = QVColor::green, .link = kind.link});
    return formatted;
}
