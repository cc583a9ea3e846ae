#include <gmock/gmock.h>

#include <filesystem>

/// Tests name files as they stand in the project, wherever the program is started.
int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    std::filesystem::current_path(PROJECT_FOLDER);
    return RUN_ALL_TESTS();
}
