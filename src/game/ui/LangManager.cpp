/*
 * Holds the texts of the current language and makes from a key the text that the player sees. At
 * start init reads the English pack and then the chosen one; lookups ask the chosen pack first and
 * English second. A text that is found goes through finish, which puts in tokens and then
 * arguments. The same object shortens large numbers and picks pictures by language. Until a pack
 * is loaded, trygetData gives empty texts.
 */
#include "game/ui/LangManager.h"

#include "base/Files.h"
#include "base/Json.h"
#include "base/Log.h"
#include "engine/Engine.h"
#include "engine/LocalStore.h"
#include "engine/Phone.h"
#include "engine/Pictures.h"
#include "engine/Resources.h"
#include "game/core/Questions.h"
#include "game/lord/LordMessages.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <cmath>
#include <cstdio>

namespace {

constexpr std::string_view english = "en";
constexpr std::array<const char*, 4> units = {"", "k", "M", "G"};

// "en-US" becomes "en". Codes that start with "zh" are exempt from the cut, or the "zh_tw" set
// just before would end as "zh".
std::string deviceLanguage(const Phone& phone) {
    std::string code = phone.language();
    if (phone.system() == "android" && (code == "zh-TW" || code == "zh-HK" || code == "zh-MO"))
        code = "zh_tw";
    log::info("用户设备语言:", code);
    if (code.size() > 2 && !code.starts_with("zh")) {
        log::info("获取语言超过2个字符，取缩写", code, " ", code.substr(0, 2));
        code.resize(2);
    }
    return code;
}

/// Two codes of older versions have no pack of their own any more.
std::string packOf(const std::string& code) { return code == "cn" || code == "zh_cn" ? "zh" : code; }

// The cast is needed because bytes of UTF-8 text can be negative as plain char, and isalnum is
// undefined for those.
bool isWordCharacter(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; }

/// What stands for a token; an empty one stays in the text until there is a name to show.
std::optional<std::string> convertWord(std::string_view word) {
    if (word == "lordname") return ask(LordName{});
    // Any other word only loses its two '#': "#abc#" becomes "abc".
    return std::string(word);
}

/// A token is one word between two '#'. The '#' of a colour in the markup opens none.
std::string withTokens(const std::string& text) {
    std::string out;
    // Everything before `done` is already in `out`. In "Hi #lordname#!" the token opens at 3 and
    // closes at 12, so "Hi " and the name are appended, `done` becomes 13, and the last line adds
    // "!".
    std::size_t done = 0;
    for (std::size_t open = text.find('#'); open != std::string::npos; open = text.find('#', open + 1)) {
        std::size_t close = open + 1;
        while (close < text.size() && isWordCharacter(text[close])) ++close;
        // The word must have at least one character and end right at a '#'. Otherwise the search
        // goes on behind the opening one, and the text stays as it is.
        if (close == open + 1 || close == text.size() || text[close] != '#') continue;
        if (const auto name = convertWord(std::string_view(text).substr(open + 1, close - open - 1))) {
            out.append(text, done, open - done).append(*name);
            done = close + 1;
        }
        // Continues behind the closing '#', which must not open the next token: "#a#b#" gives
        // "ab#".
        open = close;
    }
    return out.append(text, done);
}

struct Scaled {
    double number;
    const char* unit;
};
// 1500000 is divided twice and gives 1.5 and "M". The bound on `unit` stops at the last entry, so
// 5000000000000 stays 5000 with "G".
Scaled scaled(double number) {
    std::size_t unit = 0;
    for (; number >= 1000 && unit + 1 < units.size(); ++unit) number /= 1000;
    return {number, units[unit]};
}

std::string cutToWhole(double number) { return text::ofNumber(std::trunc(number)); }

}  // namespace

// English has to be read before loadLangConfig, which falls back to it. The device is asked, and
// its language logged, even when the settings name one, since the argument of value_or is
// evaluated first.
void LangManager::init() {
    const Machine& machine = engine().machine();
    const JsonResult settings = readJson(machine.store.text("system_setting").value_or("{}"));
    const std::string code = settings.data["langVersion"].asText().value_or(deviceLanguage(machine.phone));
    english_ = readPack(std::string(english));
    log::info("游戏设置语言:", code);
    loadLangConfig(code);
}

