#include "localserver/state/StartData.h"

#include "base/Files.h"
#include "base/Json.h"
#include "base/Text.h"

#include <stdexcept>

namespace localserver {

namespace {

Data withTimes(const Data& data, double now) {
    if (data.isContainer()) {
        Data copy = data.isList() && data.size() ? Data::list() : Data::map();
        data.each([&](std::string_view key, const Data& value) { copy.set(key, withTimes(value, now)); });
        return copy;
    }
    const std::string text = data.text();
    if (!data.isText() || !text.starts_with("now")) return data;
    const std::size_t start = text.starts_with("now+") ? 4 : 3;
    return static_cast<std::int64_t>(now) + text::toWhole(text.substr(start)).value_or(0);
}

}  // namespace

Data readStart(const World& world, const std::string& file, double now) {
    const auto json = files::read(world.assets + "/localserver/" + file + ".json");
    const auto [start, error] = readJson(json.value_or(""));
    if (!error.empty()) throw std::runtime_error(file + ": " + error);
    return withTimes(start, now);
}

Data& shared(Caller& caller) {
    Data& all = caller.world.shared;
    if (!all) all = readStart(caller.world, "world", caller.now);
    return all;
}

}  // namespace localserver
