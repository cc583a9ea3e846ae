#pragma once

#include "base/Data.h"

/// The record "lordInfo": what the server says of the lord, and what the game adds. Nothing before the login.
/// Screens read it and bind to it; only `gLordMgr` and its rooms write it.
Data lordInfo();
