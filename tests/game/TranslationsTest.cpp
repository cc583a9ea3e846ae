// The screens that a player meets first, in made-up translations of every text: the game's own packs are
// short.

#include "base/Files.h"
#include "base/Json.h"
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/TestDisplay.h"
#include "game/ScreenList.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cctype>
#include <cmath>

namespace {

struct Tongue {
    // Becomes part of a file name, the saved setting and the name of the test, so it may hold only
    // letters and digits.
    const char* code;
    // Strings and not characters, as each sign takes several bytes in UTF-8.
    std::vector<std::string> signs;  ///< in the place of the letters; none keeps them
    float length;                    ///< of a word, in signs for each letter
    // Without blanks a text runs on as one piece, which tries how labels break lines between
    // signs.
    bool hasBlanks = true;
};
// GoogleTest finds this by the type's namespace and prints the code instead of the bytes of the
// struct.
void PrintTo(const Tongue& tongue, std::ostream* out) { *out << tongue.code; }

const Tongue tongues[] = {
    {"de", {}, 1.6f},
    {"ru", {"о", "а", "и", "н", "т", "с", "р", "в", "л", "к", "м", "д", "п", "ы", "ж"}, 1.13f},
    {"th", {"ก", "า", "น", "ร", "อ", "ม", "ส", "ว", "ง", "ท"}, 0.9f, false},
    {"zh", {"的", "城", "王", "国", "战", "士", "金", "木", "石", "铁", "军", "学"}, 0.35f, false},
};

// The same word always gives the same signs, so a failure can be repeated. "Level" in "de" has 5 *
// 1.6 = 8 letters and becomes "Levelnen"; in "zh" it has 1.75, rounded to 2 signs.
std::string translatedWord(const std::string& word, const Tongue& tongue) {
    // Short words would otherwise vanish: one letter at 0.35 rounds to 0.
    const auto length =
        std::max(std::size_t(std::lround(float(word.size()) * tongue.length)), std::size_t(1));
    std::string out;
    for (std::size_t i = 0; i < length; ++i)
        out += tongue.signs.empty() ? std::string(1, i < word.size() ? word[i] : "en"[i % 2])
                                    : tongue.signs[(word[i % word.size()] + i) % tongue.signs.size()];
    return out;
}

/// Markup, places for arguments and tokens stay.
std::string translated(const std::string& text, const Tongue& tongue) {
    constexpr std::pair<char, char> kept[] = {{'{', '}'}, {'<', '>'}, {'#', '#'}, {'&', ';'}};
    std::string out, word;
    // Also empties the word, so that the next one starts afresh.
    const auto endWord = [&] { out += word.empty() ? "" : translatedWord(std::exchange(word, {}), tongue); };
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (std::isalpha(static_cast<unsigned char>(text[i]))) {
            word += text[i];
            continue;
        }
        endWord();
        const auto* quote = std::ranges::find(kept, text[i], &std::pair<char, char>::first);
        // An opening sign that is never closed counts as ordinary text. In "{1} gold" the place is
        // copied whole and only "gold" is translated.
        const auto close = quote == std::end(kept) ? text.npos : text.find(quote->second, i + 1);
        if (close != text.npos) {
            out += text.substr(i, close + 1 - i);
            i = close;
        } else if (text[i] != ' ' || tongue.hasBlanks) {
            out += text[i];
        }
    }
    // A text may end in a letter, and its last word is still waiting then.
    endWord();
    return out;
}

// Starts from the English files, so the pack has the same keys and differs in its texts alone.
Data translation(const Tongue& tongue) {
    Data pack = Data::map();
    for (const std::string& file : engine().resources().list("lang/en/"))
        readJson(engine().resources().read(file).value_or(""))
            .data.each([&](std::string_view key, const Data& text) {
                pack.set(key, translated(text.text(), tongue));
            });
    return pack;
}

constexpr const char* firstScreens[] = {
    "CityScene",      "LordMainView", "HeroBrowseView", "HeroMainView", "BagView",  "BuildLvUpCommonView",
    "CastleInfoView", "MailMainView", "GuildListView",  "GuildView",    "ShopView", "LordDetailView"};

class Translations : public testing::TestWithParam<Tongue> {};

}  // namespace

TEST_P(Translations, FitIntoTheScreensThatAPlayerMeetsFirst) {
    // Made before the game, so that the game already starts at this size.
    TestDisplay display{960, 640};
    TestGame game;
    // The pack and the setting are written between two runs of the game: the first provides the
    // writable folder, and the restarted one boots with the new language.
    files::write(engine().writableFolder() + "/update/res/langConfig_" + GetParam().code + ".json",
                 writeJson(translation(GetParam())));
    game.store.set("system_setting", std::string(R"({"langVersion": ")") + GetParam().code + "\"}");
    game.restart();
    // Without this check a pack that was not loaded would go unnoticed, and the test would judge
    // the default texts.
    ASSERT_NE(_T("word_LORD").text, gLanguage->getDefaultLangData("word_LORD"));
    loginForScreens(game);
    for (const char* name : firstScreens) {
        SCOPED_TRACE(name);
        for (const ListedScreen& screen : allScreens(name)) {
            // The list may hold other screens too; the name has to match exactly.
            if (screen.name != name) continue;
            enterScene(game, screen.smallScene);
            const auto close = screen.open();
            // Lets the screen come to rest, since parts still sliding in could count as off the
            // screen.
            game.pass(1s);
            // The code in the name keeps the saved pictures of the tongues apart.
            expectSoundScreen(game, std::string(name) + "_" + GetParam().code);
            // Some screens give nothing to close them with.
            if (close) close();
            game.pass(0.1s);
        }
    }
}

// The prefix is left empty because it would put a slash into the suite's name, which is also used
// in the file names of saved pictures.
INSTANTIATE_TEST_SUITE_P(, Translations, testing::ValuesIn(tongues),
                         [](const auto& tongue) { return std::string(tongue.param.code); });
