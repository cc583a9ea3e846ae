#pragma once

#include "base/Words.h"

// Prompts for errors that the game can't recover from: any answer restarts it.

/// Reports a failed connection, unless this prompt or the chat's own notice is already showing.
void restartGame2(const Words& text = "err_code_1");
/// Reports that the server has ended the login; `msg` is a text key.
void showFatalBox(const std::string& msg);
