#pragma once

class ListView;

/// Adds a row for each right that goes with a grade, with a mark for every grade that has it, from R5 to R1.
void addGuildRights(ListView& list);
