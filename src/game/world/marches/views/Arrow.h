#pragma once

#include "engine/layout/Layout.h"
#include "game/world/WorldMessages.h"

/// The compass that leads back to the player's castle: the needle shows the direction, the number how many
/// cells it is away. A tap goes there.
class Arrow : public Node {
public:
    Arrow();
    void refershCompress(const REFERSH_COMPRESS& notification);

private:
    Layout& page_;
};
