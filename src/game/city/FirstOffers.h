#pragma once

/// Opens what waits for a player who comes into the city for the first time after the login: the VIP reward,
/// a sale, the question whether to bind the account.
void offerAtFirstEntry(int castleLv);
