#pragma once

#include <memory>
#include <vector>

class Node;

/// For widgets that set the parts which a layout gives them in a way of their own.
class LayoutHost {
public:
    virtual void takeParts(std::vector<std::unique_ptr<Node>> parts) = 0;

protected:
    ~LayoutHost() = default;
};
