#pragma once

#include "base/Words.h"
#include "game/mail/MailRecords.h"
#include "game/world/WorldMessages.h"

#include <optional>
#include <string>
#include <string_view>

// What screens show of a `MailText`: the text of its key with the arguments put in.

/// With the arguments as they were sent: names and places.
Finished sentText(const MailText& text);
/// With the arguments looked up: each may be a text key or a finished text.
Finished translatedText(const MailText& text);
/// The same for rich text, in which only the game's own texts may hold markup.
std::string mailMarkup(const MailText& text);

// Some lines use only a part of what was sent.
MailText withFirstArguments(MailText text, std::size_t count);
MailText withLastArgument(MailText text);

/// "2017/01/05 20:00:00"
Finished mailTime(double time);

/// The place in a text that holds exactly three numbers: kingdom, x and y.
std::optional<MapPlace> placeIn(std::string_view text);
/// "K:1 X:120 Y:240"
Finished placeText(std::string_view kingdom, int x, int y);

/// With whom a thread is. A lord's name is shown as it is; guild and staff have text keys.
Finished correspondentOf(const AllSystemMailDataStruct& mail);

/// What a row shows of a mail.
struct MailPreview {
    std::string title;
    std::string theme;  ///< markup
    std::string frame;  ///< the beginning of what a player has written
};
/// `list` is the `MailType` in whose list the mail stands.
MailPreview previewOf(int list, const AllSystemMailDataStruct& mail);
