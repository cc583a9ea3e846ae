#pragma once

#include <functional>
#include <memory>
#include <string>

class Node;
class Sprite;

/// Pictures of a fight over the whole screen: shots, stains of ink, fireworks.
namespace effect {

void shootAnimation(Node& parent, std::function<void()> onHit = {}, int bursts = 0);
void shootedAnimation(Node& parent, int path, bool hit, std::function<void()> onHit = {});
void inkEffect(Node& parent, int stain);
void redInkEffect(Node& parent, int times = 2);
std::unique_ptr<Sprite> beatedAnimation(const std::string& name);
void printEffect(float delay, Node& node, float scale = 1, std::function<void()> shown = {});
void firework(Node& parent, int bursts);
std::unique_ptr<Node> getParticleEffect(const std::string& name);

}  // namespace effect
