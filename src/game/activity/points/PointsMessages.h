#pragma once

/// The event in which each player collects points for himself.
struct SHOW_SINGLEACTIVITYVIEW {};
struct REMOVE_SINGLEACTIVITYVIEW {};
struct UPDATE_SINGLEACTIVITYVIEW {};

/// What the ranks of its end bring.
struct SHOW_SINGLERANKVIEW {
    int section = 0;  ///< the band of players
};
struct REMOVE_SINGLERANKVIEW {};
struct UPDATE_SINGLERANKVIEW {};
