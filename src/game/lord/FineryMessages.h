#pragma once

// Screens to which the shortcuts of the lord's screen lead.

struct SHOW_LORD_SUIT_VIEW {};
struct SHOW_LORDFASHIONVIEW {};
struct Peerage {};
