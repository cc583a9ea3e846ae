#pragma once

#include <memory>

class Node;

/// Lets developers log in with typed accounts, make new ones and choose the game server.
std::unique_ptr<Node> createLoginDebugView();

/// A field for the code that opens that panel, once. Builds for players have no such field.
void addDebugCodeField(Node& loginScreen);
