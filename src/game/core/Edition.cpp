/*
 * Reads the settings of one edition from its JSON file in the resources and maps them onto the
 * `Edition` record. The field table ties JSON names to members. After reading, `readEdition`
 * adjusts the record: it empties unsuitable page addresses and may put another server in place of
 * the stored one.
 */
#include "game/core/Edition.h"

#include "base/Json.h"
#include "base/Record.h"
#include "engine/Engine.h"
#include "engine/Resources.h"

#include <stdexcept>

template <>
Fields<Edition> fieldsOf() {
    // The strings are the keys in the JSON files, so renaming one here means renaming it in the
    // editions too.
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
    };
}

Edition readEdition(const std::string& name, const std::string& server) {
    const std::string file = "editions/" + name + ".json";
    const auto json = engine().resources().read(file);
    // A missing file and a record that can't be read both end as an empty optional, and so in the
    // one exception below.
    auto edition = json ? readRecord<Edition>(readJson(*json).data, file) : std::nullopt;
    if (!edition) throw std::runtime_error("the edition \"" + name + "\" can't be read");
    // A page is kept only with an https address; otherwise it becomes an empty string.
    for (std::string* page : {&edition->feedbackPage, &edition->communityPage})
        if (!page->starts_with("https://")) page->clear();
    // A given server replaces both addresses, game and resources; an empty `server` keeps those of
    // the file.
    if (!server.empty()) edition->HTTP_SERVER_URL = edition->RES_SERVER_URL = server;
    return *edition;
}
