#pragma once

#include "base/Words.h"

#include <functional>
#include <string>

class Node;

/// The box of the first screen, before there are any others.
struct UpdateNotice {
    Words button;
    Words message;
    std::function<void()> onConfirm, onClose;
    bool staysOpen = false;  ///< after the button
};
/// Tells of an app that is newer than this one.
Finished tellNewApp(const std::string& version);

Node& showUpdateNotice(Node& scene, const UpdateNotice& notice);
