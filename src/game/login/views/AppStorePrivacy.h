#pragma once

#include "engine/nodes/Node.h"

/// Apple wants the player to agree to what the game does with personal data, once on each device. Until then
/// this panel covers the login screen at every start, and who refuses leaves the game.
class AppStorePrivacy : public Node {
public:
    static bool isAgreed();

    void init();

private:
    void confirm(bool isTicked);
};
