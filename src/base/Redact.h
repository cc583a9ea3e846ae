#pragma once

#include <string>
#include <string_view>

/// An address or a form body as it may go to the log: passwords, tokens, session marks, device codes,
/// receipts and letters are blanked. Everything that logs one calls this.
std::string redacted(std::string_view addressOrForm);
