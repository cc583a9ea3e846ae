#pragma once

#include "core/player/User.h"
#include "game/hero/HeroActions.h"
#include "game/hero/HeroCopies.h"
#include "game/hero/HeroEvents.h"
#include "game/hero/HeroMessages.h"
#include "game/hero/HeroRanks.h"
#include "game/hero/HeroStore.h"
#include "game/hero/SkillCoolDown.h"
#include "ui/scenes/MgrBase.h"

/// The player's heroes. It knows no open screen: screens read `store` and follow `events`.
///
///     if (const HeroRecord* hero = gHeroMgr->store.find("H1")) show(hero::initProperties(*hero));
///     gHeroMgr->ranks.wearMilitarySetAll("H1");
///
/// The rules that change nothing are functions: `HeroAttributes.h`, `HeroChecks.h`, `RankRecipes.h`.
class HeroMgr : public MgrBase {
public:
    void init() override;
    void onLogin(const LoginData& login, Done done) override;

    HeroEvents events;
    HeroStore store{events};
    HeroActions actions{*this};
    HeroRanks ranks{*this};
    HeroCopies copies{store};
    SkillCoolDown skillCd;

    // --- New heroes. One whom the player has stays as he is.
    /// A hero from a draw or a gift joins.
    void refershData(const std::string& id, std::int64_t sword = 0);
    /// Opens the hero's card, for everybody but the tavern.
    void showHeroCard(const ShowHeroCard& card);
    /// A hero from a gift: he joins, or, if he was there, becomes so many soul stones. Shows his card.
    void playHeroAction(const std::string& id, bool isOwned, int soulStones, std::int64_t sword = 0);

    // --- Screens
    void createHeroBroseView() const { openView(HeroBrowse{}); }
    /// Nothing opens while the player has no hero.
    void createHeroMainView(const std::string& id) const;
    void createHeroNoOwnView(const std::string& id) const { openView(HeroNoOwn{id}); }
    /// Floats gains over the hero screen; see `hero::getFlutterText`.
    void setFlutterWord(const HeroAttributeList& gains, bool arePoints) const;

    /// Remembers the screens that the player leaves for a stage …
    void saveCloseViewData(SaveHeroViews views) { savedViews_ = std::move(views); }
    /// … and opens them again when he is back.
    void openAllRelevantView() const;

private:
    friend class HeroActions;
    friend class HeroRanks;

    void answerQuestions();
    /// With those of the server's fields that a new hero takes.
    void addNewHero(const std::string& id, const Data& fields);
    /// Puts the record of a hero who has risen into the store, and gives the before and after.
    HeroAdvance advance(HeroAdvance::Type type, const HeroRecord& after, hero::RankLines lines = {});
    void showResult(const HeroAdvance& advance, Scoped<const HeroAdvance&> confirmed);

    SaveHeroViews savedViews_;
    /// The soldier fields at the top of the last summon's answer, which heroes who join later take.
    Data summonData_;
};

inline constexpr Module<HeroMgr> gHeroMgr;
