#pragma once

#include "base/Scope.h"
#include "core/Services.h"

class QVMask;

/// Sends the event `UserLongStandby` once when nobody has touched the screen for five minutes.
class QVMaskForLongStandby {
public:
    /// Watches the current scene until it is destroyed.
    void addMask();

private:
    void handleStandby();

    Weak<QVMask> mask_;
};

inline constexpr Service<QVMaskForLongStandby> gMaskStandBy;
