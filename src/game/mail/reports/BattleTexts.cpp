/*
 * Turns the parts of a battle report into wording that a view can lay out. The sides are numbered
 * 1 and 2, and the line of the outcome depends both on who won and on which side the player stood.
 * Each card pairs captions, mostly text keys, with figures already finished as text. The buff card
 * starts from the table of buffs and looks up the side's values, so the table decides what is
 * listed and in which order.
 */
#include "game/mail/reports/BattleTexts.h"

#include "core/language/LangManager.h"
#include "core/tables/BuffTypeTable.h"
#include "game/lord/HLordCommand.h"
#include "game/world/WorldEnums.h"
#include "net/ProxyManager.h"

#include <algorithm>
#include <functional>
#include <string_view>

namespace {

// These are the numbers that `win` and `side` carry in the report; the places in `detailData` are
// one lower.
constexpr int attacker = 1, defender = 2;

Finished number(double value) { return {text::of(value)}; }

// A row must be of type 1 and be shown in manner 3 or 4. The one id named here stays out whatever
// its row says.
bool isInReports(const std::string& id, const BuffTypeRow& buff) {
    return buff.type == 1 && (buff.type_show == 3 || buff.type_show == 4) && id != "10_friendly_forces_limit";
}

/// Of the castle, which only a defender has.
bool isForDefence(std::string_view id) { return id == "29_atk_a" || id == "29_def_a" || id == "29_hp"; }

/// Three of the places in the table mean the end of a report.
int placeOf(const BuffTypeRow& buff) {
    // Adding 100 moves these rows behind the ordinary ones: 78 becomes 178 and follows a row at
    // 120, while 76 and 80 keep their places.
    return buff.sort >= 77 && buff.sort <= 79 ? buff.sort + 100 : buff.sort;
}

// A side without a buff list and a list without this id both give 0, so the caller can print a
// line for each buff it asks about. If an id occurs twice, the first entry counts.
double valueOf(const BattleSide& side, const std::string& id) {
    if (!side.buff) return 0;
    const auto found = std::ranges::find(*side.buff, id, &std::pair<std::string, double>::first);
    return found == side.buff->end() ? 0 : found->second;
}

}  // namespace

// Any number other than 1 or 2, such as the default 0, gives an empty outcome. With win 2 and side
// 2 the player has defended with success, which gives mail_function_234 and mail_function_68.
BattleOutcome outcomeOf(const BattleReport::Basic& battle) {
    if (battle.win != attacker && battle.win != defender) return {};
    if (battle.side != attacker && battle.side != defender) return {};
    const bool isWon = battle.win == battle.side;
    const char* title = battle.side == attacker ? (isWon ? "mail_function_233" : "mail_function_116")
                                                : (isWon ? "mail_function_234" : "mail_function_117");
    return {title, isWon ? "mail_function_68" : "mail_function_118"};
}

// The report's presence is tested first because the flag is read out of it further down.
std::optional<Words> captureLine(const AM_ReadDataStruct& mail) {
    if (!mail.battleReportContent || mail.map_type == int(TerrainType::Nest) ||
        mail.map_type == int(TerrainType::Wonder))
        return {};
    // The flag is taken from the attacker's entry, whichever side the player was on. An attacker
    // gets a line either way, a defender only if there was a capture.
    const bool isCaptured = mail.battleReportContent->detailData[0].captureLord;
    if (mail.side == attacker) return isCaptured ? "mail_function_366" : "mail_function_367";
    return isCaptured ? Words("mail_function_67") : Words();
}

bool isAgainstNest(const AM_ReadDataStruct& mail) { return mail.msgKey.key == "mail_function_65"; }

bool isOwn(const BattleSide& side) { return side.lord.name == _GPHC<HLordCommand>()->getLordName(); }

// The empty string fills the place in the text for the other side, so no placeholder is left
// standing.
Finished sideTitle(const char* key, bool isPlayers) {
    return _T(key, isPlayers ? _T("mail_function_227").text : "");
}

