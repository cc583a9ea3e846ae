#pragma once

#include "base/Data.h"

#include <functional>
#include <string>

class Bar;
class Label;
class Node;

// What both main screens show of the player's records.

/// An empty record in place of one that hasn't come.
Data orEmpty(const Data& record);
/// Calls now and after every change, also when the entry comes or goes.
void follow(const Scope& owner, const Data& record, const std::string& key,
            std::function<void(const Data& value)> show);
void followNumber(Label& label, const Data& record, const std::string& key);
/// The gauge is full at the stamina up to which the lord recovers.
void followStamina(Bar& gauge, const Data& lordInfo);
/// Puts the lord's round head in the middle of a frame, in place of an earlier one, and returns it.
Node& showLordHead(Node& frame, const Data& lordInfo);
