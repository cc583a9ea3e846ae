#pragma once

#include "engine/nodes/Node.h"

class Layout;

/// The privileges of two neighbouring VIP levels side by side.
class VipEffectTabView : public Node {
public:
    VipEffectTabView();

private:
    /// This level on the left, the next one on the right.
    void createVipDesc(int level);

    const Layout& page_;
    int pointedLv_ = 1;
};
