#pragma once

#include "engine/nodes/Node.h"
#include "ui/widgets/QVColor.h"

#include <functional>
#include <optional>
#include <string>

class Label;
class QVButton;

struct ResourceNumOptions {
    std::string id;  ///< "G", "W", "S", "I" or "R"
    double num = 0;
    std::string subfix = "28_28";
    std::optional<Color> color;
    std::optional<double> add;       ///< shown behind the amount
    float width = 0;                 ///< how much further right the plus button stands
    std::function<void()> callback;  ///< the plus button was tapped
};

/// How much of a resource is needed. While the player has less the number is red, and a plus button leads to
/// the items that hold the resource.
class QVResourceNumBtn : public Node {
public:
    explicit QVResourceNumBtn(ResourceNumOptions options);

    void updateNums(std::optional<double> num = {});
    void setAddResBtnVisible(bool allowed);

private:
    void openItems() const;

    ResourceNumOptions options_;
    Color color_;
    Label* amount_;
    QVButton* plus_;
    bool plusAllowed_ = true;
};
