/*
 * Both calls go through `callOn`, which passes them to the phone only when it runs the system they
 * are meant for.
 */
#include "game/platform/NativeCalls.h"

#include "engine/Engine.h"
#include "engine/device/Phone.h"

namespace {

// A text and a handle give "(Ljava/lang/String;I)V". Whatever is neither text nor number counts as
// a truth, "Z".
std::string signatureOf(const std::vector<Data>& arguments) {
    std::string types;
    for (const Data& argument : arguments)
        types += argument.isText() ? "Ljava/lang/String;" : argument.isNumber() ? "I" : "Z";
    return "(" + types + ")V";
}

std::optional<Data> callOn(const char* system, const PhoneCall& call) {
    Phone& phone = engine().machine().phone;
    return phone.system() == system ? phone.call(call) : std::nullopt;
}

}  // namespace

std::optional<Data> callAndroid(const std::string& object, const std::string& method,
                                std::vector<Data> arguments, std::string signature) {
    // Derived before the arguments are moved into the call.
    if (signature.empty()) signature = signatureOf(arguments);
    return callOn("android", {object, method, std::move(arguments), std::move(signature)});
}

std::optional<Data> callIos(const std::string& object, const std::string& method, const Data& arguments) {
    return callOn("ios", {object, method, arguments ? std::vector{arguments} : std::vector<Data>{}, ""});
}
