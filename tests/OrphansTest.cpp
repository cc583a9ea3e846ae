// No question is left hanging. A message that is sent and that nobody takes does nothing and says nothing, so
// each one must stand in tests/waiting.txt with the reason.
//
// The test reads the sources. It knows the structs of the *Messages.h headers, and follows one through a
// variable or through a helper function of the same file.

#include "Sources.h"
#include "base/Files.h"
#include "base/Text.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace {

const std::string waitingFile = "tests/waiting.txt";

using Names = std::set<std::string_view>;
/// The file of each message, by the message's name.
using Places = std::map<std::string, std::string, std::less<>>;

/// One way in which messages travel.
struct Channel {
    Names senders;
    Names takers;             ///< templates, which get the message as a type or as a sample
    std::string_view prefix;  ///< only messages that begin like this need a taker
    const char* howToTake;    ///< {1} is the message
};
const Channel channels[] = {
    {{"ask"}, {"answer"}, "", "answer it with gQuestions->answer<{1}>(scope(), ...)"},
    {{"tell"}, {"obey"}, "", "obey it with gQuestions->obey<{1}>(scope(), ...)"},
    {{"openView", "openViewEx", "openViewSeq"},
     {"ViewRow"},
     "",
     "give its view a ViewRow<View> row{\"path\", {1}{}}"},
    {{"importClass"}, {"WidgetRow"}, "", "give its widget a WidgetRow<Widget, {1}>"},
    {{"_GSN", "sendNotification", "addNotificationToQueue"},
     {"UiScreen", "GuildScreen", "GuildConfirmation", "KingdomList", "MailReader", "MailListView",
      "addEventListener", "registerNotificationCode", "whileShown", "on"},
     "SHOW_",
     "derive its screen from UiScreen<{1}>, or listen to it"},
};

/// Finds the messages that one file hands to given functions.
class FileReader {
public:
    FileReader(const Tokens& tokens, const Places& messages) : tokens_(tokens), messages_(messages) {}

    /// A function of the file that passes its own parameter to one of `functions` counts as one of them.
    Names messagesGivenTo(Names functions, bool templatesOnly) const {
        Names found;
        for (std::size_t known = 0; known < functions.size();) {
            known = functions.size();
            for (std::size_t at = 0; at + 1 < tokens_.size(); ++at) {
                const char opening = tokens_[at + 1][0];
                if ((opening != '<' && (opening != '(' || templatesOnly)) || !functions.contains(tokens_[at]))
                    continue;
                if (opening == '(' && isWithoutMessage(at)) continue;
                std::string_view message = namedInCall(at);
                if (message.empty()) message = heldByArgument(at);
                if (message.empty())
                    functions.merge(functionsAround(at));
                else
                    found.insert(message);
            }
        }
        return found;
    }

private:
    bool isMessage(std::size_t at) const { return messages_.contains(tokens_[at]); }

    /// A call without arguments, or the declaration of a function.
    bool isWithoutMessage(std::size_t call) const {
        return call + 2 >= tokens_.size() || tokens_[call + 2] == ")" || tokens_[call + 2] == "const";
    }

    /// The first message that is a template argument of the call, or is made among its arguments.
    std::string_view namedInCall(std::size_t at) const {
        const bool isRow = tokens_[at].ends_with("Row");  // its sample follows the name of the variable
        // The answer to a question among the arguments is no message.
        for (int depth = 0; ++at + 2 < tokens_.size() && depth >= 0 && tokens_[at] != "ask";) {
            const bool isMade = tokens_[at + 1] == "{" || (tokens_[at + 1] == ">" && tokens_[at + 2] == "(");
            if (isMessage(at) && (depth == 0 || isMade)) return tokens_[at];
            const char sign = tokens_[at][0];
            depth += (sign == '(') - (sign == ')');
            if (depth == 0 && (sign == ';' || (!isRow && (sign == '>' || sign == ')')))) break;
        }
        return {};
    }

