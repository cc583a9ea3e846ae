#pragma once

class Node;

/// Apple wants the player to agree to what the game does with personal data, once on each device. Until then
/// the question comes with every start.
void askForPrivacyConsent(Node& loginScreen);
