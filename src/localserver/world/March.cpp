/*
 * Changes a march's record as it sets out, stays, turns back, loses soldiers and takes on goods,
 * and keeps the rules by march kind. MarchRow enters a rule and ruleOf finds it. The changes of
 * state here go through setOut, which writes the state together with its start and end, so the
 * three always fit each other.
 */
#include "localserver/world/March.h"

#include "localserver/state/Goods.h"
#include "localserver/world/Cells.h"
#include "localserver/world/MarchLimits.h"
#include "localserver/world/Troops.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace localserver {

namespace {

// Built at first use, so a static MarchRow in another file can enter its rule whatever the order
// of initialisation.
std::map<MarchKind, MarchRule>& rules() {
    static std::map<MarchKind, MarchRule> entered;
    return entered;
}

}  // namespace

// The first rule entered for a kind stays; emplace ignores a second.
MarchRow::MarchRow(MarchKind kind, const MarchRule& rule) { rules().emplace(kind, rule); }

const MarchRule* ruleOf(MarchKind kind) {
    const auto found = rules().find(kind);
    return found == rules().end() ? nullptr : &found->second;
}

std::vector<March> marchesOf(Caller& caller) {
    std::vector<March> marches;
    for (const Data& record : more(caller, "marches").values()) marches.emplace_back(caller, record);
    return marches;
}

Data March::soldiers() const { return countsOf(record["formation"]["soldier"]); }

std::vector<std::string> March::heroes() const { return idsOf(record["formation"]["hero"]); }

double March::power() const { return powerOf(caller, soldiers(), heroes()) + record["allies"].number(); }

void March::setOut(MarchState state, double when, double seconds) {
    record.set("marchTo", int(state));
    record.set("sTime", when);
    record.set("eTime", when + seconds);
    record.set("leaves", false);
}

void March::stay(double when) { setOut(MarchState::Stay, when, 0); }

void March::stayFor(double when, double seconds) {
    setOut(MarchState::Stay, when, seconds);
    // Must follow setOut, which sets it to false.
    record.set("leaves", true);
}

/// Who has marched with a rally set out from its leader's castle.
void March::turnBack(double when) {
    const Place own = ownPlace(caller);
    record.set("startPosX", own.x);
    record.set("startPosY", own.y);
    // home() reads the start written just above, so the way is measured from the player's own
    // castle, with the soldiers who are left.
    const double way = marchSeconds(caller, home(), target(), kind(), soldiers());
    const bool isOnItsWay = state() == MarchState::Go && when < record["eTime"].number();
    // From halfway, an army needs as long as it has been on its way.
    const double whole = isOnItsWay ? record["eTime"].number() - record["sTime"].number() : way;
    const double left = isOnItsWay ? std::min(whole, when - record["sTime"].number()) : whole;
    // The start is moved back so that the whole way still spans start to end. Out from 100 to 200
    // and turned at 130: 30 are left, so the way back runs from 60 to 160.
    setOut(MarchState::Back, when - (whole - left), whole);
}

Data March::wound(const std::function<double(const std::string&)>& shareOf) {
    Data hurt = Data::map(), left = Data::list();
    for (const auto& [id, count] : soldiers().entries()) {
        // Rounded down, so of 10 soldiers a share of 0.25 hurts 2 and leaves 8. The clamp keeps
        // the wounded between nobody and all.
        const auto wounded =
            static_cast<std::int64_t>(std::floor(count.number() * std::clamp(shareOf(id), 0.0, 1.0)));
        if (wounded > 0) hurt.set(id, wounded);
        left.append(Data::map({{"k", id}, {"v", count.whole() - wounded}}));
    }
    record["formation"].set("soldier", left);
    sendToHospital(caller, hurt);
    return hurt;
}

void March::load(const Data& goods) {
    if (!record["goods"].isContainer()) record.set("goods", Data::map());
    Data loaded = record["goods"];
    for (const auto& [code, count] : goods.entries())
        loaded.set(code, loaded[code].number() + count.number());
}

// Takes the soldiers and power as they are now, so it has to be called before wound() to show the
// army as it came.
MarchReport March::newReport(double when, const Data& cell) const {
    const Data& state = caller.account->state;
    MarchReport report{.kind = kind(), .time = when, .place = target(), .cell = cell.clone()};
    report.own = {.uid = state["lord"]["uidk"].text(),
                  .name = state["lord"]["name"].text(),
                  .soldiers = soldiers(),
                  .hasLord = record["formation"]["lord"].whole() > 0,
                  .power = power()};
    for (const std::string& hero : heroes()) report.own.heroes.set(hero, hero);
    return report;
}

}  // namespace localserver
