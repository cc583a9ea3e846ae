#pragma once

#include <memory>
#include <string>

class Node;

/// Creates the large figure of a speaker: "self" is the player's lord, "10015" an NPC, "H1" a hero, "CH11" a
/// creep. It is a looping skeleton if one exists, else a picture. The prefix of `name_key`, or of `speaker`
/// if that is empty, tells heroes from creeps.
std::unique_ptr<Node> createSkeletonById(const std::string& speaker, const std::string& name_key = {},
                                         const std::string& animation = "idle");
/// The file name of a speaker's picture; "bust_default.png" for a speaker that has none.
std::string getTextureFileById(const std::string& speaker, const std::string& name_key = {});
