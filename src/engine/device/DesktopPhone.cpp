/*
 * Answers for the phone with what a desktop has: the host name, SDL's locale, browser and event
 * queue, and an id kept in the local store. A call into phone code comes back empty, which the
 * base class takes as failed.
 */
#include "engine/device/DesktopPhone.h"

#include "base/Log.h"
#include "engine/device/LocalStore.h"

#include <SDL.h>
#include <unistd.h>

#include <cstdio>
#include <memory>
#include <random>

std::string DesktopPhone::deviceName() const {
    char name[256] = {};
    // A name that is cut may come without its ending zero; the last byte, left out here, supplies
    // it.
    gethostname(name, sizeof name - 1);
    return name;
}

std::string DesktopPhone::deviceId() const {
    static constexpr const char* key = "deviceId";
    if (const auto known = store_.text(key); known && !known->empty()) return *known;
    std::random_device random;
    std::string id;
    // Four numbers of eight padded hex digits make 32 characters; the ninth byte of `digits` holds
    // the ending zero.
    for (int part = 0; part < 4; ++part) {
        char digits[9];
        std::snprintf(digits, sizeof digits, "%08x", random());
        id += digits;
    }
    store_.set(key, id);
    store_.flush();  // the guest's account hangs on it
    return id;
}

std::string DesktopPhone::language() const {
    const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
    const std::string code = locales && locales->language ? locales->language : "";
    return code.size() == 2 ? code : "en";  // "C" is no language
}

void DesktopPhone::quit() {
    // Returns at once: the event waits until SDL's queue is polled.
    SDL_Event closing{};
    closing.type = SDL_QUIT;
    SDL_PushEvent(&closing);
}

std::optional<std::string> DesktopPhone::secret(const std::string& name) const {
    const auto found = secrets_.find(name);
    return found == secrets_.end() ? std::nullopt : std::optional(found->second);
}

/// The arguments stay out of the log: there are tokens and receipts among them.
std::optional<Data> DesktopPhone::call(const PhoneCall& call) {
    log::info("Only a phone has ", call.object, ".", call.method);
    return std::nullopt;
}

void DesktopPhone::browse(const std::string& address) {
    if (SDL_OpenURL(address.c_str()) != 0) log::warn("No browser: ", SDL_GetError());
}
