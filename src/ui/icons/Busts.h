#pragma once

#include <memory>
#include <string>

class Node;

/// Who speaks, as a large figure: "self" is the player's lord, "10015" an NPC, "H1" a hero, "CH11" a creep.
/// One that can move does so for ever; all others are pictures. What the name begins with tells heroes from
/// creeps; without one the speaker's own id does.
std::unique_ptr<Node> createSkeletonById(const std::string& speaker, const std::string& name_key = {},
                                         const std::string& animation = "idle");
/// The picture alone; another one for a speaker without.
std::string getTextureFileById(const std::string& speaker, const std::string& name_key = {});
