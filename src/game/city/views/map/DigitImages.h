#pragma once

#include <memory>
#include <string>

class Node;

/// A number made of pictures "SET_0" to "SET_9", written from right to left.
std::unique_ptr<Node> createNumWithPlist(const std::string& set, int number);
/// The same, slanting upwards as on the plates of the buildings.
std::unique_ptr<Node> createBuildingNumWithPlist(const std::string& set, int number);
