#pragma once

#include "game/mail/views/older/SampleMails.h"

class ListView;

/// Fills a list with the sample of a report.
void addSampleReport(ListView& list, SampleReportKind kind);