// An empty code means English. langVersion_ takes the code of the pack, not the one passed in:
// "zh_cn" is kept as "zh", which isSimplifiedChinese compares with. Both members change together,
// so the name always fits the texts, and English shares the pack that init read.
void LangManager::loadLangConfig(std::string code) {
    code = packOf(code.empty() ? std::string(english) : code);
    if (code != english) {
        if (auto pack = readPack(code)) {
            active_ = std::move(pack);
            langVersion_ = code;
            return;
        }
        log::info("初始化语言包失败,加载本地默认语言包");
    }
    active_ = english_;
    langVersion_ = english;
}

/// An update may have brought a newer copy, which is found first. One that can't be read counts as absent.
std::shared_ptr<const LangManager::Pack> LangManager::readPack(const std::string& code) const {
    for (const std::string& path : engine().resources().findAll(text::of("langConfig_", code, ".json"))) {
        const JsonResult file = readJson(files::read(path).value_or(""));
        if (!file || !file.data.isMap()) {
            log::warn("语言文件有语法错误 ", path, "\n", file.error);
            continue;
        }
        auto pack = std::make_shared<Pack>();
        for (const auto& [key, value] : file.data.entries()) pack->emplace(key, value.text());
        return pack;
    }
    return nullptr;
}

// Tokens come first, so a "#word#" inside an argument, such as a name typed by a player, is shown
// as it came.
std::string LangManager::finish(const std::string& text, const std::vector<std::string>& arguments) const {
    return text::fill(withTokens(text), arguments);
}

// A missing key comes back unchanged, without tokens or arguments being put in. When English is
// the current language, both pointers lead to the same pack and the second search finds nothing
// new.
std::string LangManager::trygetData(std::string_view key, const std::vector<std::string>& arguments) const {
    if (!active_) {
        log::warn("无法读取语言包");
        return {};
    }
    const std::string name(key);
    for (const Pack* pack : {active_.get(), english_.get()}) {
        if (!pack) continue;
        if (const auto found = pack->find(name); found != pack->end())
            return finish(found->second, arguments);
    }
    return name;
}

std::string LangManager::getData(std::string_view key, const std::vector<std::string>& arguments) const {
    if (key.empty()) return {};
    std::string text = trygetData(key, arguments);
    // trygetData returns the key itself for a miss, so equality is the sign of one. An entry whose
    // text equals its key is logged too.
    if (text == key) log::info("cannot find key [", key, "]");
    return text;
}

// Empty without an English pack; a missing key comes back as it is and is not logged.
std::string LangManager::getDefaultLangData(std::string_view key,
                                            const std::vector<std::string>& arguments) const {
    if (!english_) return {};
    const auto found = english_->find(std::string(key));
    return found == english_->end() ? std::string(key) : finish(found->second, arguments);
}

bool LangManager::hasKey(std::string_view key) const {
    return active_ && active_->contains(std::string(key));
}

// With "en" current, {"zh", "en"} gives 2. Counting from 1 lets the result also serve as a yes or
// no.
int LangManager::bolMatchCurLang(const std::vector<std::string>& codes) const {
    const auto found = std::find(codes.begin(), codes.end(), langVersion_);
    return found == codes.end() ? 0 : static_cast<int>(found - codes.begin()) + 1;
}

// Below 1000 the fraction is dropped and no unit is added: 999.9 is "999". Above that one decimal
// is rounded, so 1560 is "1.6k".
std::string LangManager::convertNumber(double number) const {
    if (number < 1000) return cutToWhole(number);
    const auto [value, unit] = scaled(number);
    char digits[64];
    std::snprintf(digits, sizeof digits, "%.1f", value);
    return std::string(digits) + unit;
}

// Cuts instead of rounding: 1960 is scaled to 1.96 and shows as "1k".
std::string LangManager::convertNumberWithOutPoint(double number) const {
    const auto [value, unit] = scaled(number);
    return cutToWhole(value) + unit;
}

// Only the name for the current language is looked up. The fallback name is returned without a
// check that it exists.
std::string LangManager::resourceOf(std::string_view pattern, std::string_view fallback) const {
    std::string name = text::replaced(pattern, "%s", langVersion_);
    if (engine().pictures().has(name) || engine().resources().has(name)) return name;
    std::string other = text::replaced(pattern, "%s", fallback);
    log::info("cannot find Language res :", name, " used :", other);
    return other;
}

Finished _N(std::string_view number) {
    // The value is a number by now, so this calls the overload for double and not this function
    // again.
    if (const auto value = text::toNumber(number)) return _N(*value);
    log::info("number convert error:", number);
    return {std::string(number)};
}
