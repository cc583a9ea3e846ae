/*
 * Holds the pieces that the screens of the guild's help share: the sorted requests, the goddess's
 * level and experience, her rest before the next raise, her rules and the daily gold. The
 * functions keep no state. They read the guild command's data, the goddess table and the server
 * clock at each call and write into named parts of the layout they are given, so the texts with a
 * countdown stay current only while the caller repeats the call.
 */
#include "game/guild/help/views/GuildHelpParts.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "game/guild/GoddessTable.h"
#include "game/guild/HGuildCommand.h"
#include "net/ProxyManager.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVProgressBar.h"

#include <algorithm>
#include <cmath>

namespace {

HGuildCommand& guild() { return *_GPHC<HGuildCommand>(); }

void showRate(const Layout& page, const char* part, double count, double total, double share,
              bool isMax = false) {
    auto& bar = page.part<QVProgressBar>(part);
    bar.updateSale(float(share));
    bar.setRate(count, total, isMax);
}

}  // namespace

std::vector<GuildHelpDataStruct> helpRequests() {
    std::vector<GuildHelpDataStruct> list;
    for (const auto& [id, request] : guild().getHelpList()) list.push_back(request);
    // The key is a pair and false sorts before true, so an own request started at 500 gives
    // (false, 500) and precedes another's (true, 100). Equal keys keep the order of the help list.
    std::ranges::stable_sort(list, {}, [](const GuildHelpDataStruct& request) {
        return std::pair(!guild().isOwn(request), request.startTime);
    });
    return list;
}

void showGoddess(const Layout& page) {
    const auto& god = guild().god();
    const GoddessRow& row = goddess[god.lv];
    // The experience to reach stands in the row of the next level. If it is 0 or less there is
    // nothing left to reach: the bar is shown full, as a maximum, and nothing is divided by zero.
    const double need = goddess[god.lv + 1].exp_need;
    page.part<Label>("level").setText(Finished{text::of(_T("Lv_tips"), god.lv)});
    page.part<Label>("helpNumber").setText(Finished{text::of(_T("goddess_helpNumber"), ": ", row.help_num)});
    page.part<Label>("reductionTime")
        .setText(Finished{text::of(_T("goddess_reductionTime"), ": ", row.time_reduce, "s")});
    showRate(page, "godBar", god.exp, need, need > 0 ? god.exp / need : 1, need <= 0);
}

void showGoddessRest(const Layout& page, bool canRaise) {
    // Rounding down means that 0.4 seconds left already count as 0 and the button opens. For a
    // player who can't raise her the countdown is skipped, so the button shows the plain word
    // while it is off.
    const double rests = canRaise ? std::floor(guild().god().cdTime - getServerTime()) : 0;
    auto& button = page.part<QVButton>("btnLevelUp");
    button.setIsEnabled(canRaise && rests <= 0);
    button.setText(rests > 0 ? Words(Finished{getTimeString(rests)}) : Words("word_upgrade"));
}

std::vector<std::string> goddessRules() {
    std::vector<std::string> rules;
    for (int i = 1; i <= 5; ++i) rules.push_back(_T(text::of("goddess_tips", i)).text);
    for (int lv = 1; lv <= int(goddess.size()); ++lv)
        rules.push_back(
            text::of("    ", _T("goddess_tips6", lv, goddess[lv].help_num, goddess[lv].time_reduce), "s"));
    return rules;
}

void showDailyGold(const Layout& page) {
    const auto& god = guild().god();
    showRate(page, "goldBar", god.group_gold_cur, god.group_gold_max,
             god.group_gold_max > 0 ? god.group_gold_cur / god.group_gold_max : 0);
    // Once the reset time has passed the difference is negative; it is held at 0 until new data
    // arrives.
    page.part<Label>("resetTime")
        .setText(Finished{getTimeString(std::max(0.0, god.reset_time - getServerTime()))});
}
