#pragma once

#include <functional>
#include <string>

class Node;

/// A number on the screen that counts up or down to its next value in a quarter of a second.
class CountUp {
public:
    using Show = std::function<void(const std::string& digits)>;

    /// The node belongs to whoever owns this; the counting is one of its actions.
    CountUp(Node& node, Show show) : node_(node), show_(std::move(show)) {}

    /// From the last number, the first time from 0. Shows whole numbers, none below 0.
    void to(double number, bool atOnce = false);
    double number() const { return number_; }

private:
    Node& node_;
    Show show_;
    double number_ = 0;
};
