#pragma once

#include "game/camelot/CamelotMessages.h"

#include <functional>
#include <string>

/// Talks with a person of the city, who offers up to three tasks and takes back what is done. What they say
/// comes from the language packs. `onGetTask` hears of a task whose offer the player has listened to.
void talk(const std::string& npcId, std::function<void(const NpcTask&)> onGetTask);
/// The first page of it.
NpcDialogPage greetingOf(const std::string& npcId, std::function<void(const NpcTask&)> onGetTask);
void showNPCDlg(const std::string& npcId);
