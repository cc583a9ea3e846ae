/*
 * Turns what a march has met into a mail in the player's report list. The helpers make the pieces:
 * the place as data or as text, a name for the target, and a castle's heroes, wall and traps.
 * MarchLetter::send joins title, summary and content and hands them to putMail.
 */
#include "localserver/mail/MarchLetter.h"

#include "base/Text.h"
#include "localserver/mail/MailBox.h"

#include <cmath>

namespace localserver {

Data MarchLetter::place() const {
    return Data::map({{"k", caller.account->state["k"]}, {"x", report.place.x}, {"y", report.place.y}});
}

std::string MarchLetter::placeText() const {
    return text::of("K:", caller.account->state["k"], " X:", report.place.x, " Y:", report.place.y);
}

std::string MarchLetter::target() const {
    // The most telling name wins: the lord's, then the one on the cell, then a text key. A wonder
    // with id 3 gives "wonder_3", and no cell at all gives bare land.
    if (!report.other.name.empty()) return report.other.name;
    if (report.cell.has("uN")) return report.cell["uN"].text();
    if (cellKind() == CellKind::Wonder) return text::of("wonder_", report.cell["info"]["id"]);
    return report.cell ? text::of("public_tile_name_", report.cell["tp"]) : "mail_bareLand";
}

void MarchLetter::send(Kind kind, const char* title, const Data& summary, const Data& content) const {
    putMail(caller, mailList::report,
            Data::map({{"tp", int(kind)},
                       {"date", std::floor(report.time)},
                       {"preview1", textOf(title, Data::list({placeText()}))},
                       {"preview2", summary},
                       {"content_arr", content}}));
}

// The keys of `ids` choose the heroes; the values beside them don't matter.
Data heroesOf(const Data& ids, const Data& records) {
    Data heroes = Data::map();
    for (const auto& [id, same] : ids.entries())
        heroes.set(id, Data::map({{"lv", records[id]["lv"]}, {"star", records[id]["star"]}}));
    return heroes;
}

// Wall and traps follow from the level alone: a castle of level 7 has a wall of 7000, 70 of T1 and
// 35 of T2.
std::int64_t wallOf(const Data& castle) { return 1000 * castle["lv"].whole(); }
Data trapsOf(const Data& castle) {
    return Data::map({{"T1", 10 * castle["lv"].whole()}, {"T2", 5 * castle["lv"].whole()}});
}

void nameOwnSide(const Caller& caller, Data mail) {
    const Data report = mail["content_arr"];
    // The report's `side` holds the key under which the player's own half lies.
    const Data side = report[report["side"].text()];
    if (!side || side["lord"].has("name")) return;
    const Data name = caller.account->state["lord"]["name"];
    side["lord"].set("name", name);
    // An army that already bears a name keeps it.
    for (Data army : side["soldier_info"].values())
        if (!army.has("name")) army.set("name", name);
}

}  // namespace localserver
