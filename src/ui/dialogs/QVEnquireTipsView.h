#pragma once

#include "ui/dialogs/QVCommonFrame.h"
#include "ui/scenes/SceneMgr.h"

#include <functional>

struct EnquiryOptions {
    Words text;
    bool markup = false;
    bool hasCancel = true;  ///< without it closing the box is an OK, too, unless the text is markup
    Words okText = "word_ok";
    Words cancelText = "word_cancel";
    int level = SceneMgr::LOADING_LEVEL;
};

/// A plain question above everything else, for the client itself: leave the game, start again. It closes with
/// the answer.
///
///     createEnquiry(scope(), {.text = "signOut_tips"}, [](bool yes) { if (yes) gPlatform->exit(); });
class QVEnquireTipsView : public QVCommonFrame {
public:
    explicit QVEnquireTipsView(EnquiryOptions options);

    Signal<bool> answered;
    void onClose() override;

private:
    void createBase() override;
    void createText();
    void answer(bool yes);

    EnquiryOptions enquiry_;
};

QVEnquireTipsView& createEnquiry(const Scope& owner, EnquiryOptions options,
                                 std::function<void(bool yes)> answered);
