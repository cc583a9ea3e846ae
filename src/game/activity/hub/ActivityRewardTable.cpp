/*
 * Loads the table of reward codes that the event cards show as icons.
 */
#include "game/activity/hub/ActivityRewardTable.h"

const ConfigTable<std::vector<std::string>> f_activity_reward{"f_activity_reward"};
