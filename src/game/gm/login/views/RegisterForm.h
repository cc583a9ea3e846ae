#pragma once

#include <functional>
#include <memory>
#include <string>

class Layout;

/// Makes an account for a developer. `pointAt` takes the server that was typed, and may refuse it.
std::unique_ptr<Layout> createRegisterForm(std::function<bool(const std::string& machine)> pointAt);
