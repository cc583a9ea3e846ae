#pragma once

#include "base/Text.h"
#include "base/Words.h"
#include "game/core/Services.h"

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

/// Turns keys into the player's language. What the chosen pack lacks comes from the English one, and a key
/// that no pack has shows as it is.
class LangManager {
public:
    /// Chooses the language of the settings, else that of the device, and loads its pack.
    void init();
    /// A code without a readable pack ends in English.
    void loadLangConfig(std::string code);

    /// With arguments in the places {1}, {2} … and names for tokens such as #lordname#.
    std::string getData(std::string_view key, const std::vector<std::string>& arguments = {}) const;
    /// For callers who may hold a ready text instead of a key.
    std::string trygetData(std::string_view key, const std::vector<std::string>& arguments = {}) const;
    /// From the English pack alone.
    std::string getDefaultLangData(std::string_view key,
                                   const std::vector<std::string>& arguments = {}) const;
    /// In the chosen pack; the English one is not asked.
    bool hasKey(std::string_view key) const;

    const std::string& getNowLang() const { return langVersion_; }
    bool isSimplifiedChinese() const { return langVersion_ == "zh"; }
    /// The place of the current language in the list, from 1; 0 when it is not there.
    int bolMatchCurLang(const std::vector<std::string>& codes) const;

    /// 1500 is "1.5k"; k, M and G.
    std::string convertNumber(double number) const;
    std::string convertNumberWithOutPoint(double number) const;
    /// "novice_guide_%s.png" for the current language, or for the fallback when there is no such picture.
    std::string resourceOf(std::string_view pattern, std::string_view fallback = "en") const;

private:
    using Pack = std::unordered_map<std::string, std::string>;

    std::shared_ptr<const Pack> readPack(const std::string& code) const;
    std::string finish(const std::string& text, const std::vector<std::string>& arguments) const;

    std::string langVersion_;
    std::shared_ptr<const Pack> active_;
    std::shared_ptr<const Pack> english_;
};

inline constexpr Service<LangManager> gLanguage;

/// The text of a key: `_T("language_Choice_tips2", name)`.
template <class... Arguments>
Finished _T(std::string_view key, const Arguments&... arguments) {
    return {gLanguage->getData(key, {text::of(arguments)...})};
}
/// With the arguments in a list, as server messages bring them.
inline Finished _T_A(std::string_view key, const std::vector<std::string>& arguments) {
    return {gLanguage->getData(key, arguments)};
}
template <class... Arguments>
Finished _TC(std::string_view key, const Arguments&... arguments) {
    return {_T(key, arguments...).text + ":"};
}
template <class... Arguments>
Finished _TB(std::string_view key, const Arguments&... arguments) {
    return {"(" + _T(key, arguments...).text + ")"};
}
template <class... Arguments>
Finished _TQ(std::string_view key, const Arguments&... arguments) {
    return {"\"" + _T(key, arguments...).text + "\""};
}
inline Finished _N(double number) { return {gLanguage->convertNumber(number)}; }
/// A text from outside: abbreviated when it is a number, else as it came.
Finished _N(std::string_view number);
inline std::string _S(std::string_view pattern, std::string_view fallback = "en") {
    return gLanguage->resourceOf(pattern, fallback);
}
