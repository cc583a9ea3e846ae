#pragma once

#include <memory>
#include <string>

class Node;

/// A kind of soldier in the embassy, and how many of them are there.
std::unique_ptr<Node> newSoldierKindRow(const std::string& soldier_id, const std::string& count);
/// The same with another icon than that of the soldier's type.
std::unique_ptr<Node> newSoldierKindRow(const std::string& soldier_id, const std::string& count,
                                        const std::string& icon);
