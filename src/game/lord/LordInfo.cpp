/*
 * Fetches the lord's record from the user's data anew at each call.
 */
#include "game/lord/LordInfo.h"

#include "core/player/User.h"

Data lordInfo() { return gUser->getModuleData("lordInfo"); }
