#pragma once

#include "engine/Geometry.h"

#include <functional>
#include <vector>

class Label;
class Node;

/// Ready-made actions for any node. They stop when the node is destroyed.
namespace effect {

/// Moves the node up and makes it disappear, like a skill's name in battle.
void riseAndDisappear(Node& node, float way = 100, float seconds = 1);
void removeSelfDelay(Node& node, float seconds);

// --- Pops and pulses
void popStayRiseDisappear(Node& node);
void toBigEffect(Node& node);
void bigEffect(Node& node, float seconds = 0.2f);
void ScaleEffect2(Node& node, float first, float second);
void popEffectSlow(Node& node);
void scaleEffect(Node& node, int times);
void shrinkEffect(Node& node, Vec2 into, std::function<void()> done = {});
void toLongEffect(Node& node, float seconds);
void ScaleChangeEffect(Node& node);
void scaleAndOpacity(Node& node, float up = 1.2f, float down = 1);
void scaleAndOpacityChange(Node& node, int times = 3, float low = 100, float high = 200);
void frameBlink(Node& node);
void biggerAndFade(Node& node, float scale = 1.5f);

// --- Fades and tints, for ever
void fadeForever(Node& node, float seconds = 0.5f, float low = 50, float high = 255);
void fadeForever2(Node& node, float seconds, float low, float high);
void rotateAndFade(Node& node, float period = 8, bool reverse = false);
void rotateAndScale(Node& node);
/// A `tag` other than 0 lets the caller stop the action.
void tintEffectRedWhite(Node& node, float seconds = 0.7f, int tag = 0);
void tintEffectRedGreen(Node& node, float seconds = 0.7f, int tag = 0);

// --- Turns and shakes, in degrees
void rotateEffect(Node& node, float seconds, bool forever, float turns = 1);
void pendulumEffect(Node& node, float seconds, float angle);
void shakeVertical(Node& node);
void rotationShake(Node& node);
void alarmClockEffect(Node& node, float angle = 10);
void shakeNode(Node& node, float seconds = 1, float angle = 10);

/// Lets all that the node holds fade with it.
void cascadeOpacity(Node& node);

// --- Movements
void floating(Node& node, bool up, float way, float seconds, bool forever);
void moveWaitMove(Node& node, Vec2 first, float firstTime, float wait, Vec2 second, float secondTime,
                  std::function<void()> done = {});
void pageTurnEffect(Node& node, bool back = false);
void popFromLeftAndDisppear(Node& node);
void popFromRight(Node& node);
void popToLeftAndDisppear(Node& node, bool left = true);
void orderPop(const std::vector<Node*>& nodes, float gap);
void orderPopFromRight(const std::vector<Node*>& nodes, float gap);

// --- Numbers that count up in steps
void dynamicAdd(Label& label, double add);
void dynamicAddOrder(const std::vector<Label*>& labels, float gap, double add);

}  // namespace effect
