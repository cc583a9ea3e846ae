#include "localserver/UpdateFiles.h"

#include "base/Data.h"
#include "base/Digest.h"
#include "base/Files.h"
#include "base/Inflate.h"
#include "base/Json.h"

#include <cstdint>
#include <filesystem>
#include <set>
#include <stdexcept>

namespace fs = std::filesystem;

namespace localserver {

namespace {

Data readFile(const std::string& file) {
    const JsonResult content = readJson(files::read(file).value_or(""));
    if (!content) throw std::runtime_error(file + ": " + content.error);
    return content.data;
}

/// Always in the same order, so that the same files give the same list.
std::set<std::string> filesIn(const std::string& folder) {
    std::set<std::string> names;
    if (!files::isFolder(folder)) return names;
    for (const auto& file : fs::recursive_directory_iterator(folder))
        if (file.is_regular_file()) names.insert(fs::relative(file.path(), folder).generic_string());
    return names;
}

class Maker {
public:
    explicit Maker(const std::string& protocol) : names_(readFile(protocol)) {}

    void addVersion(const std::string& folder, const std::string& prefix) {
        const std::string versionFile = names_["versionFile"].text();
        Data version = readFile(folder + "/version.json");
        version.set("hashString", addList(folder + "/main", "", prefix).hash);
        const List full = addList(folder + "/full", "res/BigPackage/", prefix);
        version.set("BigPackHash", full.hash);
        version.set("BigPackSize", full.size);
        for (auto [position, package] : version["preDownload"].entries()) {
            const List list = addList(folder + "/" + package["name"].text(), "res/BigPackage/", prefix);
            package.set("hash", list.hash);
            package.set("size", list.size);
        }
        files[prefix + versionFile] = writeJson(version);
    }

    std::map<std::string, std::string> files;

private:
    struct List {
        std::string hash;
        std::int64_t size = 0;  ///< of all its files
    };

    List addList(const std::string& folder, const std::string& origin, const std::string& prefix) {
        List list;
        Data entries = Data::list();
        for (const std::string& name : filesIn(folder)) {
            const std::string content = files::read(folder + "/" + name).value_or("");
            const auto size = static_cast<std::int64_t>(content.size());
            const bool packs = name.ends_with(".json") || name.ends_with(".layout");
            files[prefix + origin + name] = packs ? deflated(content) : content;
            entries.append(Data::map(
                {{"origin", origin + name}, {"md5", md5(content)}, {"size", size}, {"compressed", packs}}));
            list.size += size;
        }
        const std::string packed = deflated(writeJson(entries));
        list.hash = md5(packed);
        files[prefix + list.hash + names_["listSuffix"].text()] = packed;
        return list;
    }

    const Data names_;
};

}  // namespace

std::map<std::string, std::string> makeUpdateFiles(const std::string& folder, const std::string& protocol) {
    Maker maker(protocol);
    maker.addVersion(folder, "");
    if (files::isFolder(folder + "/HighVersion")) maker.addVersion(folder + "/HighVersion", "HighVersion/");
    return maker.files;
}

}  // namespace localserver
