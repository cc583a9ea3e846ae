#pragma once

#include "ui/prompts/QVMask.h"

/// Lies over the map and takes all touches while the player waits after an attack.
class WorldBossReviveView : public QVMask {
public:
    WorldBossReviveView();
};
