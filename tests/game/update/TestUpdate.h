#pragma once

#include "base/Files.h"
#include "base/Json.h"
#include "base/TemporaryFolder.h"
#include "game/TestGame.h"
#include "localserver/UpdateFiles.h"

#include <map>
#include <string>

/// What a test puts on the update server in the place of the local server's own update.
class TestUpdate {
public:
    explicit TestUpdate(TestGame& game) : game_(game) {}

    /// The path begins with the list's name: "main/res/a.txt", "full/a.png", "camelot/a.png".
    void put(const std::string& path, const std::string& content) { files::write(folder_ / path, content); }

    /// With a version file for this very app, or with other fields in it.
    void offer(const std::string& fields = "{}") {
        Data version = Data::map({{"engineVersion", 1.13}, {"preDownload", Data::list()}});
        for (const auto& [field, value] : readJson(fields).data.entries()) version.set(field, value);
        put("version.json", writeJson(version));
        served_ = localserver::makeUpdateFiles(folder_.path(), "assets/protocol/update.json");
        for (const auto& [path, content] : served_) game_.server.serve(path, content);
    }

    Data version() const { return readJson(served_.at("version.json")).data; }
    /// Its path on the server.
    static std::string list(const Data& hash) { return hash.text() + ".list"; }
    std::size_t requests(const std::string& path) const { return game_.server.received(path).size(); }

private:
    TestGame& game_;
    const TemporaryFolder folder_;
    std::map<std::string, std::string> served_;
};
