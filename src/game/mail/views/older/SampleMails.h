#pragma once

#include "core/tables/Cost.h"
#include "game/mail/reports/BattleTexts.h"
#include "game/mail/views/MailParts.h"

#include <string>
#include <vector>

// What the drafts of another mailbox show. Nothing of it comes from the server.

/// A notice of the game, as one of six kinds of mails would bring it.
struct SampleNotice {
    const char* title;
    const char* message;
    std::string equipment;  ///< whose icon stands before the message; else the player's head does
    const char* caption = nullptr;
    std::vector<ReportLine> lines;  ///< below the caption
    Amounts<double> goods;
    struct Stage {
        const char* title;
        int total;
        Amounts<double> rewards;
    };
    std::vector<Stage> stages;
    std::vector<std::string> skills;
};
/// From 1 to 6.
SampleNotice sampleNotice(int variant);

enum class SampleReportKind { Gathering, Fight, Scouting, Transport };
std::vector<ReportEntry> sampleLoads(SampleReportKind kind);
struct SampleScouting {
    Finished name;
    Finished place;
    Amounts<double> stores;
    std::vector<std::string> heroes;
};
SampleScouting sampleScouting();

/// One row of a tab, from 1 to 5.
struct SampleRow {
    Words title, subtitle, text;
};
std::vector<SampleRow> sampleRows(int tab);
