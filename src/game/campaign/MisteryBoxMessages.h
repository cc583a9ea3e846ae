#pragma once

/// Whether the player or one of his friends has a surprise box.
struct HasMisteryBoxes {
    using Answer = bool;
};
/// An event of `gEvent`: that may have changed.
struct MisteryBoxesChanged {};
/// The screen on which friends help to open them.
struct MysteryboxHelp {};
