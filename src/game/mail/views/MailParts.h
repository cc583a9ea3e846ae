#pragma once

#include "base/Words.h"
#include "core/tables/Cost.h"
#include "game/mail/MailRecords.h"
#include "game/world/WorldMessages.h"
#include "ui/lists/LongList.h"
#include "ui/widgets/QVColor.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>

class ListView;
class Node;
class RichText;

// What several screens of mails show in the same way.

/// Fills an empty list five rows at a time: the next ones when the player reaches its end, at most once a
/// second. An attempt that comes too early adds nothing, and the second begins again.
void fillByPages(LongList& list, int count, LongList::CreateRow createRow);

/// Writes rich text into its place in a layout, from the top left. Its lines wrap at the place's width.
RichText& addMarkup(Node& place, const std::string& markup, float size, Color color);
/// One line, still without text, that is cut off where its place ends.
RichText& addLine(Node& place, float size, Color color);

/// Leads to the place on the world map. Nothing for one that isn't on it.
std::function<void()> wayTo(const std::optional<MapPlace>& place);
/// A tap on the part goes there, if there is such a place.
void leadTo(Node& part, const std::optional<MapPlace>& place);

/// Rows of up to ten icons, each with its count and with a tip on a tap.
void addItemRows(ListView& list, const Amounts<double>& items);
std::unique_ptr<Node> createHeroRow(const ReportHeroes& heroes);

/// One of several events that a report tells of.
struct ReportEntry {
    Words title;
    ReportPlace pos;
    double time = 0;
    Amounts<double> items;
};
std::unique_ptr<Node> createReportEntry(const ReportEntry& entry);
