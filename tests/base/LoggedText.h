#pragma once

#include "base/Files.h"
#include "base/Log.h"

#include <filesystem>
#include <string>

/// All that the log has written in this folder so far, whatever the day was.
inline std::string loggedText(const std::string& writableFolder) {
    log::flush();
    std::string all;
    for (const auto& file : std::filesystem::directory_iterator(writableFolder + "/debug"))
        all += files::read(file.path()).value_or("");
    return all;
}
