/*
 * Runs the battle verifier as a separate process and checks its exit code, output and error text.
 * Records reach it as a named file or through its standard input. The cases build on one sample
 * battle, which some of them change by adding a cast to replay.
 */
#include "base/Files.h"
#include "base/Json.h"
#include "base/TemporaryFolder.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <filesystem>

namespace {

// Relative to the working directory, like the path given to the program.
const std::string sample = "docs/sample-battle.json";

struct Ending {
    int code;
    std::string output, errors;
};

/// Runs the real program, which is built beside the tests.
Ending verify(const std::string& arguments, const Data& record = {}) {
    const TemporaryFolder folder;
    files::write(folder / "record", writeJson(record));
    // The link /proc/self/exe leads to the running test program, so the verifier is found whatever
    // the working directory is.
    const std::string program =
        std::filesystem::canonical("/proc/self/exe").replace_filename("verify-battle");
    const std::string command = program + " " + arguments + " <" + folder / "record" + " >" +
                                folder / "output" + " 2>" + folder / "errors";
    // The shell's result is a wait status, from which WEXITSTATUS takes the exit code.
    const int status = std::system(command.c_str());
    return {WEXITSTATUS(status), files::read(folder / "output").value(),
            files::read(folder / "errors").value()};
}

// Gives a unit the anger of 1000 and replaces the replay with a single cast by H15 at the given
// frame.
Data sampleWithCastAfter(int frame) {
    Data record = readJson(files::read(sample).value()).data;
    record["campList"][1][1]["property"].set("anger", 1000);
    record.set("replay", Data::list({Data::map({{"teamId", "H15"}, {"frameIndex", frame}})}));
    return record;
}

}  // namespace

TEST(VerifyBattle, PrintsTheSameStatisticsFromAFileAndFromItsInput) {
    const Ending ending = verify(sample);
    EXPECT_EQ(ending.code, 0);
    EXPECT_EQ(ending.errors, "");
    const Data statistics = readJson(ending.output).data;
    EXPECT_EQ(statistics["winner"], 1);
    EXPECT_EQ(statistics["time"], 0);
    EXPECT_EQ(statistics["2"]["heroDead"]["5"], "H15");
    // Without a file argument the same record goes through standard input, and the output must
    // match to the byte.
    EXPECT_EQ(verify("", readJson(files::read(sample).value()).data).output, ending.output);
}

TEST(VerifyBattle, MakesTheCastsOnlyWithReplay) {
    const Data record = sampleWithCastAfter(300);
    // The record holds a cast, but without the option it is ignored.
    EXPECT_FALSE(readJson(verify("", record).output).data["replay"].has("1"));
    EXPECT_EQ(readJson(verify("--replay", record).output).data["replay"]["1"]["frameIndex"], 300);
    const std::string hash = verify("--hash", record).output;
    EXPECT_THAT(hash, testing::MatchesRegex("[0-9a-f]{16}\n"));
    // The hash covers the course of the battle, so making the cast must change it.
    EXPECT_NE(verify("--hash --replay", record).output, hash);
}

// Code 1 stands for a record that is refused, code 2 for a wrong call or a file that can't be
// read.
TEST(VerifyBattle, PrintsNothingButTheReasonWhenItRefuses) {
    const struct {
        std::string arguments;
        Data record;
        int code;
        const char* errors;
    } cases[] = {
        {"", Data::map({{"seed", 1}}), 1, "record, camp 1: missing in campList\n"},
        {"--replay", sampleWithCastAfter(9000), 1, "record, replay, team \"H15\", frameIndex 9000: [^\n]*\n"},
        {"--fast", {}, 2, "verify-battle [^\n]*\n"},
        {"--config", {}, 2, "verify-battle [^\n]*\n"},
        {sample + " " + sample, {}, 2, "verify-battle [^\n]*\n"},
        {"nowhere.json", {}, 2, "nowhere.json can't be read\nverify-battle [^\n]*\n"},
    };
    for (const auto& [arguments, record, code, errors] : cases) {
        const Ending ending = verify(arguments, record);
        EXPECT_EQ(ending.code, code) << errors;
        EXPECT_EQ(ending.output, "");
        // The pattern has to match the whole text, so an additional line of errors would fail
        // here.
        EXPECT_THAT(ending.errors, testing::MatchesRegex(errors));
    }
}
