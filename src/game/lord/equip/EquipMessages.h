#pragma once

#include <string>

/// What the forge does to a piece, and the tab of its screen.
enum class ForgeType { Strengthen = 1, Advance = 2 };

/// The forge's screen. Only the answer to `gLordMgr->forge.forgingView` opens it; the cool-down is the
/// forge's.
struct ForgingHouse {
    ForgeType type = ForgeType::Strengthen;
    std::string idu;  ///< the piece to select; empty leaves the choice to the screen
};

/// Events: a piece was strengthened, or advanced.
struct EQ_STRENG_LVUP {};
struct EQ_QUALITY_LVUP {};
