// The reports that the player's marches leave in his mailbox.

#include "localserver/mail/MarchLetters.h"

#include "base/Text.h"
#include "localserver/guild/Guilds.h"
#include "localserver/mail/MailBox.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"
#include "localserver/world/Cells.h"
#include "localserver/world/MarchLimits.h"
#include "localserver/world/MarchReport.h"
#include "localserver/world/Troops.h"

#include <cmath>
#include <string>

namespace localserver {

namespace {

// Sub-kinds of reports.
constexpr int battle = 1, hunt = 2, hopelessAttack = 3, scouting = 7, gathering = 8, transport = 9,
              failedScouting = 11;

CellKind kindOf(const MarchReport& report) { return static_cast<CellKind>(report.cell["tp"].whole()); }

Data textOf(const std::string& key, const Data& arguments = Data::list()) {
    return Data::map({{"key", key}, {"replace", arguments}});
}

struct Letter {
    Caller& caller;
    const MarchReport& report;

    Data place() const {
        return Data::map({{"k", caller.account->state["k"]}, {"x", report.place.x}, {"y", report.place.y}});
    }
    std::string placeText() const {
        return text::of("K:", caller.account->state["k"], " X:", report.place.x, " Y:", report.place.y);
    }
    /// Who is there, else a text key of what is there.
    std::string target() const {
        if (!report.other.name.empty()) return report.other.name;
        if (report.cell.has("uN")) return report.cell["uN"].text();
        if (kindOf(report) == CellKind::Wonder) return text::of("wonder_", report.cell["info"]["id"]);
        return report.cell ? text::of("public_tile_name_", report.cell["tp"]) : "mail_bareLand";
    }

