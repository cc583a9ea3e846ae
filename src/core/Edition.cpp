/*
 * Builds the `Edition` from two JSON files and then adapts it to the device and to the way the
 * game was started. The settings are merged before `readRecord` turns them into members by the
 * table of fields. The steps after that depend on their order: a given server replaces the
 * addresses, the developers' local server may replace the update server again, and the check for
 * encryption judges the address that is left. The engine must exist before any of this runs.
 */
#include "core/Edition.h"

#include "base/Files.h"
#include "base/Json.h"
#include "base/Log.h"
#include "base/Record.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"

#include <stdexcept>

// Pairs each JSON key with its member. `hasDeveloperTools` is left out on purpose: no file can set
// it, only `readEdition` does.
template <>
Fields<Edition> fieldsOf() {
    return {
        {"GAME_CHANNEL", &Edition::GAME_CHANNEL, required},
        {"HTTP_SERVER_URL", &Edition::HTTP_SERVER_URL, required},
        {"RES_SERVER_URL", &Edition::RES_SERVER_URL, required},
        {"PACKAGE_DOWNLOAD_URL", &Edition::PACKAGE_DOWNLOAD_URL},
        {"PKG_VERSION", &Edition::PKG_VERSION, required},
        {"PROTOCOL_VERSION", &Edition::PROTOCOL_VERSION, required},
        {"IS_SMALL_PKG", &Edition::IS_SMALL_PKG},
        {"UPDATE_FROMSERVER", &Edition::UPDATE_FROMSERVER},
        {"allowsPlainHttp", &Edition::allowsPlainHttp},
        {"allowsPlainTcp", &Edition::allowsPlainTcp},
        {"sideServer", &Edition::sideServer},
        {"chatServer", &Edition::chatServer},
        {"pictureServer", &Edition::pictureServer},
        {"translationServer", &Edition::translationServer},
        {"translationKey", &Edition::translationKey},
        {"timeZone", &Edition::timeZone},
        {"qqSpaceHost", &Edition::qqSpaceHost},
        {"voiceKey", &Edition::voiceKey},
        {"voiceSecret", &Edition::voiceSecret},
        {"sendsLogs", &Edition::sendsLogs},
        {"feedbackPage", &Edition::feedbackPage},
        {"communityPage", &Edition::communityPage},
        {"loginSession", &Edition::loginSession},
        {"paymentServer", &Edition::paymentServer},
        {"legalLines", &Edition::legalLines},
        {"appLinkUrl", &Edition::appLinkUrl},
        {"bugReportPage", &Edition::bugReportPage},
        {"hasTestStore", &Edition::hasTestStore},
        {"isStoreReview", &Edition::isStoreReview},
        {"platformToken", &Edition::platformToken},
        {"debugPassword", &Edition::debugPassword},
        {"debugPanelCode", &Edition::debugPanelCode},
        {"VERTIFY", &Edition::VERTIFY},
        {"bindPassword", &Edition::bindPassword},
        {"bindToken", &Edition::bindToken},
        {"GM_OPEN", &Edition::GM_OPEN},
        {"localResServer", &Edition::localResServer},
        {"localNetwork", &Edition::localNetwork},
        {"productionServer", &Edition::productionServer},
        {"testServer", &Edition::testServer},
        {"developmentServer", &Edition::developmentServer},
    };
}

namespace {

/// None where there is no such file.
Data settingsIn(const std::string& file) {
    // A missing file is read as "{}", so it gives no settings and no error. Only text that fails
    // to parse is logged.
    const auto [settings, error] = readJson(files::read(file).value_or("{}"));
    if (!error.empty()) log::error(file, ": ", error);
    return settings;
}

/// Where a device has shops and services of its own, they count, whatever the build was made for.
std::string channelOf(const std::string& system, const std::string& built) {
    // A build made for "QQ" thus plays as "Win32" on a desktop with Windows, and keeps "QQ" on a
    // system that is neither of these two.
    return system == "windows" ? "Win32" : system == "ios" ? "IOS" : built;
}

std::string localFilesMark() { return engine().writableFolder() + "/__useLocalResURL"; }

}  // namespace

// The file's existence is the whole setting. It is written empty, so its content must not be
// tested.
bool takesLocalFiles() { return files::read(localFilesMark()).has_value(); }

void takeLocalFiles(bool on) {
    if (on)
        files::write(localFilesMark(), "");
    else
        files::remove(localFilesMark());
}

Edition readEdition(const std::string& installed, const std::string& name, const std::string& server,
                    bool developerTools) {
    const std::string file = installed + "/editions/" + name + ".json";
    Data settings = settingsIn(file);
    // Runs after the edition's own file is read, so a key that stands in both takes its value from
    // "private.json".
    settingsIn(installed + "/editions/private.json").each([&](std::string_view key, const Data& value) {
        settings.set(key, value);
    });
    auto edition = readRecord<Edition>(settings, file);
    if (!edition) throw std::runtime_error("the edition \"" + name + "\" can't be read");
    for (std::string* page : {&edition->feedbackPage, &edition->communityPage})
        if (!page->starts_with("https://")) page->clear();
    edition->GAME_CHANNEL = channelOf(engine().machine().phone.system(), edition->GAME_CHANNEL);
    // In a release `isDeveloperBuild` is false, so the argument has no effect there, and the
    // switch to local files below is closed as well.
    edition->hasDeveloperTools = isDeveloperBuild && developerTools;
    if (!server.empty()) {
        edition->HTTP_SERVER_URL = edition->RES_SERVER_URL = server;
        // A server given with "http:" brings its own permission. One with "https:" leaves the
        // edition's setting as it was, since `|=` never takes a permission away.
        edition->allowsPlainHttp |= server.starts_with("http:");
    }
    // Who has ticked the box wants these files, whatever server the game was started with.
    if (edition->hasDeveloperTools && !edition->localResServer.empty() && takesLocalFiles())
        edition->RES_SERVER_URL = edition->localResServer;
    // Must come after both replacements of `RES_SERVER_URL`. A `localResServer` with "http:" turns
    // updates off here unless plain HTTP is allowed by the edition or by `server`.
    if (!edition->RES_SERVER_URL.starts_with("https://") && !edition->allowsPlainHttp) {
        log::error("no updates: this edition trusts no files that come without encryption");
        edition->UPDATE_FROMSERVER = false;
    }
    return *edition;
}
