/*
 * Gives the commands a guarded way to change bound values and a common way to show a refusal.
 */
#include "game/net/HCommandBase.h"

#include "base/Log.h"
#include "base/TypeName.h"
#include "game/core/Prompts.h"
#include "game/ui/LangManager.h"

void HCommandBase::setBindDataValue(std::string_view key, Data value) {
    // A value that has become false can't be changed through here any more.
    if (const Data present = bindData_[key]; present && present != Data(false))
        bindData_.set(key, std::move(value));
}

void HCommandBase::showRefusal(const std::string& action, const std::string& msg) const {
    const Finished text = _T(msg);
    showMsg(text);
    log::info("error ", className(*this), ":handleMsg ", action, " ", text);
}
