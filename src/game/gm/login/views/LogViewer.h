#pragma once

class Node;

/// Today's log over the whole screen, the newest line at the bottom. A second call closes it.
void toggleLogViewer(Node& parent, int order);
