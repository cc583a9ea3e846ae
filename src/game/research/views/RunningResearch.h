#pragma once

#include <functional>
#include <string>

class Node;
class Scope;
struct DiamondSpending;

// What the screens of the institute do with the research that runs.

/// The technology under research; empty while the institute rests.
std::string runningTechnology();

/// Tells the seconds that this research has left, now and then every second, and 0 once when it is over. The
/// calls end with the node.
void followResearch(Node& owner, const std::string& id, std::function<void(double left)> tick);

/// Diamonds for ending this research now.
double finishPrice(const std::string& id);
/// Where a player buys the diamonds that he lacks: the older screens have a window of their own for it.
enum class DiamondShop { Payment, TopUp };
/// Asks for the diamonds and ends the research, unless it has ended meanwhile. `onWayToShop` is called when a
/// player who has switched the question off lacks them and goes to buy some.
void offerToFinish(const Scope& owner, const std::string& id, std::function<void()> onWayToShop,
                   DiamondShop shop = DiamondShop::Payment);
/// Calls `spend` once the price is confirmed, with the same way to the shop.
void spendOnResearch(const Scope& owner, const DiamondSpending& spending, std::function<void()> spend,
                     std::function<void()> onWayToShop, DiamondShop shop = DiamondShop::Payment);
