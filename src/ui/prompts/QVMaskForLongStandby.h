#pragma once

#include "base/Scope.h"
#include "core/Services.h"

class QVMask;

/// Notices that nobody has touched the screen for five minutes and tells so once: `UserLongStandby`.
class QVMaskForLongStandby {
public:
    /// Watches the present scene until that goes.
    void addMask();

private:
    void handleStandby();

    Weak<QVMask> mask_;
};

inline constexpr Service<QVMaskForLongStandby> gMaskStandBy;
