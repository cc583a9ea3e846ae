/*
 * Opens an enquiry for each combination of options and way of closing, and checks that it answers
 * exactly once and is gone afterwards.
 */
#include "ui/dialogs/QVEnquireTipsView.h"

#include "core/TestCore.h"
#include "engine/nodes/Touches.h"

#include <gtest/gtest.h>

#include <optional>

TEST(QVEnquireTipsView, ClosesWithTheAnswer) {
    struct Case {
        EnquiryOptions options;
        const char* pressed;  ///< none: closed by its frame
        bool yes;
    };
    // Closing by the frame means no while there is a cancel button, and yes without one, unless
    // the text is markup: then it is no again.
    const Case cases[] = {
        {{}, "btnOk", true},
        {{}, "btnCancel", false},
        {{}, nullptr, false},
        {{.hasCancel = false}, "btnOk", true},
        {{.hasCancel = false}, nullptr, true},
        {{.markup = true, .hasCancel = false}, nullptr, false},
    };
    TestCore core;
    core.enter(SceneId::CityScene);
    for (const Case& one : cases) {
        const Scope scope;
        std::vector<bool> answers;
        const Weak<QVEnquireTipsView> box =
            createEnquiry(scope, one.options, [&](bool yes) { answers.push_back(yes); });
        // Lets the box finish opening before it is touched.
        core.pass(0.6);
        if (one.pressed) {
            const Node& button = *box->child(one.pressed);
            core.engine.touches().tap(button.toScreen(button.size().at(anchor::centre)));
            core.pass(0.1);
        } else {
            box->onClose();
        }
        // Comparing the whole list also catches a second answer.
        EXPECT_EQ(answers, std::vector{one.yes});
        EXPECT_FALSE(box);
    }
}
