#pragma once

#include "ui/dialogs/QVPanelBase.h"

#include <string>

class Label;

/// Opens the question at the first visit of a day, as long as the player has not answered it.
void judgeIsFirst();

struct EvaluateGame {};

/// Asks whether the player likes the game, and who does for stars. Four of them lead to the store.
class EvaluateView : public QVPanelBase {
private:
    /// As the server knows the answers.
    enum class Answer { Likes = 1, Dislikes = 2, Rates = 3, Later = 4 };

    void createBase() override;
    void tapUpper();
    void tapLower();
    void answer(Answer answer);
    void showStars();
    void rate(int stars);

    Label *title_ = nullptr, *upper_ = nullptr, *lower_ = nullptr;
    bool hasAnswered_ = false;
};
