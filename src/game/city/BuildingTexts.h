#pragma once

#include "core/language/LangManager.h"

#include <string>

inline Finished buildingName(const std::string& build_id) { return _T("build_name_" + build_id); }
inline Finished buildingExplanation(const std::string& build_id) { return _T("castle_explain_" + build_id); }

/// "Farm Lv.3"
inline Finished withLevel(const Finished& name, int lv) {
    return {text::of(name.text, " ", _T("Lv_tips").text, lv)};
}
