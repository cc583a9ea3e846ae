#pragma once

#include "base/Words.h"

// The game can't go on: whatever the player answers, it starts anew.

/// Connections that failed. One such prompt is enough, and none over the chat's own notice of it.
void restartGame2(const Words& text = "err_code_1");
/// The server has ended the login.
void showFatalBox(const std::string& msg);
