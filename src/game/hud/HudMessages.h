#pragma once

// --- The main screen of city and world
struct SHOW_MAINUIVIEW {};
struct REMOVE_MAINUIVIEW {};

/// Notices of the server that came while no scene could show them.
struct ShowPendingNotices {};