    /// The message that the argument was declared as: "X name", "optional<X> name" or "name = read<X>".
    std::string_view heldByArgument(std::size_t call) const {
        std::size_t argument = call + 2;
        for (const Names passed{"*", "std", "::", "move", "("};
             argument < tokens_.size() && passed.contains(tokens_[argument]);)
            ++argument;
        if (tokens_[call + 1] != "(" || argument == tokens_.size()) return {};
        std::string_view held;
        for (std::size_t at = 2; at + 4 < tokens_.size() && (at < call || held.empty()); ++at) {
            if (tokens_[at] != tokens_[argument]) continue;
            const std::size_t type = tokens_[at - 1] == "&" || tokens_[at - 1] == ">" ? at - 2 : at - 1;
            const std::size_t value = tokens_[at + 3] == "<" ? at + 4 : at + 2;
            if (isMessage(type)) held = tokens_[type];
            if (tokens_[at + 1] == "=" && isMessage(value)) held = tokens_[value];
        }
        return held;
    }

    /// The functions and named lambdas whose bodies hold this place.
    Names functionsAround(std::size_t at) const {
        static const Names statements{"if", "constexpr", "for", "while", "switch", "catch"};
        Names names;
        while ((at = openingBefore(at, "{", "}")) > 1) {
            const std::size_t closing = tokens_[at - 1] == "const" ? at - 2 : at - 1;
            const std::size_t parameters = tokens_[closing] == ")" ? openingBefore(closing, "(", ")") : 0;
            if (parameters == 0) continue;
            if (tokens_[parameters - 1] != "]") {
                if (!statements.contains(tokens_[parameters - 1])) names.insert(tokens_[parameters - 1]);
            } else if (const auto lambda = openingBefore(parameters - 1, "[", "]");
                       lambda > 1 && tokens_[lambda - 1] == "=") {
                names.insert(tokens_[lambda - 2]);
            }
        }
        return names;
    }

    /// The bracket that is open at this place; 0 without one.
    std::size_t openingBefore(std::size_t at, std::string_view opening, std::string_view closing) const {
        for (int depth = 1; at > 0 && depth > 0;) {
            --at;
            depth += (tokens_[at] == closing) - (tokens_[at] == opening);
        }
        return at;
    }

    const Tokens& tokens_;
    const Places& messages_;
};

struct Orphan {
    std::string home, sender;  ///< the files that define it and send it
    std::string howToTake;
};
using Orphans = std::map<std::string, Orphan>;

Orphans orphansOf(const std::vector<Source>& sources) {
    Places messages;
    for (const Source& source : sources)
        if (source.path.ends_with("Messages.h"))
            for (const std::string& type : globalTypesOf(tokensOf(source.text))) messages[type] = source.path;

    std::map<const Channel*, Places> sent;
    std::map<const Channel*, Names> taken;
    for (const Source& source : sources) {
        const Tokens tokens = tokensOf(source.text);
        const FileReader file(tokens, messages);
        const auto isMentioned = [&](std::string_view name) {
            return source.text.find(name) != source.text.npos;
        };
        for (const Channel& channel : channels) {
            if (std::ranges::any_of(channel.senders, isMentioned))
                for (const std::string_view name : file.messagesGivenTo(channel.senders, false))
                    if (name.starts_with(channel.prefix)) sent[&channel].emplace(name, source.path);
            if (std::ranges::any_of(channel.takers, isMentioned))
                taken[&channel].merge(file.messagesGivenTo(channel.takers, true));
        }
    }

    Orphans orphans;
    for (const auto& [channel, senders] : sent)
        for (const auto& [name, sender] : senders)
            if (!taken[channel].contains(name))
                orphans[name] = {messages[name], sender, text::fill(channel->howToTake, {name})};
    return orphans;
}

