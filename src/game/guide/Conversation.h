#pragma once

#include "base/Record.h"
#include "base/Scope.h"
#include "game/guide/GuideDialogMessages.h"
#include "ui/scenes/SceneMgr.h"

#include <functional>
#include <vector>

/// A table's line: {"id", "name", "content", "dir"}.
template <>
Fields<SpokenLine> fieldsOf();

struct ConversationOptions {
    enum Style {
        Plot,    ///< speech bubbles
        Band,    ///< the band at the bottom
        Battle,  ///< the band, which fades in and out and follows the battle's skip flag
    };
    Style style = Plot;
    int level = SceneMgr::GUIDE_LEVEL;
    bool canSkip = ENABLE_SKIP_PLOT;
    std::function<void()> beforeLine;
};

/// Shows lines one after another on the current scene, and calls `ended` after the last one or a skip; at
/// once for an empty list. Nothing more happens once the owner or the scene has gone. The result closes the
/// open line and ends the conversation without `ended`; it may be dropped.
///
///     playLines(scope(), row.text, {}, [this] { over(); });
std::function<void()> playLines(const Scope& owner, std::vector<SpokenLine> lines,
                                ConversationOptions options, std::function<void()> ended);
