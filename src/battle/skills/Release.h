#pragma once

#include "battle/skills/AimedSkill.h"

#include <string_view>

namespace battle {

/// The end of a skill's lead-in. A passive skill acts at once, and any other lands when its script hits.
void release_skill(const AimedSkill& aimed);

/// Applies both effects to their targets, the caster's side first. Once the caster's hero is dead a skill
/// neither hurts nor heals, and still gives its buffs.
void land(const AimedSkill& aimed);

/// For a buff's id that the table lacks.
void logUnknownBuff(std::string_view buffId);

}  // namespace battle
