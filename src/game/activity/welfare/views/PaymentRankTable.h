#pragma once

#include "game/activity/welfare/PaymentRankRecords.h"

#include <map>
#include <memory>

class Node;

/// The players of a ranking under their heading, 444 wide, as somebody of that rank sees them.
std::unique_ptr<Node> createPaymentRankTable(const std::map<int, PaymentRankRow>& rows, int viewerRank,
                                             float height);
