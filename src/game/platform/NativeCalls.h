#pragma once

#include "base/Data.h"

#include <optional>
#include <string>
#include <vector>

// Into the classes of the app that speak to the phone's services. Nothing comes back from a call that failed,
// or that is meant for another system.

/// Without a signature it follows from the arguments: texts, truths and the handles of callbacks, and no
/// result.
std::optional<Data> callAndroid(const std::string& object, const std::string& method,
                                std::vector<Data> arguments = {}, std::string signature = {});
/// One map of arguments, or none.
std::optional<Data> callIos(const std::string& object, const std::string& method, const Data& arguments = {});
