#include "base/Text.h"
#include "engine/layout/Layout.h"
#include "game/lord/gems/GemMessages.h"
#include "game/lord/gems/GemTables.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

/// Asks up to which level a piece is to be forged.
class RapidForgeView : public QVCommonFrame {
public:
    explicit RapidForgeView(RapidForge forge)
        : QVCommonFrame({.title = "word_prompt", .style = FRAME_STYLE::eMin}), forge_(std::move(forge)) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("rapidForge.layout"));
        page_->part<QVButton>("btnMinus").onClicked([this] { setTarget(target_ - 1); });
        page_->part<QVButton>("btnAdd").onClicked([this] { setTarget(target_ + 1); });
        page_->part<QVButton>("btnOk").onClicked([this] {
            onClose();
            if (forge_.chosen) forge_.chosen(target_);
        });
        setTarget(forge_.lv + 1);
    }

    void setTarget(int level) {
        target_ = level;
        page_->part<Label>("target").setText(Finished{text::of(level, "/", gem::topForgingLevel)});
        page_->part<QVButton>("btnMinus").setIsEnabled(level > forge_.lv + 1);
        page_->part<QVButton>("btnAdd").setIsEnabled(level < gem::topForgingLevel);
    }

    const RapidForge forge_;
    Layout* page_ = nullptr;
    int target_ = 0;
};

static const ViewRow<RapidForgeView> row{"app.View.Gem.RapidForgeView", RapidForge{.lv = 3}};
