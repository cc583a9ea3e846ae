#pragma once

#include "game/city/CityRecords.h"

#include <functional>
#include <memory>
#include <string>

class Node;

/// The icon of a kind of march.
std::string warningIcon(ObservationTower_Type type);

/// All that the watchtower reveals of one march.
std::unique_ptr<Node> newWarningDetail(const ObservationTowerDataStruct& warning,
                                       std::function<void()> onBack);
