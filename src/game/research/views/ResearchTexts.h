#pragma once

#include "base/Text.h"
#include "core/language/LangManager.h"

#include <string>

inline Finished technologyName(const std::string& id) { return _T("technology_name_" + id); }
/// What the levels up to this one give.
inline Finished technologyEffect(const std::string& id, int lv) {
    return _T(text::of("technology_tips_", id, "_", lv));
}
