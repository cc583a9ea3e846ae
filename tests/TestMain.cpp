#include <gmock/gmock.h>

#include <cstdlib>
#include <filesystem>

/// Tests name files as they stand in the project, wherever the program is started, and have the same days in
/// every country; `TZ=America/Lima ./check` tries others.
int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    std::filesystem::current_path(PROJECT_FOLDER);
    ::setenv("TZ", "UTC", 0);
    return RUN_ALL_TESTS();
}
