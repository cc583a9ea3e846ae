#pragma once

/// Opens `DebugMainView`, where developers run batches of test battles.
struct BattleTests {};
