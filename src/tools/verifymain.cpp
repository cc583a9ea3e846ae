#include "base/Json.h"
#include "base/LogFile.h"
#include "battle/BattleBase.h"
#include "battle/RecordReader.h"
#include "battle/tables/BattleTables.h"

#include <fstream>
#include <iomanip>
#include <iostream>

namespace {

constexpr int badRecord = 1, wrongArguments = 2;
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
    while (input && text.size() <= longestRecord)
        text.append(piece, input.read(piece, sizeof piece).gcount());
    return text;
}

}  // namespace

/// Reruns a battle record without a display and prints its statistics as JSON, or its state hash. The answer
/// is the exit code: 0, 1 for a bad record, 2 for wrong arguments. A server that calls it takes what stands
/// on standard error as the reason, so the log's usual lines stay away from there.
int main(int argc, char** argv) {
    filterConsole([](const log::Line& line) { return line.level != log::Level::Info; });
    const auto usage = [&](const std::string& fault) {
        std::cerr << fault << "verify-battle [--replay] [--hash] [--config FOLDER] [FILE]\n";
        return wrongArguments;
    };
    const auto refuse = [&](const auto&... parts) {
        (std::cerr << ... << parts) << '\n';
        return badRecord;
    };
    const auto command = readCommand({argv + 1, argv + argc});
    if (!command) return usage("");
    std::ifstream file;
    if (command->file) file.open(*command->file, std::ios::binary);
    if (file.fail()) return usage(*command->file + " can't be read\n");
    const auto tables = std::make_shared<const battle::BattleTables>(std::vector{command->config});
    if (!tables->isComplete()) return usage(command->config + " lacks tables of the battle\n");

    const std::string text = readText(command->file ? file : std::cin);
    if (text.size() > longestRecord) return refuse("record: longer than ", longestRecord, " bytes");
    auto [record, error] = battle::readBattleRecordText(text, *tables);
    if (!error.empty()) return refuse(error);

    battle::BattleBase rerun(tables, std::move(record), command->options);
    rerun.runToEnd();
    for (const auto& [cast, why] : rerun.skippedCasts())
        return refuse("record, replay, team ", writeJson(cast.teamId), ", frameIndex ", cast.frameIndex, ": ",
                      describe(why));

    if (command->options.keepsHash)
        std::cout << std::hex << std::setfill('0') << std::setw(16) << rerun.stateHash() << '\n';
    else
        std::cout << writeJson(rerun.statistics().getData()) << '\n';
    return 0;
}
