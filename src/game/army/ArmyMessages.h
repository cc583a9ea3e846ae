#pragma once

/// The player's marching army.
struct SHOW_LEGIONINFOVIEW {};

// --- What is being built, trained and researched, beside the main screen
struct SHOW_QUEUE_VIEW {};
struct REMOVE_QUEUE_VIEW {};
