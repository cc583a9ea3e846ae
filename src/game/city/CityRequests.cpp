/*
 * Judges an answer by its msg: "success" passes, an empty one is logged, any other is shown as the
 * key of a text.
 */
#include "game/city/CityRequests.h"

#include "base/Log.h"
#include "ui/prompts/Prompts.h"

bool CityRequests::isAccepted(std::string_view action, const std::string& msg) {
    if (msg == "success") return true;
    if (msg.empty())
        log::warn(action, ": no answer");
    else
        showMsg(Words::key(msg));
    return false;
}
