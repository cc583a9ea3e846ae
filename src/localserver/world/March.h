#pragma once

#include "localserver/Actions.h"
#include "localserver/world/MarchKind.h"
#include "localserver/world/MarchReport.h"
#include "localserver/world/Place.h"

#include <functional>
#include <string>
#include <vector>

namespace localserver {

/// A march of the player who asks. The record lies under "more"/"marches" and is what the client's list
/// shows; besides, it has
///
///     "goods"   what the army brings home, as counts by code
///     "leaves"  true while it stays at its target for a fixed time
///     "allies"  the power of those who march with it in a rally
///     "ordered" when the player has sent it, also while a rally still waits
///
/// Changes take a time `when`: what fell due while the player was away happens when it was due, not now.
class March {
public:
    March(Caller& caller, Data record) : caller(caller), record(std::move(record)) {}

    Caller& caller;
    Data record;

    std::string id() const { return record["marchId"].text(); }
    MarchKind kind() const { return static_cast<MarchKind>(record["marchTp"].whole()); }
    MarchState state() const { return static_cast<MarchState>(record["marchTo"].whole()); }
    Place home() const { return {record["startPosX"].whole(), record["startPosY"].whole()}; }
    Place target() const { return {record["endPosX"].whole(), record["endPosY"].whole()}; }
    /// Counts by their ids.
    Data soldiers() const;
    std::vector<std::string> heroes() const;
    double power() const;

    void setOut(MarchState state, double when, double seconds);
    /// At the target, until called or for so many seconds.
    void stay(double when);
    void stayFor(double when, double seconds);
    void turnBack(double when);

    /// A share of each kind goes to the hospital at home. The answer is who.
    Data wound(const std::function<double(const std::string& soldier)>& shareOf);
    void load(const Data& goods);

    /// The report begun with what is known of the army.
    MarchReport newReport(double when, const Data& cell) const;
};

/// What marches of a kind do.
struct MarchRule {
    /// Why this order can't be carried out, in words; null when it can. `cell` is nothing for bare land.
    const char* (*refuse)(Caller&, const Data& cell, const Data& order);
    /// The army is at its target: it stays or turns back.
    void (*arrive)(March&, double when);
    /// Its time there is over, or the player calls it home.
    void (*leave)(March&, double when) = [](March& march, double when) { march.turnBack(when); };
    /// It has just left home.
    void (*depart)(March&, const Data& order) = [](March&, const Data&) {};
};
struct MarchRow {
    MarchRow(MarchKind kind, const MarchRule& rule);
};
/// Null for an unknown kind.
const MarchRule* ruleOf(MarchKind kind);

std::vector<March> marchesOf(Caller& caller);

/// Sends one of the player's marches to his list and to the map.
void tellMarch(const March& march);

}  // namespace localserver
