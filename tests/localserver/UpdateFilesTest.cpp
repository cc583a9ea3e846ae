/*
 * Writes a small release into a temporary folder and follows it as a client would. version.json
 * gives the hash of each list, the list stored under that hash names its files, and each entry's
 * size and md5 are compared with what is served.
 */
#include "localserver/UpdateFiles.h"

#include "base/Digest.h"
#include "base/Files.h"
#include "base/Inflate.h"
#include "base/Json.h"
#include "base/TemporaryFolder.h"

#include <gtest/gtest.h>

TEST(UpdateFiles, ListsTellWhatIsServed) {
    const TemporaryFolder folder;
    files::write(folder / "version.json", R"({"engineVersion": 1.13, "preDownload": [{"name": "camelot"}]})");
    files::write(folder / "main/res/lang/en.json", R"({"word_ok": "Fine"})");
    files::write(folder / "main/res/a.png", "picture");
    files::write(folder / "camelot/map.png", "map");
    auto served = localserver::makeUpdateFiles(folder.path(), "assets/protocol/update.json");

    const Data version = readJson(served["version.json"]).data;
    EXPECT_EQ(version["engineVersion"].number(), 1.13);
    // Index 1 is the first element, as lists count from 1 here. The size 3 is that of its one
    // file, the three bytes of "map".
    const Data& camelot = version["preDownload"][1];
    EXPECT_EQ(camelot["size"].whole(), 3);

    std::string origins;
    for (const std::string& hash : {version["hashString"].text(), camelot["hash"].text()})
        for (const auto& [position, entry] :
             readJson(inflated(served[hash + ".list"], 1000).value()).data.entries()) {
            const std::string& file = served[entry["origin"].text()];
            const std::string content = entry["compressed"].truth() ? inflated(file, 1000).value() : file;
            // md5 and size describe the content after inflating, whether or not it is served
            // compressed.
            EXPECT_EQ(md5(content), entry["md5"].text());
            EXPECT_EQ(static_cast<std::int64_t>(content.size()), entry["size"].whole());
            origins += entry["origin"].text() + " ";
        }
    // The main list is read first, then camelot's, whose map.png gets an origin under
    // res/BigPackage.
    EXPECT_EQ(origins, "res/a.png res/lang/en.json res/BigPackage/map.png ");
}
