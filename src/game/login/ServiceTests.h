#pragma once

class Node;

/// Buttons that try the phone's services one by one. What they open comes into `screen`.
void addServiceTests(Node& place, Node& screen);
