/*
 * Builds in memory the files that an update server hands out, as a map from served path to bytes.
 * One Maker runs addVersion for the given folder and, where it exists, for its HighVersion
 * subfolder; both runs write into the same map under different prefixes. For each folder of files,
 * addVersion has addList store the files and a packed list of them, then puts the list's hash into
 * the version data. The version file can only be written once all its lists are made.
 */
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
    // A missing file is parsed as empty text; a parse error is thrown with the path in front.
    const JsonResult content = readJson(files::read(file).value_or(""));
    if (!content) throw std::runtime_error(file + ": " + content.error);
    return content.data;
}

/// Always in the same order, so that the same files give the same list.
std::set<std::string> filesIn(const std::string& folder) {
    std::set<std::string> names;
    // The recursive iterator would throw for a folder that doesn't exist, so that case gives no
    // names.
    if (!files::isFolder(folder)) return names;
    for (const auto& file : fs::recursive_directory_iterator(folder))
        if (file.is_regular_file()) names.insert(fs::relative(file.path(), folder).generic_string());
    return names;
}

class Maker {
public:
    Maker(const std::string& protocol, std::string installed)
        : names_(readFile(protocol)), installed_(std::move(installed)) {}

    void addVersion(const std::string& folder, const std::string& prefix) {
        const std::string versionFile = names_["versionFile"].text();
        Data version = readFile(folder + "/version.json");
        // The main list has no origin, so its files are served right below the prefix. Only its
        // hash goes into the version data.
        version.set("hashString", addList(folder + "/main", "", prefix).hash);
        const List full = addList(folder + "/full", "res/BigPackage/", prefix);
        version.set("BigPackHash", full.hash);
        version.set("BigPackSize", full.size);
        // The loop sets fields on a copy of each package and relies on copies of Data sharing
        // their content with the version.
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
        for (const auto& [name, content] : contentOf(folder)) {
            const auto size = static_cast<std::int64_t>(content.size());
            // These two kinds are served deflated, but their digest and size below are those of
            // the plain content.
            const bool packs = name.ends_with(".json") || name.ends_with(".layout");
            files[prefix + origin + name] = packs ? deflated(content) : content;
            entries.append(Data::map(
                {{"origin", origin + name}, {"md5", md5(content)}, {"size", size}, {"compressed", packs}}));
            list.size += size;
        }
        // The list is named after the digest of its packed bytes, so a change to a listed file
        // also changes the list's path.
        const std::string packed = deflated(writeJson(entries));
        list.hash = md5(packed);
        files[prefix + list.hash + names_["listSuffix"].text()] = packed;
        return list;
    }

    std::map<std::string, std::string> contentOf(const std::string& folder) const {
        std::map<std::string, std::string> found;
        for (fs::path name : filesIn(folder)) {
            const std::string content = files::read(folder / name).value_or("");
            // The file has been read under its real name; only the served name loses its last
            // ending.
            if (name.extension() == ".served") name.replace_extension();
            found[name.generic_string()] = content;
        }
        // The list of changes is an instruction, so it is taken out of the files to serve.
        const auto changes = found.extract("changes.json");
        if (!changes) return found;
        for (const Data& change : readJson(changes.mapped()).data.values()) {
            const std::string file = change["file"].text(), old = change["from"].text();
            std::string content = files::read(installed_ + "/" + file).value_or("");
            // Only the first place is replaced. Each change starts from the installed file, so one
            // file takes one change.
            const auto place = content.find(old);
            if (place == content.npos) throw std::runtime_error(folder + ": " + file + " has no " + old);
            found["res/" + file] = content.replace(place, old.size(), change["to"].text());
        }
        return found;
    }

    const Data names_;
    const std::string installed_;
};

}  // namespace

std::map<std::string, std::string> makeUpdateFiles(const std::string& folder, const std::string& protocol,
                                                   const std::string& installed) {
    Maker maker(protocol, installed);
    maker.addVersion(folder, "");
    if (files::isFolder(folder + "/HighVersion")) maker.addVersion(folder + "/HighVersion", "HighVersion/");
    return maker.files;
}

}  // namespace localserver
