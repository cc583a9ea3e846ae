// The reports that the player's marches leave in his mailbox.

#include "base/Text.h"
#include "localserver/lord/Lord.h"
#include "localserver/mail/MailBox.h"
#include "localserver/mail/MarchLetter.h"
#include "localserver/state/StartData.h"
#include "localserver/world/Troops.h"

#include <algorithm>
#include <cmath>
#include <string>

namespace localserver {

namespace {

// --- Scouts

/// What scouts make of a number that they can't count.
std::int64_t estimate(const Data& count) {
    constexpr double step = 50;
    // Rounds to the nearest 50 but never below 50, so that even a tiny force shows. 130 / 50 = 2.6
    // becomes 3 and thus 150; 10 / 50 = 0.2 becomes 0, is raised to 1 and gives 50.
    return std::max(1LL, std::llround(count.number() / step)) * std::int64_t(step);
}

// Writes the guesses under `<field>_e` and their size under `<field>_num_e`. The size is taken
// from the guesses, not from the true counts, so it fits what the reader sees and gives nothing
// exact away.
void setGuesses(Data content, const std::string& field, const Data& counts) {
    Data guesses = Data::map();
    for (const auto& [id, count] : counts.entries()) guesses.set(id, estimate(count));
    content.set(field + "_e", guesses);
    content.set(field + "_num_e", sizeOf(guesses));
}

void reportScouting(const MarchLetter& letter) {
    const MarchReport& report = letter.report;
    const char* title = "mail_report_scouting";
    const Data target = Data::list({letter.target()});
    // Scouts who met nothing still send a letter, with its own kind and an empty content. Leaving
    // here keeps the rest free to rely on a real target.
    if (!report.isMet)
        return letter.send(MarchLetter::FailedScouting, title, textOf("mail_scouting_failed", target),
                           Data::map());

    const Data& cell = report.cell;
    // Empty when there is no lord's record for this uid, so what is read from it below is either
    // guarded or comes out empty.
    const Data known = lordRecordOf(letter.caller, report.other.uid);
    Data lord = letter.place();
    // `lord` goes into the content before it is filled. The fields set on it further down still
    // reach the mail, because both handles share one map.
    Data content = Data::map({{"map_type", cell["tp"]}, {"lord", lord}});
    if (letter.cellKind() == CellKind::Nest) {
        lord.set("lair_id", text::of("LAIR", cell["info"]["id"]));
        lord.set("lair_lv", cell["lv"]);
        lord.set("head",
                 letter.caller.world.tables.row("brannock_lair", lord["lair_id"].text())["hero_head"]);
        // A nest's soldiers are given exactly, under `soldier`. For other targets setGuesses
        // writes `soldier_e` instead.
        content.set("soldier", report.other.soldiers);
        content.set("soldier_num", sizeOf(report.other.soldiers));
    } else {
        if (letter.cellKind() == CellKind::Wonder) lord.set("wonder_id", cell["info"]["id"]);
        lord.set("name", report.other.name);
        if (letter.cellKind() != CellKind::Wonder) lord.set("g_shortname", cell["gN"].text());
        lord.set("uidk", cell["uid"].text());
        if (known) lord.set("head", known["head"]);
        setGuesses(content, "soldier", report.other.soldiers);
    }
    // Which heroes are there comes from the march's report, their levels and stars from the lord's
    // record.
    if (report.other.heroes.size()) content.set("hero", heroesOf(report.other.heroes, known["heroes"]));
    // Goods and wall are exact here, the traps guessed. At level 7 the 70 of T1 are 1.4 steps and
    // the 35 of T2 0.7, so both read as 50.
    if (letter.cellKind() == CellKind::Castle) {
        content.set("resource", report.goods);
        content.set("wall_hp", wallOf(cell));
        setGuesses(content, "trap", trapsOf(cell));
    }
    letter.send(MarchLetter::Scouting, title, textOf("mail_scouting_done", target), content);
}

// --- Goods. One mail tells of the last gatherings and one of the last transports.

constexpr std::int64_t mostEntries = 30;

// Keeps one mail for each kind and adds to it, so that frequent marches don't flood the list.
// `entry` must have a `date`, which becomes the mail's own.
void addEntry(const MarchLetter& letter, int kind, const Data& title, const Data& summary,
              const Data& entry) {
    Caller& caller = letter.caller;
    Data mail;
    // `mail` becomes a handle on the stored mail, so the changes below need no writing back. When
    // the player has none of this kind, it stays empty and a new one begins.
    for (const Data& other : mailsIn(caller, mailList::report).values())
        if (other["tp"].whole() == kind) mail = other;
    const bool isNew = !mail;
    if (isNew) mail = Data::map({{"tp", kind}, {"content_arr", Data::list()}});
    Data entries = mail["content_arr"];
    // Positions count from 1, so the newest entry comes first.
    entries.insert(1, entry);
    // Clears from the end down, which leaves no gap in the list: with 31 entries, place 31 goes
    // and 1 to 30 stay.
    for (auto place = std::int64_t(entries.size()); place > mostEntries; --place) entries.set(place, {});
    mail.set("preview1", title);
    mail.set("preview2", summary);
    mail.set("date", entry["date"]);
    // A mail that was already read becomes unread again, since it has news.
    mail.set("fn", 0);
    // putMail would store an old mail a second time under a new id. That one needs nothing but
    // fresh counts, which putMail pushes for a new mail by itself.
    if (isNew)
        putMail(caller, mailList::report, mail);
    else
        tellUnread(caller);
}

// The goods are cloned, so the stored entry doesn't share them with the march's report.
Data entryOf(const MarchLetter& letter) {
    return Data::map({{"date", std::floor(letter.report.time)},
                      {"pos", letter.place()},
                      {"item_list", letter.report.goods.clone()}});
}

void reportGathering(const MarchLetter& letter) {
    const Data& field = letter.report.cell;
    const std::string name = text::of("res_point_", field["info"]["id"]);
    Data entry = entryOf(letter);
    entry.set("resourceId", field["info"]["id"]);
    entry.set("resourceLv", field["lv"]);
    addEntry(letter, MarchLetter::Gathering,
             textOf("mail_report_gathering", Data::list({name, letter.placeText()})),
             textOf("mail_gathered_last", Data::list({name})), entry);
}

void reportTransport(const MarchLetter& letter) {
    Data entry = entryOf(letter);
    entry.set("to_name", letter.report.other.name);
    addEntry(letter, MarchLetter::Transport,
             textOf("mail_report_transport", Data::list({letter.placeText()})),
             textOf("mail_transport_last", Data::list({letter.report.other.name})), entry);
}

/// An army that found nobody has nothing to tell; scouts do even then.
const ReportTaker letters([](Caller& caller, const MarchReport& report) {
    // The letter holds references to both arguments, so it mustn't outlive this call.
    const MarchLetter letter{caller, report};
    if (report.kind == MarchKind::Scout) return reportScouting(letter);
    if (!report.isMet) return;
    switch (report.kind) {
        case MarchKind::Monster:
            return letter.tellOfHunt();
        case MarchKind::Gather:
            // A gathering that brought nothing home leaves no entry.
            if (report.goods.size()) reportGathering(letter);
            return;
        case MarchKind::Transport:
            return reportTransport(letter);
        default:
            // Any kind without a case of its own is told as a battle, and so would be a new
            // MarchKind.
            letter.tellOfBattle();
    }
});

}  // namespace

}  // namespace localserver
