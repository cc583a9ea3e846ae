#pragma once

#include "ui/dialogs/QVCommonFrame.h"
#include "ui/scenes/SceneMgr.h"

#include <functional>

struct EnquiryOptions {
    Words text;
    bool markup = false;
    bool hasCancel = true;  ///< if false, closing the box counts as OK too, unless the text is markup
    Words okText = "word_ok";
    Words cancelText = "word_cancel";
    int level = SceneMgr::LOADING_LEVEL;
};

/// A plain question above everything else, such as whether to quit or restart. It closes when it is answered.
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
