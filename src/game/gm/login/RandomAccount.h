#pragma once

#include <string>

/// Eight small letters, for the accounts that developers make up.
std::string randomAccount();
