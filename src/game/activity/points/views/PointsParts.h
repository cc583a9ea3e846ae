#pragma once

#include "core/tables/Cost.h"

#include <string>

class Node;
class QVButton;

/// The button explains something, by a text in markup.
void explainBy(QVButton& button, const std::string& key);
/// Puts a row of rewards at the left of a place in a list, smaller if it would be too long.
void addRewards(Node& place, const Amounts<double>& rewards);
