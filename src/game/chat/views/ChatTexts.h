#pragma once

#include "engine/text/Markup.h"
#include "game/chat/SChatCommand.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// How window and strip write what players have said. None of it is read as markup.

/// The first place on the world map that a text names, as in "K:1 X:120 Y:240".
struct PlaceInText {
    std::size_t begin = 0, end = 0;
    MapPlace place;
};
std::optional<PlaceInText> findPlace(std::string_view text);

/// The text with that place in another colour.
std::vector<RichRun> withPlace(const std::string& text);

/// The translation, if there is one, else what the author wrote.
const std::string& shownContent(const ChatDataStruct& message);
/// The same behind the author's guild and name, if he has one.
std::string shortLine(const ChatDataStruct& message);
