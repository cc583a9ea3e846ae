#pragma once

#include "base/Words.h"
#include "engine/nodes/Node.h"

#include <string>

/// The banner that names an ultimate beside its hero's portrait. It slides in from the edge of the caster's
/// side, stays for a while and removes itself. Its parent has the points of the screen.
class BattleSkillTips : public Node {
public:
    BattleSkillTips(const std::string& heroId, Words skillName, bool ownSide, int militaryLv);
};
