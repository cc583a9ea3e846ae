#pragma once

// The developers' tools, which open by these structs from the menu of the debug dot, the words of the console
// and each other. A release has none of them, and opens nothing.

/// Opens the panel that gives items and soldiers. `openGmPanel` asks first whether the account may.
struct GmPanel {};
/// Opens the choice of languages, which also leads to the panel and to the list of servers.
struct GmEntry {};
