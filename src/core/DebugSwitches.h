#pragma once

#include "core/Services.h"

#include <set>
#include <string>
#include <string_view>

/// Switches that developers turn on and off by their names. In a release all of them stay off.
class DebugSwitches {
public:
    void set([[maybe_unused]] std::string name, [[maybe_unused]] bool on = true) {
#ifndef NDEBUG
        if (on)
            names_.insert(std::move(name));
        else
            names_.erase(name);
#endif
    }
    bool operator[](std::string_view name) const { return names_.contains(name); }

private:
    std::set<std::string, std::less<>> names_;
};

inline constexpr Service<DebugSwitches> gDebug;
