#pragma once

#include "core/LocalData.h"

/// 1 from the first entry after a login on, until friends have been invited.
inline constexpr LocalNumber firstEnterCity{"FIRST_ENTER_CITY", 0};

/// Opens what waits for a player who comes into the city for the first time after the login: the VIP reward,
/// a sale, the question whether to bind the account.
void offerAtFirstEntry(int castleLv);
