// The program copes with faulty files; ours have none.

#include "base/Files.h"
#include "base/Json.h"
#include "base/LoggedErrors.h"
#include "engine/TestEngine.h"
#include "engine/layout/Layout.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <map>

// Layouts are not only parsed as JSON but also loaded, since loading can log faults that the
// syntax doesn't show.
TEST(Assets, EveryFileIsReadWithoutAFault) {
    TestEngine test;
    LoggedErrors errors;
    int read = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator("assets")) {
        const auto& path = file.path();
        const bool isLayout = path.extension() == ".layout";
        if (!isLayout && path.extension() != ".json") continue;
        EXPECT_EQ(readJson(files::read(path).value_or("")).error, "") << path;
        if (isLayout) {
            EXPECT_FALSE(Layout::load(path.filename().string())->children().empty()) << path;
        }
        // Asked inside the loop, so that a logged fault is reported with the path of its file.
        EXPECT_THAT(errors.take(), testing::IsEmpty()) << path;
        ++read;
    }
    // Without this, a folder in which no file matches would pass.
    EXPECT_GT(read, 0);
}

// Layouts are loaded by their bare names: of two with one name, the second would never be seen.
TEST(Assets, EveryLayoutLiesInAFeaturesFolderUnderANameOfItsOwn) {
    std::map<std::string, std::filesystem::path> pathOfName;
    for (const auto& file : std::filesystem::recursive_directory_iterator("assets/layout")) {
        if (file.is_directory()) continue;
        const auto& path = file.path();
        // A layout directly in assets/layout fails; it has to lie at least one folder deeper.
        EXPECT_NE(path.parent_path(), "assets/layout") << path;
        // emplace keeps the earlier path when the name is taken, so the message can show both
        // files.
        const auto [first, isNew] = pathOfName.emplace(path.filename(), path);
        EXPECT_TRUE(isNew) << path << " has the name of " << first->second;
    }
}
