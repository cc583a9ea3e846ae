#pragma once

#include "base/Scope.h"
#include "base/Words.h"

#include <functional>

// Prompts for errors that the game can't recover from: any answer restarts it.

/// Reports a failed connection, unless this prompt or the chat's own notice is already showing.
void restartGame2(const Words& text = "err_code_1");
/// Reports that the server has ended the login; `msg` is a text key.
void showFatalBox(const std::string& msg);
/// Shows one of them now and in every later scene: the game lacks an answer, or may ask for no more.
void askForRestart(const Scope& session, const std::function<void()>& prompt);
