#pragma once

class Node;

/// Sends a patrol of five up and down the road to the gate, for as long as the map lives.
void startSoldierPatrol(Node& map);
