/*
 * Supplies the fixed contents of the sample views: notices, report loads, a scouting result and
 * the rows of the tabs. Each function builds a new value from constants and language texts, so
 * callers may change what they get without touching one another. Plain strings for titles and
 * messages are language keys, while texts wrapped in Finished are ready to show.
 */
#include "game/mail/views/older/SampleMails.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "game/mail/MailTexts.h"

SampleNotice sampleNotice(int variant) {
    constexpr double attack = 12, health = 8;  // per cent
    // Shared by variants 1, 5 and the default. Each line pairs a language key with a finished
    // value, made of a plus sign, the number and a per cent sign.
    const std::vector<ReportLine> effects = {{"buff_name_1_atk_p", Finished{text::of("+", attack, "%")}},
                                             {"buff_name_1_hp", Finished{text::of("+", health, "%")}}};
    switch (variant) {
        case 1:
            // Fields that are not named stay empty, and the view leaves out their rows. Named
            // fields have to follow the order in which SampleNotice declares them, or the code
            // does not compile.
            return {.title = "word_mail",
                    .message = "mail_sample_forging",
                    .equipment = "EQ3_2",
                    .caption = "mail_sample_level",
                    .lines = effects};
        case 2:
            return {.title = "mail_function_9",
                    .message = "mail_sample_purchase",
                    .goods = {{"D", 300}, {"D", 30}, {"SPD1", 5}}};
        case 3:
            // Each stage holds its title key, its total of points and its rewards, for example 100
            // points for 2 of "SPD1" and 500 of "W".
            return {.title = "word_activity",
                    .message = "mail_sample_activity",
                    .stages = {{"mail_sample_stage1", 100, {{"SPD1", 2}, {"W", 500}}},
                               {"mail_sample_stage2", 500, {{"EXPH3", 3}, {"D", 20}}}}};
        case 4:
            return {.title = "word_mail", .message = "mail_sample_expelled"};
        case 5:
            return {.title = "word_mail",
                    .message = "mail_sample_rank",
                    .caption = "mail_sample_effects",
                    .lines = effects};
        // Takes in 0 and any unknown number, so a caller is never left without a notice. It is the
        // only one with skills.
        default:
            return {.title = "word_mail",
                    .message = "mail_sample_evolution",
                    .caption = "mail_sample_effects",
                    .lines = effects,
                    .skills = {"SK404", "SK215", "SK501_H1", "SK503_H1"}};
    }
}

// Gives two entries each for gathering and transport, all with the same fixed time, and an empty
// list for any other kind. An entry holds title, place, time and goods in that order.
std::vector<ReportEntry> sampleLoads(SampleReportKind kind) {
    constexpr double time = 1'500'000'000;
    if (kind == SampleReportKind::Gathering)
        return {{_T("res_point_1"), {"1", 124, 246}, time, {{"R", 4200}, {"SPD1", 1}}},
                {_T("res_point_2"), {"1", 116, 246}, time, {{"W", 3700}}}};
    if (kind == SampleReportKind::Transport)
        return {{_T("mail_function_64", "Corwin"), {"1", 126, 244}, time, {{"W", 1500}, {"R", 900}}},
                {_T("mail_function_170", "Ysolde"), {"1", 114, 236}, time, {{"S", 600}, {"I", 200}}}};
    return {};
}

SampleScouting sampleScouting() {
    // The place is turned into text here, whereas sampleLoads hands over its parts.
    return {{"[RAV] Ysolde"},
            placeText("1", 114, 236),
            {{"R", 51000}, {"W", 48000}, {"S", 9000}, {"I", 2400}, {"G", 15000}},
            {"H1", "H3"}};
}

// Expects a tab from 1 to 5, the numbers that MailNewMainView uses.
std::vector<SampleRow> sampleRows(int tab) {
    // Handled before the table of row counts, which has entries for tabs 1 to 4 only. Its four
    // topics have no subtitle and share one text.
    if (tab == 5) {
        std::vector<SampleRow> topics;
        for (const char* topic : {"bug_tips", "word_complaint", "word_proposal", "word_other"})
            topics.push_back({topic, {}, "search_tips4"});
        return topics;
    }
    constexpr int rows[] = {3, 5, 0, 4};
    std::vector<SampleRow> mails;
    // Tab 2 gets 5 rows and tab 3 none. Counting from 1 puts the number straight into the title,
    // so the first row begins with "1. ".
    for (int i = 1; i <= rows[tab - 1]; ++i)
        mails.push_back({Finished{text::of(i, ". ", _T("mail_sample_title"))}, "mail_sample_subtitle",
                         "mail_sample_text"});
    return mails;
}
