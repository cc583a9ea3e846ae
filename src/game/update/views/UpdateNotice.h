#pragma once

#include "base/Words.h"

#include <functional>

class Node;

/// The box of the first screen, before there are any others.
struct UpdateNotice {
    Words button;
    Words message;
    std::function<void()> onConfirm, onClose;
    bool staysOpen = false;  ///< after the button
};
Node& showUpdateNotice(Node& scene, const UpdateNotice& notice);
