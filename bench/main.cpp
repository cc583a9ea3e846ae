/*
 * Runs the registered benchmarks and prints one table row for each run. The library calls
 * `ReportContext` once for the heading and then `ReportRuns` as results come in; a run with a
 * label marks the table as failed, which becomes the exit code of the program.
 */
#include "base/LogFile.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <iterator>
#include <string>
#include <vector>

namespace {

/// One line a scene. All times are milliseconds; "own" is the worst frame without the driver's share, which
/// alone tells something where the machine draws in software.
class Table final : public benchmark::BenchmarkReporter {
public:
    bool ReportContext(const Context&) override {
        std::printf("%-17s %8s %8s %8s %8s %8s %8s %8s %8s\n", "", "median", "worst", "step", "prepare",
                    "driver", "own", "calls", "MB");
        return true;
    }

    void ReportRuns(const std::vector<Run>& runs) override {
        for (const Run& run : runs) {
            const std::string name = run.run_name.function_name + " " + run.run_name.args;
            std::printf("%-17s", name.c_str());
            for (const auto& figure : figures)  // a run without frames has none of them
                if (run.counters.contains(figure)) std::printf(" %8.2f", double(run.counters.at(figure)));
            // Counters beyond the fixed columns, such as those a scene sets itself, follow with
            // their names, as they have no heading.
            for (const auto& [name, value] : run.counters)
                if (std::find(std::begin(figures), std::end(figures), name) == std::end(figures))
                    std::printf("  %s %.2f", name.c_str(), double(value));
            if (!run.report_label.empty()) {
                std::printf("  FAILED: %s", run.report_label.c_str());
                hasFailed = true;
            }
            std::printf("\n");
        }
    }

    bool hasFailed = false;

private:
    // The order has to match the heading in `ReportContext`, since the values are printed without
    // names.
    static inline const std::string figures[] = {"median", "worst", "step",  "prepare",
                                                 "driver", "own",   "calls", "MB"};
};

}  // namespace

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    // `Initialize` has taken the library's own flags out of the arguments, so whatever is left is
    // a mistake.
    if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 1;
    // From here on relative paths start at the project, wherever the program was called from.
    std::filesystem::current_path(PROJECT_FOLDER);
    filterConsole([](const log::Line& line) { return line.level == log::Level::Error; });
    Table table;
    benchmark::RunSpecifiedBenchmarks(&table);
    // True becomes exit code 1.
    return table.hasFailed;
}
