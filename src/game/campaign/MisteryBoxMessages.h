#pragma once

/// An event of `gEvent`: that may have changed.
struct MisteryBoxesChanged {};
/// The screen on which friends help to open them.
struct MysteryboxHelp {};
