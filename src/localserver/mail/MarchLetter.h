#pragma once

#include "localserver/Actions.h"
#include "localserver/world/MarchReport.h"

#include <string>

namespace localserver {

/// What a march has met, about to be written into the player's mailbox.
struct MarchLetter {
    // Sub-kinds of reports.
    enum Kind {
        Battle = 1,
        Hunt = 2,
        HopelessAttack = 3,
        Scouting = 7,
        Gathering = 8,
        Transport = 9,
        FailedScouting = 11
    };

    Caller& caller;
    const MarchReport& report;

    CellKind cellKind() const { return cellKindOf(report.cell); }
    Data place() const;
    std::string placeText() const;
    /// Who is there, else a text key of what is there.
    std::string target() const;

    void send(Kind kind, const char* title, const Data& summary, const Data& content) const;
    void tellOfBattle() const;
    void tellOfHunt() const;
};

/// Levels and stars of heroes, out of all that there are.
Data heroesOf(const Data& ids, const Data& records);

/// What guards a lord's castle besides its soldiers. Battles don't harm it.
std::int64_t wallOf(const Data& castle);
Data trapsOf(const Data& castle);

/// Start data doesn't know who the player is, so his side of a battle's report has no name there. This adds
/// it to a copy of the report.
void nameOwnSide(const Caller& caller, Data mail);

}  // namespace localserver
