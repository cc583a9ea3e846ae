// Who may know whom. ARCHITECTURE.md gives the reasons for the four rules that this test holds.

#include "Sources.h"
#include "base/Text.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace {

using Names = std::vector<std::string_view>;

/// From the lowest to the highest.
const Names floors = {"base", "engine", "core", "ui", "net", "game"};
/// The folders that stand beside the floors, and what each may include besides itself.
const std::map<std::string_view, Names> besideTheFloors = {
    {"battle", {"base"}}, {"localserver", {"base", "battle"}}, {"tools", {"base", "battle"}}};

/// The folders of src/game, from the earliest to the latest. The order may change where that saves messages.
const Names features = {"redtips", "general",  "login", "update",        "platform",  "settings", "notices",
                        "buffs",   "items",    "vip",   "shop",          "hero",      "lord",     "city",
                        "army",    "research", "wall",  "cityfunctions", "formation", "stage",    "world",
                        "mail",    "chat",     "rank",  "guild",         "task",      "camelot",  "campaign",
                        "arena",   "activity", "gifts", "guide",         "hud",       "gm"};

// These endings make a header a vocabulary only inside a feature and outside its views; elsewhere
// they mean nothing.
const Names vocabularyEndings = {"Messages.h", "Table.h", "Tables.h", "Records.h", "Enums.h"};
/// The beginnings of library headers that are too heavy to show in one of ours.
const Names heavyLibraries = {"SDL",  "GLES",     "ft2build", "freetype", "hb",
                              "curl", "simdjson", "sqlite3",  "png"};

/// The size of the list for a name that it lacks.
std::size_t placeIn(const Names& names, std::string_view name) {
    // A missing name thus counts as higher than all in the list. That is how offenceOfFloor
    // refuses "battle" to ui: its place is 6, and ui has 3.
    return std::ranges::find(names, name) - names.begin();
}
bool holds(const Names& names, std::string_view name) { return placeIn(names, name) < names.size(); }

/// What a path below src/ says about its file.
struct Address {
    // Expects the path without "src/". "game/guild/views/A.cpp" gives the top "game" and the
    // feature "guild"; "game/Game.cpp" has only two parts and so no feature.
    explicit Address(std::string_view path) {
        const std::vector<std::string> parts = text::split(path, '/');
        if (parts.size() > 1) top = parts[0];
        if (parts.size() > 2 && top == "game") feature = parts[1];
        // The folder may lie at any depth, as in "game/guild/help/views/B.h".
        isView = path.find("/views/") != path.npos;
        // Needs isView and feature, so it is set after them. A BTable.h below views/ is a view and
        // no vocabulary.
        isVocabulary = !feature.empty() && !isView &&
                       std::ranges::any_of(vocabularyEndings, [&](auto end) { return path.ends_with(end); });
    }

    std::string top;      ///< empty for main.cpp
    std::string feature;  ///< empty outside the features
    bool isView, isVocabulary;
};

// Expects two different tops; offenceOfLine lets files under the same top pass before it gets
// here.
std::string offenceOfFloor(const Address& file, const Address& included) {
    if (const auto beside = besideTheFloors.find(file.top); beside != besideTheFloors.end())
        return holds(beside->second, included.top) ? ""
                                                   : "rule 1: " + file.top + " does not see " + included.top;
    // Of the floors, only game sees battle. This has to come before the comparison, which would
    // refuse a folder that is no floor.
    if (file.top == "game" && included.top == "battle") return {};
    // From net, ui is allowed, as 3 < 4; from core it is not, as 3 < 2 fails.
    if (placeIn(floors, included.top) < placeIn(floors, file.top)) return {};
    return "rule 1: " + included.top + " is not below " + file.top +
           ". Ask or tell a struct that stands on the lower floor, and let the higher one answer";
}

// Both files lie under game, and the including one belongs to a feature. The order of the checks
// matters: each one relies on the cases that those before it have settled.
std::string offenceOfFeature(const Address& file, const Address& included) {
    if (included.feature.empty()) return "rule 1: Game and Session stand above all features";
    // Vocabulary is open to all features, also to earlier ones, so this comes before the question
    // of order.
    if (included.isVocabulary) return {};
    // What is included is no vocabulary here, so even a plain header of the same feature is
    // refused.
    if (file.isVocabulary)
        return "rule 2: of features, a vocabulary header includes only *Messages.h, *Table(s).h, *Records.h "
               "and *Enums.h";
    // Holds within one feature, too, and for views of earlier ones. After the comparison of places
    // these would slip through.
    if (!file.isView && included.isView)
        return "rule 3: state never includes a file of views/. Let the view hear a Signal, or answer a "
               "question";
    // Equal places pass, so a feature may include its own files.
    if (placeIn(features, included.feature) <= placeIn(features, file.feature)) return {};
    if (!file.isView)
        return "rule 3: " + included.feature + " comes after " + file.feature +
               ". Ask or tell a struct of its messages";
    if (included.isView)
        return "rule 4: " + included.feature + " comes after " + file.feature +
               ". Reach its views with openView, _GSN or importClass";
    // What remains is a view that includes the state of a later feature, which is allowed.
    return {};
}

