#pragma once

#include "base/Words.h"
#include "game/lord/profile/ProfileRecords.h"

#include <functional>
#include <memory>
#include <vector>

class Node;
class ViewArguments;

/// The pages of another lord's profile, each 896 x 480. They show the answer as it came and ask for nothing.
namespace checkLord {

/// His figure, rating, statistics and titles, and the ways to reach him.
std::unique_ptr<Node> lordView(const ProfileLord& lord, std::function<void()> closeProfile);
/// His heroes, of whom there must be one; the first is selected.
std::unique_ptr<Node> heroView(std::vector<ProfileHero> heroes);
/// The mount that he rides, and what all his mounts give.
std::unique_ptr<Node> mountView(const ProfileMount& mounts);

/// "Attack" for "t_attack".
Finished nameOfLordAttribute(const std::string& attribute);

/// Opens the tip as soon as a finger comes down on the icon.
void explainOnTouch(Node& icon, ViewArguments tips);

}  // namespace checkLord
