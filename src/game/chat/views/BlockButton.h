#pragma once

#include <string>

class QVButton;

/// Makes a button block this lord, or let him be heard again. The player can't block himself.
void bindBlockButton(QVButton& button, const std::string& uid);
