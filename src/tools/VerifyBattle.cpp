/*
 * Replays a battle record and reports its outcome. verifyBattle() checks the arguments, then the
 * tables, then the record, and runs the battle after all of these have passed. The result goes to
 * `output` and the reason for a refusal to `errors`, so a caller can read them apart.
 */
#include "tools/VerifyBattle.h"

#include "base/Json.h"
#include "battle/BattleBase.h"
#include "battle/RecordReader.h"
#include "battle/tables/BattleTables.h"

#include <fstream>
#include <iomanip>
#include <iostream>

namespace {

constexpr int badRecord = 1, wrongArguments = 2;
// 8 MiB, or 8388608 bytes.
constexpr std::size_t longestRecord = 8u << 20;

struct Command {
    battle::BattleOptions options;
    std::string config = "assets/config";
    std::optional<std::string> file;
};

std::optional<Command> readCommand(const std::vector<std::string>& words) {
    Command command;
    for (std::size_t at = 0; at < words.size(); ++at) {
        if (words[at] == "--replay")
            command.options.isReplay = true;
        else if (words[at] == "--hash")
            command.options.keepsHash = true;
        else if (words[at] == "--config" && at + 1 < words.size())
            command.config = words[++at];
        else if (words[at].starts_with('-') || command.file)
            return {};
        else
            command.file = words[at];
    }
    return command;
}

/// Stops soon after the longest that a record may be.
std::string readText(std::istream& input) {
    std::string text;
    char piece[1 << 16];
    // The size is tested between pieces of 64 KiB, so the text can exceed the limit by at most one
    // piece. That excess is how the caller recognises a record that is too long. A short last
    // piece ends the stream but is still appended, because gcount() tells its length.
    while (input && text.size() <= longestRecord)
        text.append(piece, input.read(piece, sizeof piece).gcount());
    return text;
}

}  // namespace

int verifyBattle(const std::vector<std::string>& arguments, std::istream& input, std::ostream& output,
                 std::ostream& errors) {
    const auto usage = [&](const std::string& fault) {
        errors << fault << "verify-battle [--replay] [--hash] [--config FOLDER] [FILE]\n";
        return wrongArguments;
    };
    const auto refuse = [&](const auto&... parts) {
        (errors << ... << parts) << '\n';
        return badRecord;
    };
    const auto command = readCommand(arguments);
    if (!command) return usage("");
    std::ifstream file;
    if (command->file) file.open(*command->file, std::ios::binary);
    // A stream that was never opened has not failed, so this test lets standard input through.
    if (file.fail()) return usage(*command->file + " can't be read\n");
    const auto tables = std::make_shared<const battle::BattleTables>(std::vector{command->config});
    if (!tables->isComplete()) return usage(command->config + " lacks tables of the battle\n");

    const std::string text = readText(command->file ? file : input);
    if (text.size() > longestRecord) return refuse("record: longer than ", longestRecord, " bytes");
    auto [record, error] = battle::readBattleRecordText(text, *tables);
    if (!error.empty()) return refuse(error);

    battle::BattleBase rerun(tables, std::move(record), command->options);
    rerun.runToEnd();
    // Leaves at the first skipped cast: a record whose casts can't all be repeated counts as bad,
    // and no result is printed.
    for (const auto& [cast, why] : rerun.skippedCasts())
        return refuse("record, replay, team ", writeJson(cast.teamId), ", frameIndex ", cast.frameIndex, ": ",
                      describe(why));

    if (command->options.keepsHash)
        output << std::hex << std::setfill('0') << std::setw(16) << rerun.stateHash() << '\n';
    else
        output << writeJson(rerun.statistics().getData()) << '\n';
    return 0;
}
