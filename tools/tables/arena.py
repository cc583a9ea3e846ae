#!/usr/bin/env python3
"""Writes the tables of both arenas: prices of attempts, rewards by rank, the shops, and the points they take."""

from rows import replace, replace_texts, write

RANGES = [(first, first + 2) for first in range(1, 31, 3)] + [(31, 99999)]
MOST_CROSS = 50

TOP_RANKS = [(rank, rank) for rank in range(1, 11)]
MIDDLE_RANKS = [(low, low + 9) for low in range(11, 101, 10)] + [(low, low + 99) for low in range(101, 501, 100)]
# Gold and scrolls by rank band. The arena's last band begins with a rank that the one before has, too.
GOLD = (1000000, 700000, 400000, 260000, 240000, 225000, 210000, 195000, 180000, 150000, 135000, 120000, 96000, 90000,
        84000, 78000, 72000, 66000, 60000, 48000, 42000, 36000, 30000, 20000)
SCROLLS = (60, 50, 40, 35, 30, 27, 25, 22, 20, 17, 15, 14, 13, 12, 11, 10, 9, 8, 7, 6, 5, 4, 3, 2)
CROSS_GOLD = (250000, 200000, 160000, 140000, 120000, 110000, 100000, 90000, 80000, 70000, 62000, 58000, 54000, 50000,
              46000, 42000, 38000, 34000, 30000, 26000, 22000, 18000, 14000, 10000)
CROSS_SCROLLS = (120, 100, 80, 70, 60, 55, 50, 45, 40, 35, 30, 28, 26, 24, 22, 20, 18, 16, 14, 12, 10, 8, 6, 4)

# Item, units, points, purchases.
GOODS = (("H14S", 2, 200, 3), ("H20S", 2, 250, 3), ("SF", 300, 300, 5), ("FS2", 10, 250, 4), ("RES2", 2, 100, 4),
         ("RES9", 2, 125, 4), ("RES12", 2, 125, 4), ("RES15", 2, 125, 4), ("RES18", 2, 125, 4), ("EXPH3", 2, 100, 4))
CROSS_GOODS = (("SUIT2_1", 5, 75, 8), ("SUIT2_2", 5, 75, 8), ("SUIT2_3", 5, 75, 8), ("SUIT2_4", 5, 75, 8),
               ("SUIT2_5", 5, 100, 4), ("EXPH3", 2, 10, 4))
# The same for better ranks, with the worst one that may buy.
RANKED_GOODS = [(f"{kind}{number}", units, points, limit, type, rank)
                for kind, units, limit, type, prices in (("EQ7_", 1, 1, 2, (2000, 4000, 8000)),
                                                         ("BM", 100, 3, 1, (40, 70, 200)),
                                                         ("SP", 50, 3, 1, (50, 100, 300)))
                for number, points, rank in zip((1, 2, 3), prices, (500, 50, 3))]

POINTS = {"ASC": ("Arena Points", "Won in the arena. Its shop takes them.", 7004),
          "ASH": ("Hallow Points", "Won in the arena. Its shop takes them for what only good ranks may buy.", 7005),
          "KASC": ("Points of the Kingdoms", "Won in the cross-server arena. Its shop takes them.", 7006)}


def prices(step, most):
    return [{"min": first, "max": last, "price": min(step * number, most)} for number, (first, last) in enumerate(RANGES, 1)]


def rewards(last_band, gold, scrolls, scroll_of):
    bands = [*TOP_RANKS, *MIDDLE_RANKS, last_band]
    return [{"start_rank": low, "end_rank": high, "res": {"G": res}, "reward": {scroll_of(high): count}}
            for (low, high), res, count in zip(bands, gold, scrolls, strict=True)]


def page(coin, goods):
    return [{"item": item, "num": num, "need_score": points, "score_item": coin, "limit_num": limit, "type": 1}
            for item, num, points, limit in goods]


def ranked_page(coin):
    return [{"item": item, "num": num, "need_score": points, "score_item": coin, "limit_num": limit, "type": type,
             "need_rank": rank} for item, num, points, limit, type, rank in RANKED_GOODS]


def points():
    for id, (_, _, sort) in POINTS.items():
        yield id, {"id": id, "name": f"item_name_{id}", "describe": f"item_desc_{id}", "iconName": id, "type": 70,
                   "quality": 3, "sort": sort, "pack": 2}


if __name__ == "__main__":
    write("arena_buy", prices(50, 550))
    write("cross_arena_buy", prices(5, MOST_CROSS))
    write("arena_challenge", {"a": 10, "b": 5, "admired_num": 1, "admired_reward": {"PW1": 1}, "buy_limit_num": 30,
                              "cool_time": 0, "free_time": 5, "limit_rank": 2000, "price_max": 50,
                              "refresh_cool_time": 60})
    write("arena_ranking_reward",
          rewards((500, 100000), GOLD, SCROLLS, lambda rank: "CALL_REEL2" if rank <= 10 else "CALL_REEL1"))
    write("cross_arena_ranking_reward", rewards((501, 10000), CROSS_GOLD, CROSS_SCROLLS, lambda rank: "CALL_REEL1"))
    write("arena_store", [page("ASC", GOODS), ranked_page("ASH")])
    write("cross_arena_store", [page("KASC", CROSS_GOODS)])
    replace("item", dict(points()))
    replace_texts("arena", {f"item_{part}_{id}": text for id, texts in POINTS.items()
                            for part, text in zip(("name", "desc"), texts)})
