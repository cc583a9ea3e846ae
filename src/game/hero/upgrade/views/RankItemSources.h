#pragma once

#include "engine/nodes/Node.h"
#include "game/hero/HeroViewMessages.h"

/// A sheet as large as the content of the slot dialog that tells where a slot's item, or a part of it, is
/// found. After a stage's battle the player comes back to that slot.
std::unique_ptr<Node> createRankItemSources(const std::string& item, const HeroRankItem& slot);
