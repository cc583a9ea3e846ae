/*
 * Runs the CSV converter from the command line, either for a folder or to compare two files, and
 * turns exceptions into exit code 1.
 */
#include "tools/CSVToConfig.h"

#include <cstdio>
#include <exception>
#include <string>
#include <vector>

int main(int argc, char** argv) {
    const std::vector<std::string> words(argv + 1, argv + argc);
    try {
        if (words.size() == 3 && words[0] == "--compare") {
            CSVToConfig::compareWithCSVFiles(words[1], words[2]);
        } else if (words.size() == 2) {
            // The pattern is anchored at the end, so "unit.csv.bak" is passed over.
            CSVToConfig(words[1]).getpathes(words[0], "\\.csv$");
        } else {
            std::fputs("csv-to-config FOLDER OUTPUT\ncsv-to-config --compare FILE FILE\n", stderr);
            return 2;
        }
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    return 0;
}
