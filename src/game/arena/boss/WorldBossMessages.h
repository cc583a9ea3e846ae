#pragma once

/// The world bosses of the event, and the way into the fight.
struct BossSelect {};