/// Why the line is forbidden; empty when it is allowed. `named` has its quotes or angle brackets.
std::string offenceOfLine(std::string_view path, const Address& file, std::string_view named) {
    if (named.starts_with("FT_")) return {};  // FreeType names its headers by macros
    // Takes what lies between the delimiters: of "ui/B.h" with its quotes, the six characters from
    // 1 up to the closing quote at 7. A remark behind it is ignored.
    const std::string_view name = named.substr(1, named.find_first_of("\">", 1) - 1);
    const Address included(name);
    // An include that begins with one of our folders is held to the rules even in angle brackets,
    // so <ui/B.h> doesn't get round them.
    const bool isOurs = holds(floors, included.top) || besideTheFloors.contains(included.top);
    if (named.starts_with('<')) {
        const bool isHeavy =
            std::ranges::any_of(heavyLibraries, [&](auto start) { return name.starts_with(start); });
        // Only headers are refused here, because whatever they include reaches each file that
        // includes them.
        if (isHeavy && path.ends_with(".h"))
            return "a library shows in a header. Include it in the .cpp file";
        if (included.top == "net" || !isOurs) return {};  // the system has a folder "net" too
    }
    // The dots are refused because the address looks only at the beginning: "core/../ui/B.h" would
    // count as a file of core.
    if (!isOurs || name.find("..") != name.npos) return "an include line names its file from src/";
    // A file that lies directly in src/ stands above the floors and may include any of our
    // folders.
    if (file.top.empty()) return {};
    if (file.top != included.top) return offenceOfFloor(file, included);
    // Under one top, only files of a feature have further rules; Game.cpp may include any feature.
    return file.feature.empty() ? "" : offenceOfFeature(file, included);
}

// The path has to begin with "src/", whose length is cut off unchecked. The result has one entry
// for each forbidden line, or a single one when the file's own folder is unknown.
std::vector<std::string> offencesIn(const Source& source) {
    const std::string_view path = std::string_view(source.path).substr(std::string_view("src/").size());
    const Address file(path);
    if (!file.top.empty() && !holds(floors, file.top) && !besideTheFloors.contains(file.top))
        return {source.path + ": " + file.top + " is no floor"};
    // After this the file's feature has a real place in the list, which the comparison in
    // offenceOfFeature needs.
    if (!file.feature.empty() && !holds(features, file.feature))
        return {source.path + ": give " + file.feature +
                " its place among the features in tests/IncludesTest.cpp"};

    constexpr std::string_view directive = "#include ";
    std::vector<std::string> offences;
    const std::string_view text = source.text;
    for (auto at = text.find(directive); at != text.npos; at = text.find(directive, at + 1)) {
        // Counts a directive only at the beginning of a line, so that one in the middle of a
        // remark or string is passed over.
        if (at > 0 && text[at - 1] != '\n') continue;
        const auto start = at + directive.size();
        // On a last line without a line break, find gives npos, and substr then takes all that is
        // left.
        const std::string_view named = text.substr(start, text.find('\n', start) - start);
        if (const std::string offence = offenceOfLine(path, file, named); !offence.empty())
            offences.push_back(text::of(source.path, " includes ", named, "\n    ", offence));
    }
    return offences;
}

/// The linker does not complain of these: it takes one definition's functions for both.
std::vector<std::string> typesDefinedTwice(const std::vector<Source>& sources) {
    // Maps each type to the first file that defines it. try_emplace leaves that entry alone, so a
    // third definition is reported against the first one as well.
    std::map<std::string, std::string> homes;
    std::vector<std::string> twice;
    for (const Source& source : sources)
        for (const std::string& type : globalTypesOf(tokensOf(source.text)))
            if (const auto [home, isNew] = homes.try_emplace(type, source.path); !isNew)
                twice.push_back(text::of(type, " is defined in ", home->second, " and in ", source.path));
    return twice;
}

}  // namespace

TEST(Includes, KeepToTheFloorsAndToTheOrderOfTheFeatures) {
    const std::vector<Source> sources = readSources("src");
    // An empty list would let the loop pass without a single check.
    ASSERT_FALSE(sources.empty());
    for (const Source& source : sources)
        for (const std::string& offence : offencesIn(source)) ADD_FAILURE() << offence;
}

