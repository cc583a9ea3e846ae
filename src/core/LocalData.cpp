/*
 * Maps the game's settings onto the device's key-value store, with JSON as text and numbers as
 * 64-bit integers. Nothing is cached, so each call goes to the store.
 */
#include "core/LocalData.h"

#include "base/Json.h"
#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/device/LocalStore.h"

static LocalStore& store() { return engine().machine().store; }

void LocalData::writeData(const std::string& key, const Data& value) { store().set(key, writeJson(value)); }

Data LocalData::getData(const std::string& key) const {
    const auto json = store().text(key);
    return json ? readJson(*json).data : Data::map();
}

// `kind` is appended to the key, so `get` finds the number only with the same `kind`.
void LocalData::set(const LocalNumber& number, int value, std::string_view kind) {
    store().set(text::of(number.key, kind), std::int64_t{value});
}

int LocalData::get(const LocalNumber& number, std::string_view kind) const {
    return static_cast<int>(store().whole(text::of(number.key, kind)).value_or(number.usual));
}
