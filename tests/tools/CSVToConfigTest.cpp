/*
 * Checks the way from a CSV table of units to the text of a Lua table.
 */
#include "tools/CSVToConfig.h"

#include <gtest/gtest.h>

TEST(CSVToConfig, WritesUnitsByTheirIds) {
    // Rows come out sorted by id, and the one without an id is dropped, as is the unknown last
    // column. Spaces around headers and numbers don't matter.
    const std::string csv =
        "ID,名称,生命,物理攻击, 5星统率成长,天气\r\n"
        "3,,900,,1.5,rain\r\n"
        "1,The \"Wall\", 1200 ,7,,\r\n"
        ",nobody,1,1,1,\r\n";
    EXPECT_EQ(CSVToConfig::write("units", CSVToConfig::readUnits(csv)),
              "units = {\n"
              "\t[1] = {\n"
              "\t\tid = 1,\n"
              "\t\tname = \"The \\\"Wall\\\"\",\n"
              "\t\thp = 1200,\n"
              "\t\tp_atk = 7,\n"
              "\t\tgrow_cmd_5 = 0,\n"
              "\t},\n"
              "\t[3] = {\n"
              "\t\tid = 3,\n"
              "\t\tname = \"\",\n"
              "\t\thp = 900,\n"
              "\t\tp_atk = 0,\n"
              "\t\tgrow_cmd_5 = 1.5,\n"
              "\t},\n"
              "}\n\nreturn units\n");
    // The name keeps the folders below "csv" but loses the extension.
    EXPECT_EQ(CSVToConfig::findCSVFileName("/data/csv/heroes/first.csv"), "heroes/first");
}
