#pragma once

/// Offers the second build queue for rent, or more time for it while it still runs.
void openBuyQueueView(bool extend);
