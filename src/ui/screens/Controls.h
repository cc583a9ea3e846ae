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

/// The controls that the tutorial can point at, by fixed ids. The last registration of an id wins.
class Controls {
public:
    struct Control {
        Weak<Node> ctrl;
        std::optional<Vec2> pos;  ///< the screen position to point at; unset: the node's centre
        std::optional<Size> size;
        std::function<void()> onClickFunc;  ///< called instead of tapping the node
    };

    /// Registers a control and sends the event `RegisteredControl`.
    void registerControlID(const std::string& id, Control control);
    void cancelRegisterControlID(std::string_view id);
    /// Returns null if the id is unknown or its node has been destroyed.
    const Control* getControlById(std::string_view id) const;

private:
    std::map<std::string, Control, std::less<>> controls_;
};

inline constexpr Service<Controls> gControls;
