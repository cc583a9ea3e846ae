#pragma once

/// The rewards for what the player has paid this week.
struct TotalPayment {};
