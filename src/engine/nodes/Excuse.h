#pragma once

#include "engine/nodes/Node.h"

#include <string>

/// What the inspection of screens (tests/game/SoundScreen.h) calls broken.
enum class Flaw {
    RawText,         ///< a language key, an item code or an unfilled "{1}" in place of a text
    TextTooLong,     ///< for its box, its button or the plate under it
    Overlap,         ///< two texts on top of each other
    OffScreen,       ///< a button or a text
    UnknownPicture,  ///< no table of assets/images/ lists it; the way out is to list it
};

struct ExcuseOptions {
    Flaw flaw{};
    std::string because;
};

/// An invisible child which tells the inspection that a flaw of its parent, or of anything inside the parent,
/// is meant. Give it to the smallest node that needs it:
///
///     excuse(label, Flaw::OffScreen, "the text runs in from the right");
///     {"label": "id", …, "children": [{"excuse": "", "flaw": "rawText", "because": "testers read the
///     code"}]}
class Excuse : public Node {
public:
    explicit Excuse(ExcuseOptions options);

    /// Whether the node or one of its parents has an excuse for this flaw.
    static bool covers(const Node& node, Flaw flaw);

private:
    ExcuseOptions options_;
};

void excuse(Node& node, Flaw flaw, std::string because);
