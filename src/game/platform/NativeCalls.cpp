#include "game/platform/NativeCalls.h"

#include "engine/Engine.h"
#include "engine/Phone.h"

namespace {

const char* signatureOf(const Data& argument) {
    return argument.isText() ? "Ljava/lang/String;" : argument.isNumber() ? "I" : "Z";
}

}  // namespace

std::optional<Data> callAndroid(const std::string& object, const std::string& method,
                                std::vector<Data> arguments) {
    std::string signature = "(";
    for (const Data& argument : arguments) signature += signatureOf(argument);
    return engine().machine().phone.call({object, method, std::move(arguments), signature + ")V"});
}

std::optional<Data> callIos(const std::string& object, const std::string& method, const Data& arguments) {
    return engine().machine().phone.call(
        {object, method, arguments ? std::vector{arguments} : std::vector<Data>{}, ""});
}
