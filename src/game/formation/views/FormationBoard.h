#pragma once

#include "game/formation/FormationDraft.h"
#include "game/formation/views/DragHero.h"

#include <functional>
#include <vector>

class FormationAreaPanel;
class HeroList;
class QVDragForFormation;
class QVDragItem;
struct DragEvent;

/// Lies over an editor's grid and hero list. It hands drags and taps to the draft, keeps figures, heads and
/// faces as the draft has them, and shows the guide's finger.
class FormationBoard : public Node {
public:
    struct Parts {
        FormationAreaPanel& area;
        HeroList* list = nullptr;
        Node* recycleBox = nullptr;
        DragHeroOptions look;  ///< of the placed heroes
        std::function<bool(const HeroRecord&)> mayPickUp;
    };
    FormationBoard(std::shared_ptr<FormationDraft> draft, Parts parts);

    /// A placed hero was tapped, outside a guide.
    Signal<const std::string&> heroTapped;

    void lock();

private:
    void addItems();
    int placeAt(Vec2 onScreen) const;
    bool onDragStateChange(const DragEvent& event);
    bool onDragUpBefore(const DragEvent& event);
    bool onDragDownBefore(const DragEvent& event) const;
    void onDragDownAfter(const DragEvent& event);
    void onTouchOver();
    void playHeroEffect(const std::string& hero);

    /// Whose figure belongs into the item; null for nobody's.
    const HeroRecord* heroOf(const QVDragItem& item) const;
    void refresh();
    void showGuide();

    std::shared_ptr<FormationDraft> draft_;
    Parts parts_;
    QVDragForFormation* drag_;
    std::vector<QVDragItem*> items_;
    std::string carried_;     ///< the hero under the finger
    bool isRefused_ = false;  ///< this touch has been refused its hero
    bool isLocked_ = false;
    std::string lastVoice_;
    Weak<Node> guide_;
};
