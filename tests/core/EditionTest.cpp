/*
 * Reads an edition from a temporary folder whose private settings lack a colon, and expects an
 * error that names the file and line.
 */
#include "core/Edition.h"

#include "base/Files.h"
#include "base/LoggedErrors.h"
#include "base/TemporaryFolder.h"
#include "engine/TestEngine.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

// The private settings are written by hand.
TEST(Edition, NamesTheFaultyLineOfASettingsFile) {
    TestEngine test;
    const TemporaryFolder folder;
    // A sound copy, so that the single error expected below can only come from private.json.
    files::write(folder / "editions/sample.json", files::read("assets/editions/Test.json").value_or(""));
    files::write(folder / "editions/private.json", "{\n    \"debugPassword\" \"secret\"\n}");
    LoggedErrors errors;
    const Edition edition = readEdition(folder.path(), "sample", "", true);
    EXPECT_EQ(edition.debugPassword, "");
    EXPECT_THAT(errors.take(), testing::ElementsAre(testing::HasSubstr("private.json: line 2")));
}
