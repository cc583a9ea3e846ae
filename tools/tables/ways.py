#!/usr/bin/env python3
"""Writes anew where every item comes from. Run it when a table of goods or rewards has changed, and campaign.py after it."""

from rows import read, replace, replace_texts

# The heroic stages drop what the special mounts are exchanged for.
HEROIC_DROPS = {"BRH1_1": "MTIT2_504", "BRH1_2": "MTIT2_505", "BRH1_3": "MTIT2_506", "BRH1_4": "MTIT2_507",
                "BRH2_1": "MTIT2_512", "BRH2_2": "MTIT2_504", "BRH2_3": "MTIT2_505", "BRH2_4": "MTIT2_512"}
TEXTS = {"get_way_1": "Campaign", "get_way_4": "Events", "get_way_8": "Heroic campaign", "get_way_9": "Elite campaign"}

if __name__ == "__main__":
    items = read("item")
    for stage, item in HEROIC_DROPS.items():
        if stage not in items[item]["get_way"]:
            items[item]["get_way"].append(stage)
    replace("item", items)
    replace_texts("items", TEXTS)
