#pragma once

#include <string>

// Choices that take effect when the whole game starts anew.

void restartInLanguage(const std::string& code);
/// The next login goes to that server, and later ones to the usual one again.
void restartOnServer(int back_id);
