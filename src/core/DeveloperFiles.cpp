/*
 * Reports on resource files and network traffic for developers. `usedFiles` and `resourceSizes`
 * return what the engine's resources know, `printFolderLog` logs the sizes by folder, and the
 * other two functions write below the writable folder. No state is kept here between calls.
 */
#include "core/DeveloperFiles.h"

#include "base/Clock.h"
#include "base/Files.h"
#include "base/Json.h"
#include "base/Log.h"
#include "base/Redact.h"
#include "core/language/TimeTexts.h"
#include "engine/Engine.h"
#include "engine/Resources.h"

Data usedFiles() {
    Data used = Data::map();
    for (const auto& [name, use] : engine().resources().getFileUsedInfo()) {
        // An entry with a `url` counts as a frame and gets a null `fs`; one without counts as a
        // file and gets a null `url`.
        const bool isFrame = !use.url.empty();
        used.set(name, Data::map({{"n", use.n},
                                  {"tp", isFrame ? "frame" : "file"},
                                  {"fs", isFrame ? Data() : Data(use.fs)},
                                  {"url", isFrame ? Data(use.url) : Data()}}));
    }
    return used;
}

void saveTableDataToJsonFile(const std::string& file, const Data& table) {
    const std::string path = engine().writableFolder() + "/" + file;
    if (!files::write(path, writeJson(table))) log::warn(path, " can't be written");
}

std::vector<std::pair<std::string, std::uint64_t>> resourceSizes() {
    std::vector<std::pair<std::string, std::uint64_t>> sizes;
    // Only the first match of `findAll` is measured, and a size that can't be read counts as 0.
    for (const std::string& path : engine().resources().list(""))
        sizes.emplace_back(path, files::size(engine().resources().findAll(path).front()).value_or(0));
    return sizes;
}

void printFolderLog() {
    std::string folder;
    for (const auto& [path, size] : resourceSizes()) {
        // For "maps/a.png" this is 5, which gives "maps/" and "a.png". Without a slash, `npos` + 1
        // wraps to 0, and the whole path is the name.
        const std::size_t name = path.rfind('/') + 1;
        if (path.substr(0, name) != folder || folder.empty()) log::info(folder = path.substr(0, name), ":");
        log::info("  ", path.substr(name), " ", size);
    }
}

void logProxyURLToLocal(bool isRequest, const std::string& addressOrAnswer) {
    const std::string folder = engine().writableFolder() + "/debug";
    files::makeFolder(folder);
    files::append(folder + "/network.txt",
                  text::of(getTimeString(engine().clock().now(), TimeForm::TimeOfDay),
                           isRequest ? " > " : " < ", redacted(addressOrAnswer), "\n"));
}
