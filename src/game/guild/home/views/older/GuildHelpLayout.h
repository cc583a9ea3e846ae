#pragma once

#include "engine/nodes/Node.h"

/// The older home's four ways to help other members.
class GuildHelpLayout : public Node {
public:
    GuildHelpLayout();
};
