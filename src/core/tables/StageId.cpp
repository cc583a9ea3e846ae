/*
 * Converts a campaign stage between its text and its parts; `text` writes the form that `read`
 * takes.
 */
#include "core/tables/StageId.h"

#include "base/Text.h"

std::optional<StageId> StageId::read(std::string_view text) {
    if (!text.starts_with("BR")) return {};
    text.remove_prefix(2);
    StageId id;
    if (text.starts_with('E')) id.mode = DUNGEON_TYPE::ELITE;
    if (text.starts_with('H')) id.mode = DUNGEON_TYPE::HERO;
    // Only a letter that set a mode is dropped: "BRE1_4" leaves "1_4" to split.
    if (id.mode != DUNGEON_TYPE::NOR) text.remove_prefix(1);
    const auto parts = text::split(text, '_');
    if (parts.size() != 2) return {};
    // A part that is no number becomes 0, which the last check refuses.
    id.chapter = int(text::toWhole(parts[0]).value_or(0));
    id.stage = int(text::toWhole(parts[1]).value_or(0));
    return id.chapter > 0 && id.stage > 0 ? std::optional(id) : std::nullopt;
}

std::string StageId::text() const {
    const char* letter = mode == DUNGEON_TYPE::ELITE ? "E" : mode == DUNGEON_TYPE::HERO ? "H" : "";
    return text::of("BR", letter, chapter, "_", stage);
}
