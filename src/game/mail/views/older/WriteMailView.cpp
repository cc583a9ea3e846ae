#include "base/Log.h"
#include "engine/widgets/TextField.h"
#include "game/mail/older/OlderMailMessages.h"
#include "game/mail/views/older/SampleFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVColor.h"

namespace {

/// A letter as it was once drafted. It is sent to nobody.
class writeMailView : public SampleFrame {
    void createBase() override {
        Layout& page = load("writeMailNode.layout");
        // The field takes what is typed, and the label over it shows the text.
        auto& content = page.part<TextField>("content");
        auto& shown = page.part<Label>("shown");
        content.setCascade(true, false);
        content.setOpacity(0);
        content.began.connect(scope(), [this] { copies_ = false; });
        content.changed.connect(scope(), [this, &content, &shown] {
            if (std::exchange(copies_, true)) {
                shown.setText(Finished{content.text()});
                shown.setColor(QVColor::ricewhite);
            }
        });
        content.ended.connect(scope(), [&content, &shown] {
            if (!content.text().empty()) return;
            shown.setText("mail_sample_content");
            shown.setColor(QVColor::gray);
        });
        page.part<QVButton>("sendBtn").onClicked([&page] {
            for (const char* field : {"addressee", "subject", "content"})
                log::info(page.part<TextField>(field).text());
        });
    }

    bool copies_ = false;  ///< the first change after each beginning is not shown
};

const ViewRow<writeMailView> row{"app.mail.view.writeMailView", SampleLetter{}};

}  // namespace
