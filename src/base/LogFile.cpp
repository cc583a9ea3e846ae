/*
 * Names the log after the local date, with two digits each for month, day and year.
 */
#include "base/LogFile.h"

#include <ctime>

std::string todaysLogFile(const std::string& writableFolder) {
    const std::time_t now = std::time(nullptr);
    std::tm day{};
    localtime_r(&now, &day);
    char name[32];
    std::strftime(name, sizeof name, "%m_%d_%y.txt", &day);
    return writableFolder + "/debug/" + name;
}
