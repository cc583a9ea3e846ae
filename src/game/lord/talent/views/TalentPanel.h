#pragma once

class Layout;
class Node;

/// Adds one of the small talent dialogs to a screen, in the middle. A tap on it doesn't close the screen.
Layout& addTalentPanel(Node& screen, const char* layout);