// The last line is what came through unhurt: of 100 soldiers with 10 dead and 20 hurt it shows 70.
// The lost power is kept as a positive number and gets its minus sign here.
ReportCard troopCard(const BattleSide& side) {
    const ReportLosses& total = side.total;
    return {"mail_function_72",
            {{isOwn(side) ? "mail_function_231" : "mail_function_235",
              Finished{text::of(_T("clan_function_60"), ": ", -total.destrength)}},
             {"mail_function_73", number(total.soldier_num)},
             {"mail_function_74", number(total.hurt)},
             {"mail_function_75", number(total.dead)},
             {"mail_function_76", number(total.soldier_num - total.dead - total.hurt)}}};
}

ReportCard trapCard(const BattleSide& side) {
    // Runs the given reader only if the side has traps; otherwise the value stays empty and the
    // caption stands alone. The reader may be a member wrapped by `std::mem_fn` or a lambda.
    const auto figure = [&side](auto count) {
        return side.total_trap ? Words(number(count(*side.total_trap))) : Words();
    };
    using Traps = BattleSide::Traps;
    // Unlike with soldiers, hurt traps count among those left: 50 traps with 5 hurt and 8 dead
    // leave 42.
    return {"trap_num",
            {{"mail_function_77", figure(std::mem_fn(&Traps::trap_num))},
             {"mail_function_78", figure(std::mem_fn(&Traps::hurt))},
             {"mail_function_79", figure(std::mem_fn(&Traps::dead))},
             {"mail_function_80", figure([](const Traps& traps) { return traps.trap_num - traps.dead; })}}};
}

// An attacker gets a single line without a value. A defender whose report has no wall gets three
// zeros. The middle figure is the damage: a maximum of 1000 with 400 left gives 600.
ReportCard wallCard(const BattleSide& side, bool isDefender) {
    if (!isDefender) return {"mail_function_81", {{"mail_function_82", {}}}};
    const BattleSide::Wall wall = side.wall.value_or(BattleSide::Wall{});
    return {"mail_function_81",
            {{"mail_function_83", number(wall.max_hp)},
             {"mail_function_84", number(wall.max_hp - wall.hp)},
             {"mail_function_85", number(wall.hp)}}};
}

ReportCard buffCard(const BattleSide& side, bool isDefender) {
    std::vector<std::string> shown;
    for (const auto& [id, buff] : buffTypes)
        if (isInReports(id, buff) && (isDefender || !isForDefence(id))) shown.push_back(id);
    // The sort is stable, so buffs that share a place keep the order in which the table gave them.
    std::ranges::stable_sort(shown, {}, [](const std::string& id) { return placeOf(buffTypes[id]); });

    ReportCard card{"mail_function_86", {}};
    for (const std::string& id : shown) {
        const BuffTypeRow& buff = buffTypes[id];
        const double value = valueOf(side, id);
        // Percentages are stored as fractions, so 0.15 is shown as +15%. Other values are printed
        // as they are, without a sign.
        card.lines.push_back(
            {Words::key(buff.name_key),
             Finished{buff.percentage == 1 ? text::of("+", value * 100, "%") : text::of(value)}});
    }
    return card;
}

// Sorts a copy, so the report keeps its own order. The kind is the number after the first
// character of the id, so an id like x12 counts as 12 and goes before x9, which comparing text
// would not do. Ids without a number there count as 0 and go last.
std::vector<std::pair<std::string, ReportArmy::Soldiers>> inOrder(const ReportArmy& army) {
    auto soldiers = army.soldier;
    const auto kind = [](const auto& entry) {
        // `substr(1)` on an empty view would throw, hence the start at 0 for an empty id.
        return text::toWhole(std::string_view(entry.first).substr(entry.first.empty() ? 0 : 1)).value_or(0);
    };
    std::ranges::stable_sort(soldiers, std::greater<>(), kind);
    return soldiers;
}
