#pragma once

#include "base/Words.h"
#include "ui/dialogs/QVPanelBase.h"

#include <functional>
#include <string>

class TextField;

/// Opens a dialog that asks the player to type a word before something grave happens:
///
///     gSceneMgr->getScene().openView(TypedConfirmation{.prompt = "guild_dissolutionT",
///                                                      .answered = [](bool yes) { if (yes) dissolve(); }});
struct TypedConfirmation {
    Words prompt;
    std::string word = "yes";
    std::function<void(bool typed)> answered;
    bool ignoreCase = true;
    bool mustMatch = true;  ///< a wrong word keeps the dialog open instead of answering no
};

class QVCommonVertifyFrame : public QVPanelBase {
public:
    explicit QVCommonVertifyFrame(TypedConfirmation question) : question_(std::move(question)) {}

private:
    void createBase() override;
    void createBody(Node& box);
    void confirm();
    void answer(bool typed);

    TypedConfirmation question_;
    TextField* input_ = nullptr;
};
