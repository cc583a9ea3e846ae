#pragma once

#include "core/LorwickConfig.h"

#include <optional>
#include <string>
#include <string_view>

/// A stage of the campaign: "BR1_4", or "BRE1_4" and "BRH1_4" in the harder modes.
struct StageId {
    DUNGEON_TYPE mode = DUNGEON_TYPE::NOR;
    int chapter = 0;
    int stage = 0;

    /// Parses an id; returns nullopt for any other text.
    static std::optional<StageId> read(std::string_view text);
    std::string text() const;
};
