/*
 * Looks up the text of a refusal, shows it to the player and logs the same text with the command's
 * class name and the action.
 */
#include "net/http/HCommandBase.h"

#include "base/Log.h"
#include "base/TypeName.h"
#include "core/language/LangManager.h"
#include "ui/prompts/Prompts.h"

void HCommandBase::showRefusal(const std::string& action, const std::string& msg) const {
    const Finished text = _T(msg);
    showMsg(text);
    log::info("error ", className(*this), ":handleMsg ", action, " ", text);
}
