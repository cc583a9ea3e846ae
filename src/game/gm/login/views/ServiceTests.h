#pragma once

class DeveloperLogin;
class Node;

/// Buttons that try the phone's services one by one. What they open comes into `screen`.
void addServiceTests(Node& place, DeveloperLogin& screen);
