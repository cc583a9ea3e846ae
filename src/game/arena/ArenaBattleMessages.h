#pragma once

/// An event of `gEvent`: the server has refused a battle because the ranks have changed.
struct msg_code_817 {};
/// Loads and enters the map of the world boss.
struct EnterWorldBossScene {};
