/*
 * Loads language packs and turns text keys into the words on screen. `init` reads the English pack
 * and then the chosen one, and the text getters pass both, or English alone, to `getText`. It
 * takes the first pack that has the key, replaces tokens, and then fills in the arguments. The
 * remaining methods match language codes, shorten numbers and choose pictures by language, relying
 * on the code that `loadLangConfig` settled on.
 */
#include "core/language/LangManager.h"

#include "base/Files.h"
#include "base/Json.h"
#include "base/Log.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/device/LocalStore.h"
#include "engine/device/Phone.h"
#include "engine/drawing/Pictures.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <cmath>
#include <cstdio>

namespace {

constexpr std::string_view english = "en";
// The index is the number of divisions by 1000, so the order matters to `scaled`.
constexpr std::array<const char*, 4> units = {"", "k", "M", "G"};

// In bytes, 8 MiB for a single file.
constexpr std::size_t largestPack = 8u << 20;

/// A code becomes part of a file name.
bool isCode(std::string_view text) {
    // Dots, slashes and digits are refused, so a code can't name another folder. The cast is
    // needed because `isalpha` is undefined for negative values.
    return text.size() >= 2 && text.size() <= 10 && std::all_of(text.begin(), text.end(), [](char c) {
               return std::isalpha(static_cast<unsigned char>(c)) || c == '-' || c == '_';
           });
}

/// Two codes of older versions have no pack of their own any more.
std::string packOf(const std::string& code) { return code == "cn" || code == "zh_cn" ? "zh" : code; }

/// The texts of the first copy of a file that can be read; nothing without one. An update's copy comes first.
Data firstReadable(const std::vector<std::string>& paths) {
    for (const std::string& path : paths) {
        // An unknown size counts as 0, so such a path still goes on to the read below.
        if (files::size(path).value_or(0) > largestPack) {
            log::warn("the language pack is too large: ", path);
            continue;
        }
        // An unreadable file turns into an empty text, which isn't valid JSON, so the next path
        // gets its turn.
        const JsonResult file = readJson(files::read(path).value_or(""));
        if (file && file.data.isMap()) {
            log::info("更新语言包加载完毕 ", path);
            return file.data;
        }
        log::warn("语言文件有语法错误 ", path, "\n", file.error);
    }
    return {};
}

bool isWordCharacter(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; }

/// A token is one word between two '#'. The '#' of a colour in the markup opens none. The lord's stays as it
/// is until there is a name to show.
std::string withTokens(const std::string& text, const std::function<std::string(std::string)>& shown) {
    // `done` marks how far the input has been copied. Text between tokens is copied when a token
    // is replaced, and the rest at the end.
    std::string out;
    std::size_t done = 0;
    for (std::size_t open = text.find('#'); open != std::string::npos; open = text.find('#', open + 1)) {
        std::size_t close = open + 1;
        while (close < text.size() && isWordCharacter(text[close])) ++close;
        // No token here, so the search goes on from the next '#'. "#ff0000 Hi" stays as it is, and
        // in "##lordname#" the second '#' opens the token.
        if (close == open + 1 || close == text.size() || text[close] != '#') continue;
        const std::string word = text.substr(open + 1, close - open - 1);
        // Any other word stands for itself and only loses its signs: "#Merlin#" becomes "Merlin".
        const auto name = word == "lordname" ? ask(LordName{}) : word;
        if (name && !name->empty()) {
            out.append(text, done, open - done).append(shown(*name));
            done = close + 1;
        }
        // Steps over the closing '#', which would otherwise be taken for the opening of another
        // token.
        open = close;
    }
    return out.append(text, done);
}

/// A place such as {2} that nothing was given for.
bool hasPlace(std::string_view text) {
    for (std::size_t open = text.find('{'); open != text.npos; open = text.find('{', open + 1)) {
        // Needs at least one digit and then the brace: "{2}" counts, "{}" and "{name}" don't.
        const std::size_t close = text.find_first_not_of("0123456789", open + 1);
        if (close != text.npos && close > open + 1 && text[close] == '}') return true;
    }
    return false;
}

struct Scaled {
    double number;
    const char* unit;
};
Scaled scaled(double number) {
    std::size_t unit = 0;
    // 1500000 is divided twice and gives 1.5 with "M". The last unit takes whatever is left, so
    // 5e12 gives 5000 with "G". Negative numbers aren't divided.
    for (; number >= 1000 && unit + 1 < units.size(); ++unit) number /= 1000;
    return {number, units[unit]};
}

// Cuts towards zero, so 999.9 shows as 999 and not as 1000.
std::string cutToWhole(double number) { return text::ofNumber(std::trunc(number)); }

}  // namespace