    void send(int kind, const char* title, const Data& summary, const Data& content) const {
        putMail(caller, mailList::report,
                Data::map({{"tp", kind},
                           {"date", std::floor(report.time)},
                           {"preview1", textOf(title, Data::list({placeText()}))},
                           {"preview2", summary},
                           {"content_arr", content}}));
    }
};

// --- Battles

Data heroesOf(const Data& ids, const Data& records) {
    Data heroes = Data::map();
    for (const auto& [id, same] : ids.entries())
        heroes.set(id, Data::map({{"lv", records[id]["lv"]}, {"star", records[id]["star"]}}));
    return heroes;
}

/// The lord's bonuses by the ids that reports have for them: "32_atk_p" there is his "2_atk_p". What he has
/// for the whole army counts for all its soldiers.
Data buffsOf(Caller& caller) {
    Data own = Data::map(), shown = Data::map();
    for (const Data& group : caller.account->state["lord"]["buff_info"].values())
        for (const auto& [id, value] : group.entries()) own.set(id, value);
    for (const char* effect : {"atk_p", "def_p", "hp"}) {
        for (int target = 1; target <= 4; ++target)
            shown.set(text::of(30 + target, "_", effect), own[text::of(target, "_", effect)].number());
        const std::string all = text::of("31_", effect);
        shown.set(all, shown[all].number() + own[text::of("9_", effect)].number());
    }
    return shown;
}

/// One side with its one army. In this world battles wound, and nobody dies.
Data sideOf(Caller& caller, const ArmyReport& army, const Data& lord, double beaten) {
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

Data ownSide(const Letter& letter) {
    Caller& caller = letter.caller;
    const ArmyReport& army = letter.report.own;
    const Data& state = caller.account->state;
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
    if (army.heroes.size()) side.set("hero", heroesOf(army.heroes, state["heroView"]["had"]));
    side.set("buff", buffsOf(caller));
    return side;
}

Data otherSide(const Letter& letter) {
    const Data& cell = letter.report.cell;
    const Data known = shared(letter.caller)["lords"][cell["uid"].text()];
    Data lord = letter.place();
    const std::string& name = letter.report.other.name;
    lord.set("name", name.empty() ? "Nobody" : name);
    if (kindOf(letter.report) != CellKind::Wonder) lord.set("g_shortname", cell["gN"].text());
    lord.set("lv", known["lv"].whole(cell["lv"].whole()));
    lord.set("on", kindOf(letter.report) == CellKind::Castle);
    for (const char* key : {"uid", "uidk"}) lord.set(key, cell["uid"]);
    if (known) lord.set("head", known["head"]);
    if (kindOf(letter.report) == CellKind::Nest) lord.set("id", text::of("LAIR", cell["info"]["id"]));
    return sideOf(letter.caller, letter.report.other, lord, double(sizeOf(letter.report.own.hurt)));
}

void reportBattle(const Letter& letter) {
    constexpr double hopeless = 5;  // times the army's power
    const MarchReport& report = letter.report;
    const char* title = "mail_report_fight";
    const Data summary =
        kindOf(report) == CellKind::Nest && report.isWon
            ? textOf("mail_function_65", Data::list({report.cell["lv"]}))
            : textOf(report.isWon ? "mail_fight_won" : "mail_fight_lost", Data::list({letter.target()}));
    const Data own = ownSide(letter);
    if (!report.isWon && report.other.power > hopeless * report.own.power)
        return letter.send(hopelessAttack, title, summary, Data::map({{"total", own["total"]}}));
    Data content = Data::map({{"win", report.isWon ? 1 : 2},
                              {"side", 1},
                              {"map_type", report.cell["tp"]},
                              {"1", own},
                              {"2", otherSide(letter)}});
    if (report.goods.size()) content.set("reward", report.goods);
    letter.send(battle, title, summary, content);
}

void reportHunt(const Letter& letter) {
    const MarchReport& report = letter.report;
    const Data& state = letter.caller.account->state;
    const std::int64_t sent = sizeOf(report.own.soldiers);
    const Data type = report.cell["info"]["type"], level = report.cell["lv"];
    letter.send(hunt, "mail_report_hunt",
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

// --- Scouts

/// What scouts make of a number that they can't count.
std::int64_t estimate(const Data& count) {
    constexpr double step = 50;
    return std::max(1LL, std::llround(count.number() / step)) * std::int64_t(step);
}

void setGuesses(Data content, const std::string& field, const Data& counts) {
    Data guesses = Data::map();
    for (const auto& [id, count] : counts.entries()) guesses.set(id, estimate(count));
    content.set(field + "_e", guesses);
    content.set(field + "_num_e", sizeOf(guesses));
}

void reportScouting(const Letter& letter) {
    const MarchReport& report = letter.report;
    const char* title = "mail_report_scouting";
    const Data target = Data::list({letter.target()});
    if (!report.isMet)
        return letter.send(failedScouting, title, textOf("mail_scouting_failed", target), Data::map());

    const Data& cell = report.cell;
    const Data known = shared(letter.caller)["lords"][cell["uid"].text()];
    Data lord = letter.place();
    Data content = Data::map({{"map_type", cell["tp"]}, {"lord", lord}});
    if (kindOf(report) == CellKind::Nest) {
        lord.set("lair_id", text::of("LAIR", cell["info"]["id"]));
        lord.set("lair_lv", cell["lv"]);
        lord.set("head",
                 letter.caller.world.tables.row("brannock_lair", lord["lair_id"].text())["hero_head"]);
        content.set("soldier", report.other.soldiers);
        content.set("soldier_num", sizeOf(report.other.soldiers));
    } else {
        if (kindOf(report) == CellKind::Wonder) lord.set("wonder_id", cell["info"]["id"]);
        lord.set("name", report.other.name);
        if (kindOf(report) != CellKind::Wonder) lord.set("g_shortname", cell["gN"].text());
        lord.set("uidk", cell["uid"].text());
        if (known) lord.set("head", known["head"]);
        setGuesses(content, "soldier", report.other.soldiers);
    }
    if (report.other.heroes.size()) content.set("hero", heroesOf(report.other.heroes, known["heroes"]));
    if (kindOf(report) == CellKind::Castle) {
        content.set("resource", report.goods);
        content.set("wall_hp", 1000 * cell["lv"].whole());
        setGuesses(content, "trap",
                   Data::map({{"T1", 10 * cell["lv"].whole()}, {"T2", 5 * cell["lv"].whole()}}));
    }
    letter.send(scouting, title, textOf("mail_scouting_done", target), content);
}

// --- Goods. One mail tells of all gatherings and one of all transports.

void addEntry(const Letter& letter, int kind, const Data& title, const Data& summary, const Data& entry) {
    Caller& caller = letter.caller;
    Data mail;
    for (const Data& other : mailsIn(caller, mailList::report).values())
        if (other["tp"].whole() == kind) mail = other;
    const bool isNew = !mail;
    if (isNew) mail = Data::map({{"tp", kind}, {"content_arr", Data::list()}});
    mail["content_arr"].insert(1, entry);
    mail.set("preview1", title);
    mail.set("preview2", summary);
    mail.set("date", entry["date"]);
    mail.set("fn", 0);
    if (isNew)
        putMail(caller, mailList::report, mail);
    else
        tellUnread(caller);
}

Data entryOf(const Letter& letter) {
    return Data::map({{"date", std::floor(letter.report.time)},
                      {"pos", letter.place()},
                      {"item_list", letter.report.goods.clone()}});
}

void reportGathering(const Letter& letter) {
    const Data& field = letter.report.cell;
    const std::string name = text::of("res_point_", field["info"]["id"]);
    Data entry = entryOf(letter);
    entry.set("resourceId", field["info"]["id"]);
    entry.set("resourceLv", field["lv"]);
    addEntry(letter, gathering, textOf("mail_report_gathering", Data::list({name, letter.placeText()})),
             textOf("mail_gathered_last", Data::list({name})), entry);
}

void reportTransport(const Letter& letter) {
    Data entry = entryOf(letter);
    entry.set("to_name", letter.report.other.name);
    addEntry(letter, transport, textOf("mail_report_transport", Data::list({letter.placeText()})),
             textOf("mail_transport_last", Data::list({letter.report.other.name})), entry);
}

/// An army that found nobody has nothing to tell; scouts do even then.
const ReportTaker letters([](Caller& caller, const MarchReport& report) {
    const Letter letter{caller, report};
    if (report.kind == MarchKind::Scout) return reportScouting(letter);
    if (!report.isMet) return;
    switch (report.kind) {
        case MarchKind::Monster:
            return reportHunt(letter);
        case MarchKind::Gather:
            if (report.goods.size()) reportGathering(letter);
            return;
        case MarchKind::Transport:
            return reportTransport(letter);
        default:
            reportBattle(letter);
    }
});

}  // namespace

void nameOwnSide(const Caller& caller, Data mail) {
    const Data report = mail["content_arr"];
    const Data side = report[report["side"].text()];
    if (!side || side["lord"].has("name")) return;
    const Data name = caller.account->state["lord"]["name"];
    side["lord"].set("name", name);
    for (Data army : side["soldier_info"].values())
        if (!army.has("name")) army.set("name", name);
}

}  // namespace localserver
