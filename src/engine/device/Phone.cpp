/*
 * Carries requests from the game to the phone's code and brings its events, results and questions
 * back. Outward, everything goes through `call`. Inward, `raise`, `callBack` and `ask` only post
 * to one mailbox, and `deliver` later runs the posts. The maps of listeners have no lock, so
 * registering has to happen on the thread that delivers.
 */
#include "engine/device/Phone.h"

#include "base/Guard.h"

#include <strings.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <utility>

namespace {

constexpr const char* utilities = "pluginUtils";
constexpr const char* localNotices = "pluginQvPush";
constexpr const char* takesText = "(Ljava/lang/String;)V";

bool startsWith(const std::string& text, std::string_view beginning) {
    return strncasecmp(text.c_str(), beginning.data(), beginning.size()) == 0;
}

}  // namespace

std::string Phone::networkKind() {
    // A call that fails falls through to `reachability`, as on the other systems.
    if (system() == "android")
        if (const auto kind = call({utilities, "getNetworkStatus", {}, "()Ljava/lang/String;"}))
            return kind->text();
    return reachability();
}

void Phone::memoryFigures(const Scope& owner, std::function<void(int, int, int)> receive) {
    // Here the receiver runs before the method returns; on Android it runs in a later `deliver`.
    if (system() != "android") return receive(0, 0, 0);
    const int receiver = handle(owner, [receive = std::move(receive)](const std::string& bytes) {
        double figures[3] = {};
        // Figures that can't be read stay 0: "2048|1536" gives 2, 1 and 0 KB, as 1.5 is rounded
        // down.
        std::sscanf(bytes.c_str(), "%lf|%lf|%lf", &figures[0], &figures[1], &figures[2]);
        const auto kilobytes = [](double size) { return static_cast<int>(std::floor(size / 1024)); };
        receive(kilobytes(figures[0]), kilobytes(figures[1]), kilobytes(figures[2]));
    });
    call({utilities, "getAppProgressInfo", {receiver}, "(I)V"});
}

void Phone::open(const std::string& address) {
    if (startsWith(address, "https://") || startsWith(address, "http://")) browse(address);
}

bool Phone::copyToClipboard(const std::string& text) {
    // True means that the call went through: a method without a result still gives a filled
    // optional.
    return system() == "android" && call({utilities, "copy2Clipboard", {text}, takesText});
}

void Phone::pushNotice(const std::string& json) {
    if (system() == "android") call({localNotices, "pushNotice", {json}, takesText});
}

void Phone::cancelNotice(const std::string& json) {
    if (system() == "android") call({localNotices, "cancelNotice", {json}, takesText});
}

int Phone::handle(const Scope& owner, Listener listener) {
    // Handles without listeners are dropped here, at the next request. Numbers only count up, so a
    // late `callBack` for a dropped one finds nothing instead of a newer listener.
    std::erase_if(handles_, [](const auto& entry) { return !entry.second.hasListeners(); });
    handles_[++lastHandle_].connect(owner, std::move(listener));
    return lastHandle_;
}

void Phone::listen(const Scope& owner, const std::string& name, Listener listener, int priority) {
    // One that fails keeps no other from hearing it.
    listeners_[name].connect(
        owner,
        [name, listener = std::move(listener)](const std::string& text) {
            guarded(name, [&] { listener(text); });
        },
        priority);
}

void Phone::answer(const Scope& owner, const std::string& name, std::function<std::string()> answer) {
    // All answerers write to the same text, so the last one called decides. One that fails leaves
    // the answer before it.
    answerers_[name].connect(owner, [name, answer = std::move(answer)](std::string& text) {
        guarded(name, [&] { text = answer(); });
    });
}

void Phone::raise(const std::string& name, const std::string& text) {
    // Name and text are copied, as the caller's may be gone by delivery. `find` adds no entry for
    // a name that nobody listens to.
    arrivals_.post([this, name, text] {
        if (const auto found = listeners_.find(name); found != listeners_.end()) found->second(text);
    });
}

void Phone::callBack(int handle, const std::string& text) {
    arrivals_.post([this, handle, text] {
        if (const auto found = handles_.find(handle); found != handles_.end()) found->second(text);
    });
}

void Phone::ask(const std::string& name, Listener receive) {
    arrivals_.post([this, name, receive = std::move(receive)] {
        std::string text;
        if (const auto found = answerers_.find(name); found != answerers_.end()) found->second(text);
        // Runs even without an answerer, so whoever asked is not left waiting.
        receive(text);
    });
}
