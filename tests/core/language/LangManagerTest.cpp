/*
 * Checks how texts are found, filled and shortened once a LangManager has picked its language. The
 * fixture writes small packs into a temporary folder and puts that folder ahead of the game's own
 * resources. The language comes from the stored setting or, without one, from the phone, so a test
 * sets either before it makes the manager. Results are then read through _T, _TC, _TM and _N or
 * from gLanguage.
 */
#include "core/language/LangManager.h"

#include "base/Files.h"
#include "base/TemporaryFolder.h"
#include "core/messages/Questions.h"
#include "engine/Resources.h"
#include "engine/TestEngine.h"
#include "engine/device/LocalStore.h"
#include "game/lord/LordMessages.h"

#include <gtest/gtest.h>

namespace {

/// Packs of its own, found before those of the game.
class LangManagerTest : public testing::Test {
protected:
    LangManagerTest() {
        // Each pack has its own gap: English alone knows only_en, German has an empty text and
        // swaps the two places of cost, and French can't be parsed.
        write("langConfig_en.json", R"({"hello": "Hello", "cost": "{1} of {2}", "only_en": "English only"})");
        write("langConfig_de.json", R"({"hello": "Hallo", "empty": "", "cost": "{2}: {1}",
            "greet": "#lordname# <font color='#01a6c9'>#mark#</font>"})");
        write("langConfig_fr.json", "{broken");
        engine().resources().addRootInFront(folder.path());
    }

    void write(const std::string& name, const std::string& text) { files::write(folder / name, text); }
    void start(const std::string& language) {
        engine().machine().store.set("system_setting", R"({"langVersion":")" + language + R"("})");
        services.make<LangManager>();
    }

    // Members end in reverse order, so the folder outlives the engine that has it as a resource
    // root.
    TemporaryFolder folder;
    TestEngine test;
    Services services;
};

}  // namespace

TEST_F(LangManagerTest, FallsBackToEnglishKeyByKey) {
    start("de");
    EXPECT_EQ(_T("hello").text, "Hallo");
    EXPECT_EQ(_T("only_en").text, "English only");
    // An empty translation counts as found; only a missing key goes on to English and then to the
    // key itself.
    EXPECT_EQ(_T("empty").text, "");
    EXPECT_EQ(_T("no_such_key {1}", 5).text, "no_such_key {1}");
    // German has "{2}: {1}", so the second argument comes first. An inserted "{1}" isn't filled
    // again, or this would read "3: 3".
    EXPECT_EQ(_T("cost", 3, "{1}").text, "{1}: 3");
    EXPECT_EQ(_TC("hello").text, "Hallo:");
}

TEST_F(LangManagerTest, FillsTokensAndLeavesColoursAlone) {
    start("de");
    // Nobody answers for the lord's name yet, so its token stays whole, while mark merely loses
    // its signs. The single # of the colour must not pair up with the one before mark.
    EXPECT_EQ(_T("greet").text, "#lordname# <font color='#01a6c9'>mark</font>");

    Scope lord;
    std::string name;
    services.make<Questions>().answer<LordName>(lord, [&](const LordName&) { return name; });
    EXPECT_EQ(_T("greet").text, "#lordname# <font color='#01a6c9'>mark</font>") << "he has none yet";
    name = "#Ana#";
    // The signs in the name survive, as an inserted name isn't searched for tokens.
    EXPECT_EQ(_T("greet").text, "#Ana# <font color='#01a6c9'>mark</font>");
}

TEST_F(LangManagerTest, NamesInRichTextAreNeverMarkup) {
    start("de");
    Scope lord;
    services.make<Questions>().answer<LordName>(lord, [](const LordName&) { return std::string("<br/>"); });
    // Only what is inserted gets escaped; the font tag of the pack itself stays markup.
    EXPECT_EQ(_TM("greet").text, "&lt;br/&gt; <font color='#01a6c9'>mark</font>");
    EXPECT_EQ(_TM("cost", "<b>", 2).text, "2: &lt;b&gt;");
}

TEST_F(LangManagerTest, CodesWithoutAReadablePackEndInEnglish) {
    for (const char* code : {"ja", "", "../en", "zh-CN"}) {
        Services inner;
        engine().machine().store.set("system_setting", std::string(R"({"langVersion":")") + code + R"("})");
        inner.make<LangManager>();
        // The manager has to report the language it ended in, not the code that was stored.
        EXPECT_EQ(gLanguage->getNowLang(), "en") << code;
        EXPECT_EQ(_T("hello").text, "Hello") << code;
    }
}

TEST_F(LangManagerTest, FollowsTheDeviceUntilThePlayerChooses) {
    const std::tuple<const char*, const char*, const char*> cases[] = {{"android", "zh-HK", "zh_tw"},
                                                                       {"android", "ko", "ko"},
                                                                       {"ios", "pt-BR", "pt"},
                                                                       {"ios", "zh-TW", "en"}};
    for (const auto& [system, speaks, language] : cases) {
        // Nothing is stored in this test, so the phone decides. The system counts too: Chinese has
        // a language on android here but ends in English on ios.
        test.phone.kind = system;
        test.phone.speaks = speaks;
        Services inner;
        inner.make<LangManager>();
        EXPECT_EQ(gLanguage->getNowLang(), language) << speaks;
    }
}

TEST_F(LangManagerTest, ABrokenUpdateLeavesThePackagedCopy) {
    start("fr");
    // The folder in front holds only the broken French pack, so this text comes from the game's
    // copy behind it.
    EXPECT_EQ(_T("word_cancel").text, "Annuler");
}

TEST_F(LangManagerTest, AWholeEnglishPackReplacesTheFilesOfTheFeatures) {
    start("en");
    EXPECT_TRUE(gLanguage->hasKey("hello"));
    // The whole pack isn't merged with the files of the features, so a key it lacks is simply
    // unknown.
    EXPECT_FALSE(gLanguage->hasKey("word_ok"));
}

TEST_F(LangManagerTest, WithoutAReadableWholePackEachFeatureHasItsNewestReadableFile) {
    write("langConfig_en.json", "{broken");
    write("lang/en/common.json", "{broken");
    write("lang/en/city.json", R"({"build_name_B1": "Keep"})");
    // These files were written after the folder became a root, hence the rebuild before the
    // manager reads.
    engine().resources().rebuild();
    start("en");
    EXPECT_EQ(_T("word_ok").text, "OK");
    EXPECT_EQ(_T("build_name_B1").text, "Keep");
}

TEST_F(LangManagerTest, ShortensNumbers) {
    start("en");
    // Below a thousand the fraction is cut. The unit is chosen before rounding, so 999999 gives
    // 1000.0k and not 1.0M, and G is the last unit, so 5e12 gives 5000.0G.
    const std::pair<double, const char*> cases[] = {
        {999.9, "999"}, {-5000, "-5000"},  {1000, "1.0k"},  {9999, "10.0k"},   {999999, "1000.0k"},
        {1e6, "1.0M"},  {1234567, "1.2M"}, {2.5e9, "2.5G"}, {5e12, "5000.0G"},
    };
    for (const auto& [number, text] : cases) EXPECT_EQ(_N(number).text, text);
    EXPECT_EQ(_N("none").text, "none");
    EXPECT_EQ(gLanguage->convertNumberWithOutPoint(999999), "999k");
}
