#pragma once

#include "base/Data.h"

#include <optional>
#include <string>
#include <vector>

// Into the classes of the app that speak to the phone's services. Nothing comes back from a call that failed.

/// Texts, truths and the handles of callbacks. The signature follows from them; such a call has no result.
std::optional<Data> callAndroid(const std::string& object, const std::string& method,
                                std::vector<Data> arguments = {});
/// One map of arguments, or none.
std::optional<Data> callIos(const std::string& object, const std::string& method, const Data& arguments = {});
