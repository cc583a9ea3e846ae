/*
 * Passes the lord's number to the login as text and names the icon after it: 2001 gives
 * LordIcon_2001.png.
 */
#include "game/login/ChooseLord.h"

#include "base/Text.h"
#include "core/messages/Questions.h"
#include "game/guide/GuideMessages.h"
#include "game/lord/LordMessages.h"

void chooseLord(int lordId, Login::EnterGate gate) {
    tell(ForgetGuideSteps{});
    gLogin->initData(std::to_string(lordId), std::move(gate));
    tell(SetLordIcon{text::of("LordIcon_", lordId, ".png")});
}