std::string LangManager::getDeviceLanguage() {
    const Phone& phone = engine().machine().phone;
    std::string code = phone.language();
    // Three region codes for Traditional Chinese share one code here.
    if (phone.system() == "android" && (code == "zh-TW" || code == "zh-HK" || code == "zh-MO"))
        code = "zh_tw";
    log::info("用户设备语言:", code);
    // "en-US" becomes "en". Chinese codes stay whole, since their ending tells the variants apart.
    if (code.size() > 2 && !code.starts_with("zh")) {
        log::info("获取语言超过2个字符，取缩写", code, " ", code.substr(0, 2));
        code.resize(2);
    }
    return code;
}

void LangManager::init() {
    // Reads the stored record directly, so the `SystemSetting` service needn't exist yet. Both
    // names repeat those used there and have to change together.
    const JsonResult settings = readJson(engine().machine().store.text("system_setting").value_or("{}"));
    const auto chosen = settings.data["langVersion"].asText();
    const std::string code = chosen ? *chosen : getDeviceLanguage();
    // Has to come before `loadLangConfig`, which shares this pack when English is chosen and falls
    // back on it.
    english_ = readPack(english);
    log::info("游戏设置语言:", code);
    loadLangConfig(code);
}

void LangManager::loadLangConfig(const std::string& code) {
    // A code that can't be part of a file name counts as English.
    langVersion_ = isCode(code) ? packOf(code) : std::string(english);
    active_ = langVersion_ == english ? english_ : readPack(langVersion_);
    if (active_) return;
    log::info("初始化语言包失败,加载本地默认语言包");
    langVersion_ = english;
    // The packaged English files are tried before the pack from `init`, which may come from an
    // update. If both fail, `active_` stays null.
    active_ = readPack(english, Copies::Packaged);
    if (!active_) active_ = english_;
}

/// A packaged language is a folder with a file for each feature. An update may replace it as a whole, by one
/// file.
std::shared_ptr<const LangManager::Pack> LangManager::readPack(std::string_view code, Copies copies) {
    const Resources& resources = engine().resources();
    auto pack = std::make_shared<Pack>();
    const auto add = [&](const std::vector<std::string>& paths) {
        const Data texts = firstReadable(paths);
        texts.each([&](std::string_view key, const Data& text) { pack->emplace(key, text.text()); });
        return !texts.isNothing();
    };
    // Once this single file is read, the folder is not looked at, so texts the file lacks are not
    // taken from there.
    if (copies == Copies::All && add(resources.findAll(text::of("langConfig_", code, ".json")))) return pack;

    bool isRead = false;
    for (const std::string& file : resources.list(text::of("lang/", code))) {
        if (!file.ends_with(".json")) continue;
        auto paths = resources.findAll(file);
        // Copies from an update come first in the list, so the last one is the packaged copy.
        if (copies == Copies::Packaged) paths = {paths.back()};
        // One readable file is enough for a pack. `add` runs for every file, as `|=` doesn't stop
        // early.
        isRead |= add(paths);
    }
    return isRead ? pack : nullptr;
}

