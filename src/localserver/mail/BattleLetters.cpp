// What the player reads after a battle or a hunt.

#include "base/Text.h"
#include "localserver/buffs/Boosts.h"
#include "localserver/guild/Guilds.h"
#include "localserver/lord/Lord.h"
#include "localserver/mail/MailBox.h"
#include "localserver/mail/MarchLetter.h"
#include "localserver/state/StartData.h"
#include "localserver/world/MarchLimits.h"
#include "localserver/world/Troops.h"

#include <cmath>

namespace localserver {

namespace {

/// What the fight has counted, by the ids that reports have for it: "31_atk_p" is for the whole army, and
/// "32_atk_p" what soldiers of the second type have besides.
Data buffsOf(Caller& caller, double when) {
    // Types 2 to 4 get the ids 32 to 34, by 30 + type. There is no id for the first type alone,
    // because 31 stands for the whole army.
    constexpr int lastType = 4;
    Data shown = Data::map();
    for (const auto& [value, effect] : {std::pair("atk", "atk_p"), {"def", "def_p"}, {"hp", "hp"}}) {
        // Both shares go into the one number for the whole army, while the entries by type hold
        // just what comes on top.
        shown.set(text::of("31_", effect),
                  armyShare(caller, value, when) + soldierShare(caller, value, when));
        for (int type = 2; type <= lastType; ++type)
            shown.set(text::of(30 + type, "_", effect), typeShare(caller, value, when, text::of(type)));
    }
    return shown;
}

/// One side with its one army. In this world battles wound, and nobody dies.
Data sideOf(Caller& caller, const ArmyReport& army, const Data& lord, double beaten) {
    // `beaten` is the number of wounded on the opposite side, shown as this army's kills. The
    // soldiers of the army are listed by what was sent, and a kind without wounded gets 0.
    Data soldiers = Data::map();
    for (const auto& [id, count] : army.soldiers.entries())
        soldiers.set(id, Data::map({{"sum", count}, {"hurt", army.hurt[id].whole()}, {"dead", 0}}));
    return Data::map({{"lord", lord},
                      {"total", Data::map({{"soldier_num", sizeOf(army.soldiers)},
                                           {"hurt", sizeOf(army.hurt)},
                                           {"dead", 0},
                                           {"destrength", std::floor(powerOf(caller, army.hurt))}})},
                      {"soldier_info", Data::list({Data::map({{"name", lord["name"]},
                                                              {"kill_total", Data::map({{"kill", beaten}})},
                                                              {"soldier", soldiers}})})}});
}

Data ownSide(const MarchLetter& letter) {
    Caller& caller = letter.caller;
    const ArmyReport& army = letter.report.own;
    const Data& state = caller.account->state;
    // The names come from the report, the rest from the account as it is when the letter is
    // written.
    Data lord = Data::map({{"name", army.name},
                           {"uid", army.uid},
                           {"uidk", army.uid},
                           {"head", state["lord"]["head"]},
                           {"lv", state["lord"]["lv"]},
                           {"vip", state["user_info"]["vip_lv"]},
                           {"k", state["k"]},
                           {"x", state["x"]},
                           {"y", state["y"]},
                           {"g_shortname", Guilds(caller).own()["g_s_name"].text()},
                           {"on", army.hasLord}});
    Data side = sideOf(caller, army, lord, double(sizeOf(letter.report.other.hurt)));
    // An army without heroes has no "hero" section.
    if (army.heroes.size()) side.set("hero", heroesOf(army.heroes, state["heroView"]["had"]));
    side.set("buff", buffsOf(caller, letter.report.time));
    if (letter.report.isLordHeld) side.set("captureLord", true);
    return side;
}

Data otherSide(const MarchLetter& letter) {
    const Data& cell = letter.report.cell;
    // Empty where no lord is known for the uid; the level then falls back to that of the cell, and
    // no head is set.
    const Data known = lordRecordOf(letter.caller, letter.report.other.uid);
    Data lord = letter.place();
    const std::string& name = letter.report.other.name;
    // The client has a name of its own for a lair.
    if (letter.cellKind() != CellKind::Nest) lord.set("name", name.empty() ? "Nobody" : name);
    if (letter.cellKind() != CellKind::Wonder) lord.set("g_shortname", cell["gN"].text());
    lord.set("lv", known["lv"].whole(cell["lv"].whole()));
    // A lord counts as present just in his castle, not at other places he may own.
    lord.set("on", letter.cellKind() == CellKind::Castle);
    for (const char* key : {"uid", "uidk"}) lord.set(key, cell["uid"]);
    if (known) lord.set("head", known["head"]);
    if (letter.cellKind() == CellKind::Nest) lord.set("id", text::of("LAIR", cell["info"]["id"]));
    Data side = sideOf(letter.caller, letter.report.other, lord, double(sizeOf(letter.report.own.hurt)));
    if (letter.cellKind() == CellKind::Castle) {
        // Both values are the same, so the wall is shown as full.
        side.set("wall", Data::map({{"hp", wallOf(cell)}, {"max_hp", wallOf(cell)}}));
        side.set("total_trap", Data::map({{"trap_num", sizeOf(trapsOf(cell))}}));
    }
    return side;
}

}  // namespace

// Writes one of two letters: a short one after a hopeless attack, with nothing but the player's
// own totals, or the full report with both sides and the goods won.
void MarchLetter::tellOfBattle() const {
    constexpr double hopeless = 5;  // times the army's power
    const char* title = "mail_report_fight";
    // The summary for a lair names its level whether the fight was won or lost; for other targets
    // the wording depends on the outcome.
    const Data summary =
        cellKind() == CellKind::Nest
            ? textOf("mail_function_65", Data::list({report.cell["lv"]}))
            : textOf(report.isWon ? "mail_fight_won" : "mail_fight_lost", Data::list({target()}));
    const Data own = ownSide(*this);
    // Holds for lost fights alone. With an own power of 1000, an enemy of 5001 makes the attack
    // hopeless, while exactly 5000 still brings the full report.
    if (!report.isWon && report.other.power > hopeless * report.own.power)
        return send(HopelessAttack, title, summary, Data::map({{"total", own["total"]}}));
    // "side" 1 points to the key "1", where the player's own side stands; the enemy is under "2".
    // A lost fight is told as 2, not as 0.
    Data content = Data::map({{"win", report.isWon ? 1 : 2},
                              {"side", 1},
                              {"map_type", report.cell["tp"]},
                              {"1", own},
                              {"2", otherSide(*this)}});
    if (report.goods.size()) content.set("reward", report.goods);
    send(Battle, title, summary, content);
}

// Tells of one hunt: what was won, the heroes, the soldiers and the monster's health. With 500
// sent and 20 wounded, atk_num is 500 and real_num 480. Health that falls from 80 to 55 gives a
// rate of 55 and a de_rate of 25.
void MarchLetter::tellOfHunt() const {
    const Data& state = caller.account->state;
    const std::int64_t sent = sizeOf(report.own.soldiers);
    const Data type = report.cell["info"]["type"], level = report.cell["lv"];
    send(Hunt, "mail_report_hunt",
         textOf("mail_hunt_result", Data::list({level, text::of("monster_", type)})),
         Data::map({{"reward", report.goods},
                    {"hero", heroesOf(report.own.heroes, state["heroView"]["had"])},
                    {"lord", Data::map({{"head", state["lord"]["head"]},
                                        {"atk_num", sent},
                                        {"real_num", sent - sizeOf(report.own.hurt)}})},
                    {"boss", Data::map({{"id", type},
                                        {"lv", level},
                                        {"rate", report.healthAfter},
                                        {"de_rate", report.healthBefore - report.healthAfter}})}}));
}

}  // namespace localserver
