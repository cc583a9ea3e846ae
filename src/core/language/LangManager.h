#pragma once

#include "base/ByName.h"
#include "base/Text.h"
#include "base/Words.h"
#include "core/Services.h"

#include <memory>
#include <set>
#include <source_location>
#include <string>
#include <string_view>
#include <vector>

/// A text key, and where in the code it was asked for.
struct LangKey {
    template <class Text, class = std::enable_if_t<std::is_convertible_v<const Text&, std::string_view>>>
    LangKey(const Text& name, std::source_location place = std::source_location::current())
        : name(name), place(place) {}
    std::string_view name;
    std::source_location place;
};

/// Turns keys into the player's language. What the chosen pack lacks comes from the English one, and a key
/// that no pack has shows as it is.
class LangManager {
public:
    /// Chooses the language of the settings, else that of the device, and loads its pack.
    void init();
    /// Loads the pack of a language; falls back to English if it can't be read.
    void loadLangConfig(const std::string& code);
    /// The phone's language as one of the game's language codes.
    static std::string getDeviceLanguage();

    /// The text of a key, with the arguments put in for {1}, {2} … and names for tokens such as #lordname#.
    std::string getData(LangKey key, const std::vector<std::string>& arguments = {}) const;
    /// Like `getData`, for callers that may hold a finished text instead of a key.
    std::string trygetData(std::string_view key, const std::vector<std::string>& arguments = {}) const;
    /// Like `getData`, for rich text: arguments and names are escaped, so they show as written.
    std::string getMarkup(LangKey key, const std::vector<std::string>& arguments = {}) const;
    /// Like `getData`, but reads only the English pack.
    std::string getDefaultLangData(LangKey key, const std::vector<std::string>& arguments = {}) const;
    /// Whether the chosen pack has the key; the English pack is not consulted.
    bool hasKey(std::string_view key) const;

    const std::string& getNowLang() const { return langVersion_; }
    bool isSimplifiedChinese() const { return langVersion_ == "zh"; }
    /// The place of the current language in the list, from 1; 0 when it is not there.
    int bolMatchCurLang(const std::vector<std::string>& codes) const;
    /// Returns the current language if it is in the list, else the fallback.
    std::string find(const std::vector<std::string>& codes, std::string fallback = {}) const;

    /// Abbreviates a number with k, M or G: 1500 becomes "1.5k".
    std::string convertNumber(double number) const;
    std::string convertNumberWithOutPoint(double number) const;
    /// "novice_guide_%s.png" for the current language, or for the fallback when there is no such picture.
    std::string resourceOf(std::string_view pattern, std::string_view fallback = "en") const;

private:
    using Pack = ByName<std::string>;
    enum class Copies { All, Packaged };
    enum class Form { Plain, Markup };

    static std::shared_ptr<const Pack> readPack(std::string_view code, Copies copies = Copies::All);
    std::string getText(std::initializer_list<const Pack*> packs, LangKey key,
                        std::vector<std::string> arguments, Form form) const;
    void report(LangKey key, std::string_view trouble) const;

    std::string langVersion_;
    std::shared_ptr<const Pack> active_;
    std::shared_ptr<const Pack> english_;
    mutable std::set<std::string, std::less<>> reported_;  ///< keys; each is reported once
};

inline constexpr Service<LangManager> gLanguage;

/// The text of a key: `_T("language_Choice_tips2", name)`.
template <class... Arguments>
Finished _T(LangKey key, const Arguments&... arguments) {
    return {gLanguage->getData(key, {text::of(arguments)...})};
}
/// Like `_T`, for rich text; see `getMarkup`.
template <class... Arguments>
Finished _TM(LangKey key, const Arguments&... arguments) {
    return {gLanguage->getMarkup(key, {text::of(arguments)...})};
}
/// Like `_T`, with the arguments in a list, as server messages bring them.
inline Finished _T_A(LangKey key, const std::vector<std::string>& arguments) {
    return {gLanguage->getData(key, arguments)};
}
template <class... Arguments>
Finished _TC(LangKey key, const Arguments&... arguments) {
    return {_T(key, arguments...).text + ":"};
}
template <class... Arguments>
Finished _TB(LangKey key, const Arguments&... arguments) {
    return {"(" + _T(key, arguments...).text + ")"};
}
template <class... Arguments>
Finished _TQ(LangKey key, const Arguments&... arguments) {
    return {"\"" + _T(key, arguments...).text + "\""};
}
/// The markup for words: finished text passes unescaped, so it may hold markup of its own.
std::string markupOf(const Words& words);
inline Finished _N(double number) { return {gLanguage->convertNumber(number)}; }
/// Abbreviates outside text if it is a number, and returns it unchanged otherwise.
Finished _N(std::string_view number);
inline std::string _S(std::string_view pattern, std::string_view fallback = "en") {
    return gLanguage->resourceOf(pattern, fallback);
}
