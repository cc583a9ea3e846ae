/*
 * Runs the real test runner on a shell script that imitates a GoogleTest program, then checks the
 * runner's printed summary. The script answers the listing of tests and plays those named in its
 * filter.
 */
#include "base/Files.h"
#include "base/TemporaryFolder.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <filesystem>

using namespace testing;

namespace {

/// Speaks like a GoogleTest program whose tests end in every possible way.
constexpr const char* testProgram = R"sh(#!/bin/bash
[ "$1" != --gtest_list_tests ] || exec printf '%s\n' S. '  '{Passes,Crashes,Fails,Hangs,Leaks,Skips,Slow}
status=0
for test in $(tr : ' ' <<<"${2#*=}"); do
    printf '[ RUN      ] %s\nlog of %s\n' $test $test
    mark='      OK'
    case $test in
        S.Crashes) kill -SEGV $$ ;;
        S.Fails) mark=' FAILED ' status=1 ;;
        S.Hangs) exec sleep 100 ;;
        S.Leaks) status=23 ;;
        S.Skips) mark=' SKIPPED' ;;
        S.Slow) for second in {1..4}; do sleep 1; echo still busy; done ;;
    esac
    echo "[ $mark ] $test (0 ms)"
done
exit $status
)sh";

}  // namespace

TEST(RunTests, NamesEveryTestThatEndsBadlyAndRunsTheOthers) {
    const TemporaryFolder folder;
    files::write(folder / "tests", testProgram);
    std::filesystem::permissions(folder / "tests", std::filesystem::perms::owner_all);

    // The runner's path is relative, so the working directory must be the one that holds "tools".
    // A patience of 3 seconds separates S.Hangs, which is silent, from S.Slow, which takes 4
    // seconds but prints after each.
    const std::string command =
        "tools/run-tests.py --jobs 1 --patience 3 " + folder / "tests" + " >" + folder / "printed";
    EXPECT_NE(std::system(command.c_str()), 0);

    const std::string printed = files::read(folder / "printed").value_or("");
    // S.Passes and S.Slow make the 2 passed; S.Skips counts on neither side. S.Leaks fails despite
    // its OK mark, because the program's exit status is 23.
    EXPECT_THAT(printed, EndsWith("FAILED S.Crashes: crashed (Segmentation fault)\n"
                                  "FAILED S.Fails\n"
                                  "FAILED S.Hangs: hung\n"
                                  "FAILED S.Leaks: ended with status 23 after the test\n"
                                  "2 passed, 4 failed\n"));
    EXPECT_THAT(printed, AllOf(HasSubstr("log of S.Crashes"), HasSubstr("log of S.Fails"),
                               Not(HasSubstr("log of S.Passes"))));
}