/// What must be done until the list of those that wait is true.
std::vector<std::string> faultsOf(Orphans orphans, const std::string& waiting) {
    std::vector<std::string> faults;
    for (const std::string& line : text::split(waiting, '\n')) {
        if (line.empty() || line.starts_with('#')) continue;
        const std::string name = line.substr(0, line.find(": "));
        if (!orphans.erase(name))
            faults.push_back(text::of("Delete the line of ", name, " from ", waitingFile,
                                      ": somebody takes it now, nobody sends it, or it stands there twice."));
        if (name == line) faults.push_back(text::of("Tell in ", waitingFile, " why nobody takes ", name));
    }
    for (const auto& [name, orphan] : orphans)
        faults.push_back(
            text::of(name, " (", orphan.home, ") is sent in ", orphan.sender, ", and nobody takes it.",
                     "\n  - To take it, ", orphan.howToTake, ".",
                     "\n  - If a helper of another file takes it, add that helper to the takers in "
                     "tests/OrphansTest.cpp.",
                     "\n  - If nobody ever will, add \"", name, ": \" and the reason to ", waitingFile, "."));
    return faults;
}

const Source someMessages{"src/game/pets/PetMessages.h", R"(
    struct Feed {}; struct IsFed { using Answer = bool; }; struct PetCard {}; struct PetCell {};
    struct SHOW_PETS {}; struct UPDATE_PETS {};)"};

Orphans orphansIn(const std::string& code) {
    return orphansOf({someMessages, {"src/game/pets/Pets.cpp", code}});
}

}  // namespace

TEST(Orphans, EveryMessageThatNobodyTakesIsKnownToWait) {
    const Orphans orphans = orphansOf(readSources("src"));
    for (const std::string& fault : faultsOf(orphans, files::read(waitingFile).value()))
        ADD_FAILURE() << fault;
}

TEST(Orphans, TheCheckFindsAMessageUntilItIsTakenOnItsOwnChannel) {
    const struct {
        const char *message, *sending, *taking;
    } cases[] = {
        {"IsFed", "void f() { if (ask(IsFed{})) _GSN(UPDATE_PETS{}); }",
         "void g() { q->answer<IsFed>(s, h); }"},
        {"Feed", "void f() { Feed feed; tell(std::move(feed)); }", "void g() { q->obey<Feed>(s, h); }"},
        {"Feed", "template <class T> void order() { if (a) { tell(T{}); } } auto row = order<Feed>;",
         "template <class T> void hear() { q->obey<T>(s, h); } void g() { hear<Feed>(); }"},
        {"Feed", "void f() { auto give = [](auto order) { tell(order); }; give(Feed{}); }",
         "void g() { q->obey<Feed>(s, h); }"},
        {"PetCard", "void f() { scene.openView(PetCard{}); q->obey<PetCard>(s, h); }",
         "const ViewRow<V> row{\"v\", PetCard{}};"},
        {"PetCell", "void f() { importClass(PetCell{}); }", "const WidgetRow<W, PetCell> row;"},
        {"SHOW_PETS", "auto tap = _GSN<SHOW_PETS>; // UiScreen<SHOW_PETS>\n",
         "class V : UiScreen<SHOW_PETS> {};"},
    };
    for (const auto& [message, sending, taking] : cases) {
        EXPECT_THAT(orphansIn(sending), testing::ElementsAre(testing::Key(message))) << sending;
        EXPECT_THAT(orphansIn(text::of(sending, taking)), testing::IsEmpty()) << taking;
    }
}

TEST(Orphans, TheListHoldsThemAllWithTheirReasonsAndNothingElse) {
    using testing::ElementsAre, testing::HasSubstr;
    const Orphans orphans = orphansIn("void f() { tell(Feed{}); ask(IsFed{}); }");
    EXPECT_THAT(faultsOf(orphans, "# Remark\nFeed: no hands\nIsFed: no pets\n"), testing::IsEmpty());
    EXPECT_THAT(faultsOf(orphans, "Feed: no hands\n"), ElementsAre(HasSubstr("add \"IsFed: \"")));
    EXPECT_THAT(faultsOf(orphans, "Feed: no hands\nIsFed: no pets\nPetCard: no pets\n"),
                ElementsAre(HasSubstr("Delete the line of PetCard")));
    EXPECT_THAT(faultsOf(orphans, "Feed: no hands\nIsFed\n"),
                ElementsAre(HasSubstr("why nobody takes IsFed")));
}
