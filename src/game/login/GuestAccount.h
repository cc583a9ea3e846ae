#pragma once

/// In the device's store: the account that a guest signs in as. Empty or absent for the device's own.
inline constexpr const char* guestAccountKey = "guestAccount";