TEST(Includes, NoGlobalTypeIsDefinedTwice) {
    std::vector<Source> sources = readSources("src");
    // The tests come after src, so a type that both define is reported with the file in src as its
    // first home.
    std::ranges::move(readSources("tests"), std::back_inserter(sources));
    for (const std::string& twice : typesDefinedTwice(sources))
        ADD_FAILURE() << twice
                      << "\n    Use the one that is there, rename yours, or put it into an unnamed namespace";
}

// Each row gives a path below src/, the include with its delimiters, and a part of the expected
// message.
TEST(Includes, TheCheckNamesEachKindOfOffence) {
    const struct {
        const char *file, *included, *offence;  // no offence: the line is allowed
    } cases[] = {
        {"net/A.cpp", R"("ui/B.h")", nullptr},
        {"core/A.cpp", R"("ui/B.h")", "rule 1"},
        {"core/A.cpp", "<ui/B.h>", "rule 1"},
        {"ui/A.cpp", R"("game/lord/LordMessages.h")", "rule 1"},
        {"ui/A.cpp", R"("battle/B.h")", "rule 1"},
        {"battle/A.cpp", R"("engine/B.h")", "rule 1"},
        {"localserver/A.cpp", R"("battle/B.h")", nullptr},
        {"localserver/A.cpp", R"("core/B.h")", "rule 1"},
        {"game/stage/A.cpp", R"("battle/B.h")", nullptr},
        {"game/stage/A.cpp", R"("localserver/B.h")", "rule 1"},
        {"game/gm/A.cpp", R"("game/Session.h")", "rule 1"},
        {"game/Game.cpp", R"("game/gm/views/B.h")", nullptr},
        {"game/login/AMessages.h", R"("game/guild/help/BRecords.h")", nullptr},
        {"game/guild/ATable.h", R"("game/guild/B.h")", "rule 2"},
        {"game/guild/ATable.cpp", R"("game/login/B.h")", nullptr},
        {"game/login/A.cpp", R"("game/guild/B.h")", "rule 3"},
        {"game/guild/A.cpp", R"("game/guild/help/views/B.h")", "rule 3"},
        {"game/guild/A.cpp", R"("game/login/views/BTable.h")", "rule 3"},
        {"game/login/views/A.cpp", R"("game/guild/B.h")", nullptr},
        {"game/guild/views/A.cpp", R"("game/login/views/B.h")", nullptr},
        {"game/login/views/A.cpp", R"("game/guild/views/B.h")", "rule 4"},
        {"core/A.cpp", R"("core/../ui/B.h")", "from src/"},
        {"core/A.cpp", R"("B.h")", "from src/"},
        {"engine/A.cpp", "<curl/curl.h>", nullptr},
        {"engine/A.h", "<curl/curl.h>", "a library shows in a header"},
        {"game/pets/A.cpp", "<string>", "give pets its place"},
        {"helpers/A.cpp", "<string>", "helpers is no floor"},
    };
    for (const auto& [file, included, offence] : cases) {
        SCOPED_TRACE(text::of(file, " includes ", included));
        // The first line of the made-up text shows that a directive is also found further down.
        const auto found =
            offencesIn({text::of("src/", file), text::of("#pragma once\n#include ", included, '\n')});
        // ElementsAre with one matcher demands exactly one offence, so a line that broke two rules
        // at once would fail.
        if (offence)
            EXPECT_THAT(found, testing::ElementsAre(testing::HasSubstr(offence)));
        else
            EXPECT_THAT(found, testing::IsEmpty());
    }
}

TEST(Includes, TheCheckNamesATypeThatIsDefinedTwice) {
    // Both files below contain this text. If one of its types were counted, it would be defined
    // twice and appear as an extra entry.
    const std::string harmless = R"code(
        class Declared;
        enum class Opaque : std::uint8_t;
        template <> struct Reply<int> { struct Answer {}; };
        namespace { struct Own {}; }
        void act() { struct Local {}; say('{', 1'000, "\" struct Quoted {", R"x(" })x"); }
        // struct Remark {};
    )code";
    // Types are compared by their full names: shop::Row and the global Row don't clash, while
    // shop::Kind does, though only one is an enum class. The order is that of the second file,
    // where Kind precedes Gift.
    EXPECT_THAT(
        typesDefinedTwice({
            {"a.h", harmless + "struct Gift {}; namespace shop { enum class Kind { A }; struct Row {}; }"},
            {"b.cpp", harmless + "namespace shop { enum Kind { B }; } class Gift : Base {}; struct Row {};"},
        }),
        testing::ElementsAre("shop::Kind is defined in a.h and in b.cpp",
                             "Gift is defined in a.h and in b.cpp"));
}
