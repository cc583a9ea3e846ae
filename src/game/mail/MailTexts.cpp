/*
 * Makes the texts that screens show of a mail. `sentText` and `translatedText` give plain text,
 * while `mailMarkup` gives rich text in which arguments unknown to the language tables are
 * escaped. `previewOf` builds a list row from these, choosing its look by the mail's own type and
 * cutting the arguments down for some rows. The rest writes times and places and finds a place in
 * a text.
 */
#include "game/mail/MailTexts.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/tables/CommonEnums.h"

#include <algorithm>
#include <cctype>
#include <vector>

namespace {

std::string argumentMarkup(const std::string& argument) {
    // An argument counts as a key if the tables have it or if looking it up changes it. What is
    // left may be typed by a player, so its markup is escaped and shows as written.
    const bool isKey = gLanguage->hasKey(argument) || gLanguage->trygetData(argument) != argument;
    return isKey ? gLanguage->getMarkup(argument) : text::escaped(argument);
}

/// Holds an argument's place while the text around it is escaped; no text has this character.
std::string standIn(std::size_t index) { return text::of("\uE000", index, "\uE001"); }

// --- Rows. A row of the saved mails uses fewer arguments than the same mail's row in its own list.

MailPreview systemPreview(const AllSystemMailDataStruct& mail, bool isSaved) {
    const char* title = mail.smallType == 1   ? "mail_function_5"
                        : mail.smallType == 2 ? "mail_function_9"
                                              : "mail_function_1";
    // A saved row passes no arguments to the theme, a row of the system list just the last one.
    return {
        .title = _T(title).text,
        .theme = mailMarkup(isSaved ? withFirstArguments(mail.msgKey, 0) : withLastArgument(mail.msgKey))};
}

MailPreview reportPreview(const AllSystemMailDataStruct& mail, bool isSaved) {
    constexpr int hunt = 2;
    std::vector<std::string> place = mail.msnKey.value;
    // Resizing makes both entries exist, however many were sent. With one argument the second is
    // empty and is dropped again below, so the title gets one.
    place.resize(2);
    place[0] = gLanguage->trygetData(place[0]);
    if (place[1].empty()) place.pop_back();
    // A saved hunt shows two arguments, other saved reports one. If fewer were sent,
    // `withFirstArguments` takes what is there.
    const std::size_t shown = !isSaved ? mail.msgKey.value.size() : mail.smallType == hunt ? 2 : 1;
    return {.title = _T_A(mail.msnKey.key, place).text,
            .theme = mailMarkup(withFirstArguments(mail.msgKey, shown))};
}

/// All of it may have been typed by a player. Guild and staff are named by keys.
MailPreview playerPreview(const AllSystemMailDataStruct& mail) {
    return {.title = correspondentOf(mail).text,
            .theme = text::escaped(mail.msgKey.key),
            .frame = mail.msdKey.key};
}

}  // namespace

Finished correspondentOf(const AllSystemMailDataStruct& mail) {
    // A lord's name isn't looked up, as one that equals a text key would turn into that text.
    const bool isLord = mail.smallType == static_cast<int>(W_E_Type::Personal);
    return {isLord ? mail.msnKey.key : gLanguage->trygetData(mail.msnKey.key)};
}

MailPreview previewOf(int list, const AllSystemMailDataStruct& mail) {
    const bool isSaved = list == MailType::Saved;
    if (mail.type == MailType::System) return systemPreview(mail, isSaved);
    if (mail.type == MailType::Report) return reportPreview(mail, isSaved);
    return playerPreview(mail);
}

Finished sentText(const MailText& text) { return _T_A(text.key, text.value); }

Finished translatedText(const MailText& text) {
    std::vector<std::string> arguments;
    for (const std::string& argument : text.value) arguments.push_back(gLanguage->trygetData(argument));
    return _T_A(text.key, arguments);
}

std::string mailMarkup(const MailText& text) {
    std::vector<std::string> standIns;
    for (std::size_t i = 0; i < text.value.size(); ++i) standIns.push_back(standIn(i));
    std::string markup = gLanguage->getMarkup(text.key, standIns);
    for (std::size_t i = 0; i < text.value.size(); ++i)
        markup = text::replaced(markup, standIn(i), argumentMarkup(text.value[i]));
    return markup;
}

MailText withFirstArguments(MailText text, std::size_t count) {
    // Without the minimum, a larger count would add empty arguments.
    text.value.resize(std::min(count, text.value.size()));
    return text;
}

MailText withLastArgument(MailText text) {
    if (text.value.size() > 1) text.value = {text.value.back()};
    return text;
}

Finished mailTime(double time) { return {getTimeString(time, TimeForm::Moment, "/")}; }

std::optional<MapPlace> placeIn(std::string_view text) {
    const auto isDigit = [](unsigned char letter) { return std::isdigit(letter) != 0; };
    std::vector<int> numbers;
    for (auto at = text.begin(); (at = std::find_if(at, text.end(), isDigit)) != text.end();) {
        // Each run of digits is one number: "K:1 X:120 Y:240" gives 1, 120 and 240. A sign isn't a
        // digit and is skipped.
        const auto end = std::find_if_not(at, text.end(), isDigit);
        const auto number = text::toWhole({at, end});
        // The limit also keeps the cast to `int` below in range.
        if (!number || *number > 1'000'000) return {};
        numbers.push_back(static_cast<int>(*number));
        at = end;
    }
    if (numbers.size() != 3) return {};
    return MapPlace{numbers[0], {numbers[1], numbers[2]}};
}

Finished placeText(std::string_view kingdom, int x, int y) {
    return {text::of("K:", kingdom, " X:", x, " Y:", y)};
}
