#pragma once

#include <string_view>

/// Opens the GM panel for an account that the server knows as a developer's, if need be after the access
/// code. For other accounts nothing happens. The server checks each request of the panel anew.
void openGmPanel();

/// Whether that is the access code of the edition. Without one no text is.
bool isAccessCode(std::string_view typed, bool ignoresCase);
