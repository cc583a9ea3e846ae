/*
 * Answers the tutorial questions by asking other features; without an answer the tutorial counts
 * as over and not leading.
 */
#include "core/player/GuideState.h"

#include "core/LorwickConfig.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"

bool isGuideOver() { return ask(IsGuideTaskOver{}).value_or(true); }

bool isGuideFinished() { return SKIP_GUIDE || ask(IsGuideTaskFinish{}).value_or(true); }

bool isGuideLeading() { return !isGuideFinished() && ask(LeadsThePlayer{}).value_or(false); }
