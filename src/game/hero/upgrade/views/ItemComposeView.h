#pragma once

#include "game/hero/HeroViewMessages.h"
#include "game/hero/upgrade/MaterialWatch.h"
#include "ui/dialogs/QVCommonFrame.h"

class Layout;
class RecipeView;

/// The panel beside the slot dialog. It shows the recipe of the slot's item level by level and composes it,
/// or lists the sources of an item that has no recipe.
class ItemComposeView : public QVCommonFrame {
public:
    explicit ItemComposeView(HeroRankItem slot);

    /// Closes the slot dialog, and the panel with it.
    void onClose() override;

    /// The slot dialog is to show where this part is found, in place of its own content …
    Signal<const std::string&> sourcesWanted;
    /// … and its own content again.
    Signal<> sourcesDone;

private:
    struct Level {
        RecipeView* recipe;
        Node* crumb;
    };

    void createBase() override;
    void listen();
    void onRaidsEnd();

    void openLevel(const std::string& item);
    void onPartClicked(const std::string& part, std::int64_t need);
    /// Leaves so many levels open, and shows the last of them.
    void showLevel(std::size_t depth);
    const std::string& chooseId() const;
    bool isAtSlotItem() const { return levels_.size() == 1; }
    /// Of the shown level; at the slot's item with all its missing parts.
    std::int64_t goldNeeded() const;
    void refreshOffer();

    void oneClickToCompose();
    void composeShownLevel() const;

    /// Composing all at once is offered without a look into the bag until it has succeeded.
    enum class Rapid { Untried, Flying, Done };

    const HeroRankItem slot_;
    Layout* page_ = nullptr;
    std::vector<Level> levels_;  ///< from the slot's item down to the shown one
    MaterialWatch watch_;
    Rapid rapid_ = Rapid::Untried;
};
