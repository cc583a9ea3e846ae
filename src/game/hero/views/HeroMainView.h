#pragma once

#include "game/hero/HeroMessages.h"
#include "game/hero/HeroRanks.h"
#include "ui/dialogs/QVCommonFrame.h"

#include <optional>
#include <string>
#include <vector>

class HeroEffects;
class HeroExpBar;
class HeroSlotRow;
class HeroStage;
class HeroTabs;
class Layout;
class QVAtlasNum;
class QVPageView;

/// One hero of the player, with all that makes him stronger; the player pages through the others. The screen
/// shows what the store holds and plays the manager's events.
class HeroMainView : public QVCommonFrame {
public:
    explicit HeroMainView(HeroMain options);

    const HeroRecord& getCurHeroData() const;
    void onClose() override;

private:
    bool checkPrecondition() override;
    void createBase() override;
    void createPages();
    void onEnter() override;
    void onExit() override;
    void registerControls();

    // --- Showing
    void showPage(int page);
    void loadBustsAround(int page);
    void refresh();
    /// The part of `refresh` that follows the bag.
    void refreshOffers();
    void setPromoting(bool isPromoting);
    void tellTabChange(int index);

    // --- Taps
    void onHsClicked() const;
    void onRankItemClicked(int position) const;
    void onWearOrLvUpMitBtnClicked(HeroRanks::Offer offer);

    // --- Answers, in HeroMainAnswers.cpp
    void followAnswers();
    void holdBack(const HeroAdvance& advance);
    void playRankUp(const HeroAdvance& advance);
    void onHeroStarLvUp(const HeroAdvance& advance);
    void onHeroBreach(const HeroAdvance& advance);
    void floatGainsSince(const HeroAdvance& advance) const;

    const HeroMain arguments_;
    std::vector<std::string> ids_;  ///< the heroes of the pages, in the order that they had at the opening
    std::string id_;                ///< the hero on show
    std::vector<Node*> bustPages_;
    /// Shown in place of the store's values until an effect reveals the new ones.
    std::optional<int> heldRank_, heldStar_;
    bool isPromoting_ = false;  ///< from the tap to the end of the effect; the pages don't turn meanwhile

    Layout* page_ = nullptr;
    HeroStage* stage_ = nullptr;
    QVPageView* pages_ = nullptr;
    QVAtlasNum* sword_ = nullptr;
    HeroSlotRow* slots_ = nullptr;
    HeroExpBar* expBar_ = nullptr;
    HeroTabs* tabs_ = nullptr;
    HeroEffects* effects_ = nullptr;
};
