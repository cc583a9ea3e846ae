#pragma once

// What the tutorial's steps tell the intro story.

/// Starts the siege. Its end is the event `PreCityMoveComplete`.
struct StartBoomAtkAndMoveMap {};
/// The heroes have marched out: the story goes on to its battle.
struct StartStoryBattle {};
