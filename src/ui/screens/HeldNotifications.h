#pragma once

#include "base/TypeName.h"
#include "core/Services.h"

#include <any>
#include <map>
#include <optional>
#include <string_view>

/// Notifications that wait for the world map, at most one of each kind. Belongs to the session.
class HeldNotifications {
public:
    /// Holds a notification, unless one of its kind is already waiting.
    template <class Code>
    void add(Code code) {
        held_.try_emplace(typeName<Code>(), std::move(code));
    }
    template <class Code>
    std::optional<Code> take() {
        const auto held = held_.extract(typeName<Code>());
        return held ? std::optional(std::any_cast<Code>(held.mapped())) : std::nullopt;
    }

private:
    std::map<std::string_view, std::any> held_;
};

inline constexpr Service<HeldNotifications> gHeldNotifications;