std::string LangManager::getText(std::initializer_list<const Pack*> packs, LangKey key,
                                 std::vector<std::string> arguments, Form form) const {
    if (key.name.empty()) return {};
    bool isRead = false;
    for (const Pack* pack : packs) {
        if (!pack) continue;
        isRead = true;
        const auto found = pack->find(key.name);
        if (found == pack->end()) continue;
        // Only arguments and names pass through this; the pack's own text keeps its markup.
        const auto shown = [form](std::string text) {
            return form == Form::Markup ? text::escaped(text) : std::move(text);
        };
        // Changing the arguments in place is fine because this branch returns, so none is escaped
        // twice.
        for (std::string& argument : arguments) argument = shown(std::move(argument));
        // Tokens go first, so a "#word#" inside an argument is left as it was given.
        const std::string text = text::fill(withTokens(found->second, shown), arguments);
        if (hasPlace(text)) report(key, "存在未解析的语言包:");
        return text;
    }
    // No pack at all gives an empty text, unlike a key that the packs merely lack.
    if (!isRead) {
        log::warn("无法读取语言包");
        return {};
    }
    report(key, "cannot find key");
    return std::string(key.name);
}

/// Once for each key, in builds for developers.
void LangManager::report([[maybe_unused]] LangKey key, [[maybe_unused]] std::string_view trouble) const {
#ifndef NDEBUG
    // Both kinds of trouble share this set, so a key is logged for whichever comes first.
    if (reported_.emplace(key.name).second)
        log::warn(trouble, " [", key.name, "] at file[", key.place.file_name(), "] function[",
                  key.place.function_name(), "] line[", key.place.line(), "]");
#endif
}

std::string LangManager::getData(LangKey key, const std::vector<std::string>& arguments) const {
    return getText({active_.get(), english_.get()}, key, arguments, Form::Plain);
}

std::string LangManager::getMarkup(LangKey key, const std::vector<std::string>& arguments) const {
    return getText({active_.get(), english_.get()}, key, arguments, Form::Markup);
}

std::string LangManager::getDefaultLangData(LangKey key, const std::vector<std::string>& arguments) const {
    return getText({english_.get()}, key, arguments, Form::Plain);
}

std::string LangManager::trygetData(std::string_view key, const std::vector<std::string>& arguments) const {
    // A text that is no key in either pack returns unchanged, without the report that `getData`
    // would make.
    const bool isKey = !active_ || hasKey(key) || (english_ && english_->contains(key));
    return isKey ? getData(key, arguments) : std::string(key);
}

bool LangManager::hasKey(std::string_view key) const {
    if (!active_) log::warn("cannot load table");
    return active_ && active_->contains(key);
}

int LangManager::bolMatchCurLang(const std::vector<std::string>& codes) const {
    const auto found = std::find(codes.begin(), codes.end(), langVersion_);
    return found == codes.end() ? 0 : static_cast<int>(found - codes.begin()) + 1;
}

std::string LangManager::find(const std::vector<std::string>& codes, std::string fallback) const {
    // The place counts from 1, so 0 can serve as "not in the list".
    return bolMatchCurLang(codes) ? langVersion_ : fallback;
}

std::string LangManager::convertNumber(double number) const {
    // Small and negative numbers only lose their fraction. From 1000 on there is one decimal, even
    // a zero: 2000 gives "2.0k".
    if (number < 1000) return cutToWhole(number);
    const auto [value, unit] = scaled(number);
    char digits[64];
    std::snprintf(digits, sizeof digits, "%.1f", value);
    return std::string(digits) + unit;
}

std::string LangManager::convertNumberWithOutPoint(double number) const {
    // 1999 gives "1k", as the rest is cut and not rounded.
    const auto [value, unit] = scaled(number);
    return cutToWhole(value) + unit;
}

std::string LangManager::resourceOf(std::string_view pattern, std::string_view fallback) const {
    const Resources& files = engine().resources();
    std::string name = text::replaced(pattern, "%s", langVersion_);
    std::string other = text::replaced(pattern, "%s", fallback);
    // A stand-in may be there for every language, and is worth less than the real picture of another.
    if (files.has(name) || (engine().pictures().has(name) && !files.has(other))) return name;
    log::info("cannot find Language res :", name, " used :", other);
    return other;
}

std::string markupOf(const Words& words) {
    // Unfinished words still hold a key, which is looked up without arguments.
    return words.isFinished() ? words.text() : gLanguage->getMarkup(words.text());
}

Finished _N(std::string_view number) {
    if (const auto value = text::toNumber(number)) return _N(*value);
    log::info("number convert error:", number);
    return {std::string(number)};
}
