#pragma once

#include "base/Data.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// Turns spreadsheets of unit attributes, saved as comma-separated text with Chinese headings, into readable
/// tables with short field names. A tool of those who balance the battles; nothing runs what it writes.
class CSVToConfig {
public:
    using Unit = std::vector<std::pair<std::string, Data>>;  ///< its fields in the order of the columns

    /// The tables go to this folder.
    explicit CSVToConfig(std::string folder) : folder_(std::move(folder)) {}

    // --- What can't be read or written is a std::runtime_error.
    /// Every file of the folder whose name matches the regular expression.
    void getpathes(const std::string& folder, const std::string& pattern) const;
    void loadMsgFormCSVFile(const std::string& path) const;
    void saveTableToConfigFile(const std::vector<Unit>& units, const std::string& path) const;
    /// Of two files named without their ending ".csv".
    static void compareWithCSVFiles(const std::string& first, const std::string& second);

    /// The name of the table for a file: what follows the folder "csv", without ".csv".
    static std::string findCSVFileName(const std::string& path);
    /// By their ids.
    static std::vector<Unit> readUnits(std::string_view csv);
    static std::string write(const std::string& name, const std::vector<Unit>& units);
    /// The number that the text holds, else the text.
    static Data checkNumber(std::string_view text);

private:
    std::string folder_;
};
