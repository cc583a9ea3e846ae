#pragma once

#include "core/tables/ConfigTable.h"

#include <string>

/// A language, by its code.
struct LangRow {
    std::string name;   ///< the file name of its flag
    std::string image;  ///< its flag
};
extern const ConfigTable<LangRow> LANG_TBL;

/// Codes for which screens differ: `gLanguage->bolMatchCurLang({LANG_CONFIG::ZH, LANG_CONFIG::TW})`.
namespace LANG_CONFIG {
inline constexpr const char *EN = "en", *ZH = "zh", *TW = "zh_tw", *FR = "fr", *DE = "de", *IT = "it",
                            *ES = "es", *PT = "pt", *TR = "tr", *ID = "id";
}
