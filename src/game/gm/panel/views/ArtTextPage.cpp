#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/TextField.h"
#include "game/gm/panel/views/ArtTextView.h"
#include "game/gm/panel/views/GmPages.h"
#include "ui/widgets/QVButton.h"

namespace {

/// Each text takes the place of the last one.
class ArtTextPage : public Node {
public:
    ArtTextPage() {
        auto& page = add(Layout::load("gmArtText.layout"));
        page.part<Label>("caption").setText(_TC("gm_title_5"));
        page.part<QVButton>("btnTest").onClicked(
            [this, &typed = page.part<TextField>("count")] { showText(typed.text()); });
    }

private:
    void showText(const std::string& text) {
        if (shown_) shown_->remove();
        shown_ = add(std::make_unique<ArtTextView>(ArtText{text}), ArtTextView::aboveAll);
        shown_->setPosition(fromScreen(engine().screen().at(anchor::centre)));
    }

    Weak<Node> shown_;
};

}  // namespace

std::unique_ptr<Node> createArtTextPage() { return std::make_unique<ArtTextPage>(); }
