#pragma once

#include "engine/layout/Layout.h"
#include "game/hud/HelpTable.h"
#include "ui/dialogs/QVCommonFrame.h"

/// Tells the player how to grow stronger: topics at the left, and for the chosen one the ways there.
class GameHelpView : public QVCommonFrame {
public:
    GameHelpView()
        : QVCommonFrame({.title = "word_HELP", .style = FRAME_STYLE::eBig, .hasBackground = false}) {}

private:
    void createBase() override;
    void updateRight(const std::string& topic);
    std::unique_ptr<Node> createRow(const f_help_system::Detail& detail);

    Layout* page_ = nullptr;
};
