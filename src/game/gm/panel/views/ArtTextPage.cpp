/*
 * Lets a developer try out art text: a tap on the button reads the field and shows its text in the
 * middle of the screen. The shown node is a child of the panel, not of this page, and is found
 * again by its name when the next text replaces it.
 */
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
    explicit ArtTextPage(Node& panel) : panel_(panel) {
        auto& page = add(Layout::load("gmArtText.layout"));
        page.part<Label>("caption").setText(_TC("gm_title_5"));
        page.part<QVButton>("btnTest").onClicked(
            [this, &typed = page.part<TextField>("count")] { showText(typed.text()); });
    }

private:
    void showText(const std::string& text) {
        constexpr const char* name = "artText";
        if (Node* last = panel_.child(name)) last->remove();
        Node& shown = panel_.add(std::make_unique<ArtTextView>(ArtText{text}), ArtTextView::aboveAll);
        shown.setName(name);
        // A node's position counts in its parent's coordinates, so the centre of the screen is
        // converted to those of the panel first.
        shown.setPosition(panel_.fromScreen(engine().screen().at(anchor::centre)));
    }

    Node& panel_;
};

}  // namespace

std::unique_ptr<Node> createArtTextPage(Node& panel) { return std::make_unique<ArtTextPage>(panel); }
