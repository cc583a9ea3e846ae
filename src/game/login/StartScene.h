#pragma once

#include "engine/Http.h"
#include "engine/Node.h"

#include <memory>
#include <string>

class Layout;

/// The first screen: asks the game server how it is.
class StartScene : public Node {
public:
    explicit StartScene(std::string server);
    ~StartScene() override;

protected:
    void onNodeEvent(NodeEvent event) override;

private:
    void build();
    void askServer();
    void showAnswer(const HttpAnswer& answer);

    std::string server_;
    Http http_;
    Layout* page_ = nullptr;
};
