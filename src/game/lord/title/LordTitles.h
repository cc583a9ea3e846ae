#pragma once

#include "base/Data.h"
#include "base/Scope.h"
#include "base/Signal.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

/// A title of the lists.
struct TitleEntry {
    std::string id;
    bool isHave = false;
    bool isForever = false;
    double endTime = 0;  ///< of an owned title that is not for ever, on the server's clock
    int totalTime = 0;   ///< seconds that it lasts once won

    /// Seconds left; 0 for a title that is not owned or for ever.
    int time() const;
};
/// All titles that are shown, owned or not, each list in the table's order.
struct TitleLists {
    std::vector<TitleEntry> permanent, timed;
};

/// The titles that the lord owns, and the one that he wears: "title" of his record, whose "id" screens bind
/// to.
class LordTitles {
public:
    struct Worn {
        std::string id;  ///< empty for none
        bool isForever = false;
        int time = 0;  ///< seconds left; -1 after he has taken it off
    };
    Worn getLordTitle() const;
    std::string getLordTitleId() const;
    bool isWearLordTitle() const { return !getLordTitleId().empty(); }
    /// An empty id takes the worn title off. `SWEAR_TITLE` or `NO_SWEAR_TITLE` follows; a refusal is shown.
    void requestSwearTitle(const std::string& id = {});

    using Loaded = std::function<void(const TitleLists&)>;
    /// Calls at once when the lists are known, else when the server has sent them. A refusal is shown.
    void getTitleViewData(const Scope& owner, Loaded loaded);
    void titleToServer(const Scope& owner, Loaded loaded);
    /// Books a title that he has just won. False for one that is not shown, or known to be his already.
    bool addNewTitle(const std::string& id);
    /// Offers to wear it, except during a battle.
    void openGetLordTitleView(const std::string& id) const;
    /// He owns exactly one. Nothing while no title has come and the lists were never loaded.
    std::optional<bool> bolGainFirstTitle() const;
    /// The lists have come, or one of their titles has been won or prolonged.
    Signal<> listsChanged;

    /// Turns "title" and "title_end_time" of a record that has just come into the worn title.
    static void shapeWornTitle(Data lord);
    /// Takes the worn title off when its time is over.
    void watchWornTitle();
    /// Hears the titles that the server pushes.
    void listen();

private:
    void wear(const Data& title);
    void takePush(const Data& info);
    TitleEntry* find(const std::string& id);

    std::optional<TitleLists> lists_;
    bool firstTitle_ = false;  ///< a title has come before the lists
    Scope scope_;
};
