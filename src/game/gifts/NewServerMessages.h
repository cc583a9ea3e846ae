#pragma once

#include "base/Data.h"

// Records of a new server's events that have come with the answer of another feature.

struct SetNewServerViewData {
    Data view;
};
struct SetMonthCardData {
    Data card;
};
