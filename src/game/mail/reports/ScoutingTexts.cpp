/*
 * Turns a scouting report into titled sections of lines for the view to print. Exact and guessed
 * figures lie side by side in the report, and the choice between them is made here, with "~" put
 * before a guess. Soldiers and traps share one routine, told by pointers to members which figures
 * to read. A section without findings keeps its title and gets a dash.
 */
#include "game/mail/reports/ScoutingTexts.h"

#include "core/language/LangManager.h"
#include "game/world/WorldEnums.h"

namespace {

using Report = ScoutingReport;

// The dash is the caption, and the value beside it stays empty.
std::vector<ReportLine> nothing() { return {{Finished{"-"}, {}}}; }

Finished count(double number, bool isGuess) { return {text::of(isGuess ? "~" : "", number)}; }

/// Soldiers or traps. The exact list wins over the guessed one, but the guessed total over the exact one.
struct TroopRow {
    // Pointers to members let one routine serve all five sorts of troops. A row holds no figures
    // itself, so it can be a constant and be used with any report.
    const char* title;
    int Report::*total;
    int Report::*guessedTotal;
    std::optional<Amounts<int>> Report::*kinds;
    std::optional<Amounts<int>> Report::*guessedKinds;

    ScoutingSection of(const Report& report) const {
        ScoutingSection section{title, "", {}};
        // A guessed total of 500 beside an exact 480 gives "~500". If neither is above 0, the
        // total stays empty.
        if (const int guess = report.*guessedTotal; guess > 0)
            section.total = count(guess, true).text;
        else if (report.*total > 0)
            section.total = count(report.*total, false).text;
        // The presence of the exact list decides, not its contents: an exact list that is empty
        // still wins and ends as a dash, even if there are guesses.
        const bool isGuess = !(report.*kinds);
        // Both choices are members of the same type, so this binds to the chosen list without
        // copying it. The test then skips a list that is absent.
        if (const auto& seen = isGuess ? report.*guessedKinds : report.*kinds)
            for (const auto& [id, number] : *seen)
                section.lines.push_back(
                    {_T("arms_name_" + id), number == 0 ? Finished{"-"} : count(number, isGuess)});
        if (section.lines.empty()) section.lines = nothing();
        return section;
    }
};

constexpr TroopRow traps{"mail_function_140", &Report::trap_num, &Report::trap_num_e, &Report::trap,
                         &Report::trap_e};
constexpr TroopRow defenders{"mail_function_142", &Report::soldier_num, &Report::soldier_num_e,
                             &Report::soldier, &Report::soldier_e};
constexpr TroopRow helpers{"mail_function_143", &Report::help_soldier_num, &Report::help_soldier_num_e,
                           &Report::help_soldier, &Report::help_soldier_e};
constexpr TroopRow guests{"mail_function_147", &Report::station_soldier_num, &Report::station_soldier_num_e,
                          &Report::station_soldier, &Report::station_soldier_e};
constexpr TroopRow hidden{"mail_function_150", &Report::hole_soldier_num, &Report::hole_soldier_num_e,
                          &Report::hole_soldier, &Report::hole_soldier_e};

// Here the exact value wins whenever it is above 0, unlike the totals of the troops. With 0 exact
// and 3000 guessed the line is marked as a guess.
std::vector<ReportLine> wallLines(const Report& report) {
    const bool isGuess = report.wall_hp <= 0;
    const double points = isGuess ? report.wall_hp_e : report.wall_hp;
    if (points <= 0) return nothing();
    return {{"mail_function_83", count(points, isGuess)}};
}

// Only the names are listed; the values that come with them are not shown.
std::vector<ReportLine> buffLines(const Report& report) {
    if (!report.buff_info) return nothing();
    std::vector<ReportLine> lines;
    for (const auto& [id, value] : *report.buff_info) lines.push_back({_T("buff_name_" + id), {}});
    return lines;
}

}  // namespace

// The order here is the order on the screen.
std::vector<ScoutingSection> sectionsOf(const Report& report) {
    const std::string& guest = report.station_lord_name;
    return {
        {"mail_function_139", "", wallLines(report)},
        traps.of(report),
        defenders.of(report),
        helpers.of(report),
        {"mail_function_145", "", nothing()},
        guests.of(report),
        {"mail_function_148", "", guest.empty() ? nothing() : std::vector<ReportLine>{{Finished{guest}, {}}}},
        {"mail_function_149", "", nothing()},
        hidden.of(report),
        {"mail_function_368", "", buffLines(report)},
    };
}

bool isUnheldWonder(const Report& report) {
    return report.map_type == int(TerrainType::Wonder) && report.lord.name.empty();
}
