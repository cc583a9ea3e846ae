#pragma once

#include "base/Scope.h"
#include "core/Services.h"
#include "engine/Geometry.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

class Node;

/// What the tutorial can point at, by fixed ids. An id belongs to whoever registered it last.
class Controls {
public:
    struct Control {
        Weak<Node> ctrl;
        std::optional<Vec2> pos;  ///< on the screen, where it isn't the node's middle
        std::optional<Size> size;
        std::function<void()> onClickFunc;  ///< in place of a tap
    };

    /// Tells so by `RegisteredControl`.
    void registerControlID(const std::string& id, Control control);
    void cancelRegisterControlID(std::string_view id);
    /// Nothing when the node has gone.
    const Control* getControlById(std::string_view id) const;

private:
    std::map<std::string, Control, std::less<>> controls_;
};

inline constexpr Service<Controls> gControls;
