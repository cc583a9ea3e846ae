#pragma once

// --- The world map and the screen over it
struct SHOW_WORLDMAP_KERNEL {};
struct REMOVE_WORLDMAP_KERNEL {};
struct SHOW_WORLDMAPUIVIEW {};
struct REMOVE_WORLDMAPUIVIEW {};
