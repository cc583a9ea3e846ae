#pragma once

/// Blanks end a line without taking room there.
bool isBlank(char32_t character);

/// Whether a new line may begin between two neighbours: after blanks, around ideographs, between Thai
/// letters.
bool mayBreakBetween(char32_t before, char32_t after);
