#pragma once

#include "base/Scope.h"
#include "core/Services.h"

#include <functional>
#include <memory>

class Node;
class QVMask;

/// Creates the spinner that is shown while the player waits.
std::unique_ptr<Node> createLoadingWheel();

/// Keeps the player from touching anything while the client waits; after half a second a wheel turns.
/// Showings are not counted: the latest call decides, whoever made it.
class QVLoading {
public:
    void showLoading(bool show);
    /// Hides the mask after `seconds`, even if it was shown again meanwhile. A later call replaces this one.
    void setTimeOut(float seconds);
    /// For a wait that may never end: after 10 seconds the mask hides and `then` is called. The next
    /// `showLoading` cancels that.
    void handleTimeOut(std::function<void()> then = {});

private:
    void showAni();

    Weak<QVMask> mask_;
};

inline constexpr Service<QVLoading> gLoading;
