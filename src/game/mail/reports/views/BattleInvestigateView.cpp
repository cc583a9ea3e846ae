/*
 * Shows what the player's scouts have found, from the place and the target down to a list of
 * findings. The place comes from the mail's own texts and is shown even if the report is absent,
 * in which case the page ends there. Otherwise the target's picture and name follow, then stores,
 * heroes and the sections that `sectionsOf` prepares. Taps lead to the place, to the scouted lord
 * or to research.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/guild/GuildLooks.h"
#include "game/mail/MailMessages.h"
#include "game/mail/MailTexts.h"
#include "game/mail/reports/ScoutingTexts.h"
#include "game/mail/reports/views/ReportParts.h"
#include "game/mail/views/MailParts.h"
#include "game/mail/views/MailReader.h"
#include "game/research/TechnologyMessages.h"
#include "game/world/kingdom/KingdomTitles.h"
#include "ui/icons/QVIcons.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/Portraits.h"

namespace {

// The nest is tested first, as its name comes from the lair's id and level and not from a lord. A
// wonder that is held falls through to the last line and shows its holder with the guild's tag.
Finished targetName(const ScoutingReport& report) {
    const ReportLord& lord = report.lord;
    if (report.map_type == int(TerrainType::Nest))
        return {text::of(_T(lord.lair_id.value_or("")), _T("Lv_tips"), lord.lair_lv)};
    if (isUnheldWonder(report)) return _T(text::of("wonder_", lord.wonder_id));
    return {withGuildTag(lord.g_shortname, lord.name)};
}

/// What the player's scouts have found.
class BattleInvestigateView : public MailReader<SHOW_BATTLE_INVESTIGATEVIEW> {
public:
    BattleInvestigateView()
        : MailReader({.layout = "BattleInvestigateNode.layout", .closesOutside = false}) {}

private:
    void show(const AM_ReadDataStruct& mail) override {
        setText("crimesLb", translatedText(withFirstArguments(mail.msgKey, 1)));
        setText("timeLb", mailTime(mail.time));
        const ScoutingReport report = mail.investigateKey.value_or(ScoutingReport{});
        showPlace(mail, report);
        if (!mail.investigateKey) return;
        showTarget(report);

        auto& list = page().part<ListView>("ListView");
        if (const std::string lair = report.lord.lair_id.value_or(""); !lair.empty())
            addLairReward(list, lair);
        list.addRow(createHeading("mail_function_137"));
        // Stores and heroes that were not sent become a dash, like the empty sections below, so
        // their headings never stand alone.
        list.addRow(report.resource ? createStores(*report.resource) : createValueRow(Finished{"-"}, {}));
        list.addRow(createHeading("mail_function_138"));
        list.addRow(report.hero ? createHeroRow(*report.hero) : createValueRow(Finished{"-"}, {}));
        for (const ScoutingSection& section : sectionsOf(report)) {
            list.addRow(createHeading(section.title, Finished{section.total}));
            for (const ReportLine& line : section.lines)
                list.addRow(createValueRow(line.caption, line.value));
        }
        list.addRow(createResearchLink());
    }

    void showPlace(const AM_ReadDataStruct& mail, const ScoutingReport& report) const {
        // Without this check `back()` would be called on an empty list.
        if (mail.mssKey.value.empty()) return;
        const bool isWonder = report.map_type == int(TerrainType::Wonder);
        const ReportLord& wonder = report.lord;
        // A wonder's place is made from the coordinates in its record. For other targets the
        // mail's last argument already is the text of the place, from which `placeIn` gets the
        // position.
        const Finished place =
            isWonder ? placeText(wonder.k, wonder.x, wonder.y) : Finished{mail.mssKey.value.back()};
        setText("coordinateLb", translatedText(withLastArgument(mail.mssKey)));
        if (!isWonder) leadTo(page().part("coordinateLb"), placeIn(place));
        addLink(page().part("mycrimesLb"), place, wayTo(placeIn(place)));
    }

    /// A lair and a wonder that nobody holds lead to no lord.
    void showTarget(const ScoutingReport& report) const {
        const ReportLord& lord = report.lord;
        const bool isUnheld = isUnheldWonder(report);
        // The frame takes either a wonder's picture or a portrait, and the portrait is its newest
        // child, which the tap below relies on.
        Node& frame = page().part("Image_32");
        if (isUnheld)
            frame.make<Sprite>(lord.wonder_id == int(WonderType::Wonder_Big) ? "wonder_pic_1.png"
                                                                             : "wonder_pic_2.png");
        else
            frame.add(newHeroImg(lord.img, lord.head));
        // An empty function means that there is nobody to visit. It is tested before each use, so
        // that neither the portrait nor the name gets a tap that does nothing.
        const auto inspect = isUnheld || report.map_type == int(TerrainType::Nest) ? std::function<void()>()
                                                                                   : wayToLord(lord.uidk);
        // `back()` is the portrait just added, so this must come after the frame is filled and
        // before anything else is put into it. An unheld wonder does not get here, as its
        // `inspect` is empty.
        if (inspect) frame.children().back()->onTap(inspect);
        // The name does the same as the portrait and also sends the message for the default music.
        // It stays empty for targets that lead to no lord.
        std::function<void()> tapped;
        if (inspect)
            tapped = [inspect] {
                inspect();
                _GSN(PLAY_DEFAULT_MUSIC{});
            };
        addLink(page().part("test1"), targetName(report), tapped);
    }

    static void addLairReward(ListView& list, const std::string& lair) {
        // The entries are kept in a local variable because `item` and `count` refer into it. Only
        // the first entry is shown, and a lair without entries gets no heading either.
        const auto finds = lairs[lair].de_id.entries();
        if (finds.empty()) return;
        list.addRow(createHeading("mail_function_125"));
        const auto& [item, count] = finds.front();
        auto row = Layout::load("reportIconRow.layout");
        row->part("icon").add(
            createIcon({.id = std::string(item), .num = count.number(), .bGary = true},
                       {.size = 70, .tips = ShowTips{}, .grey = true, .isBgNotSwallow = true}));
        // The row is handed over to the list and must not be used after this.
        list.addRow(std::move(row));
    }

    /// Research makes better scouts. It is done in the city.
    static std::unique_ptr<Node> createResearchLink() {
        // The scene is asked for when the link is tapped, not when the row is built. In the city
        // the tap opens the military view; anywhere else it only takes the player to the city.
        auto row = Layout::load("reportLinkRow.layout");
        addLink(row->part("link"), _T("mail_function_154"), [] {
            if (gSceneMgr->getScene().getSceneId() == SceneId::CityScene)
                _GSN(SHOW_MILITARYVIEW{});
            else
                gSceneMgr->enterMainCity();
        });
        return row;
    }
};

// Reports of small type 7 are shown by this screen, and `REFRESH_MAIL` is the message its mediator
// is set up with.
const ScreenRow<Mediator<BattleInvestigateView, void, REFRESH_MAIL>> row{
    ScreenTable::Common, 21, {{.type = MailType::Report, .smallType = 7, .id = "r7"}}};

}  // namespace
