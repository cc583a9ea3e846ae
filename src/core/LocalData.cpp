#include "core/LocalData.h"

#include "base/Json.h"
#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/device/LocalStore.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr const char* mutedSoldiers = "SHIELD_TYPE";
constexpr LocalNumber tenthsOfSize{"SOLDIER_SCALE", 10};

LocalStore& store() { return engine().machine().store; }

}  // namespace

void LocalData::writeData(const std::string& key, const Data& value) { store().set(key, writeJson(value)); }

Data LocalData::getData(const std::string& key) const {
    const auto json = store().text(key);
    return json ? readJson(*json).data : Data::map();
}

void LocalData::set(const LocalNumber& number, int value, std::string_view kind) {
    store().set(text::of(number.key, kind), std::int64_t{value});
}

int LocalData::get(const LocalNumber& number, std::string_view kind) const {
    return static_cast<int>(store().whole(text::of(number.key, kind)).value_or(number.usual));
}

void LocalData::setSoldierScale(std::string_view kind, double scale) {
    set(tenthsOfSize, static_cast<int>(std::lround(scale * 100) / 10), kind);
}

double LocalData::getSoldierScale(std::string_view kind) const { return get(tenthsOfSize, kind) / 10.0; }

void LocalData::setShieldMusic(const std::string& kind) {
    Data kinds = getData(mutedSoldiers);
    kinds.append(kind);
    writeData(mutedSoldiers, kinds);
}

void LocalData::removeShieldKey(const std::string& kind) {
    auto kinds = getData(mutedSoldiers).values();
    std::erase(kinds, Data(kind));
    writeData(mutedSoldiers, Data::list(std::move(kinds)));
}

bool LocalData::checkShieldKey(const std::string& kind) const {
    const auto kinds = getData(mutedSoldiers).values();
    return std::find(kinds.begin(), kinds.end(), Data(kind)) != kinds.end();
}
