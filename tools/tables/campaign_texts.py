"""The names of the campaign's chapters, and name and story of its stages. All difficulties share them."""

CHAPTERS = """
Millbrook Vale; Thornwood; The Lantern Marsh; Greyfell Pass; The Ashen Road; Saltcliff Coast; The Sunken Crown;
Dunes of Karsh; Tuskhold; The White Waste; Emberdeep; Cinder Gate; Witchlight Fen; The Red Canyon; Frostmere;
The Shattered Isles; Pyre Hill; Warcamp Plains; The Hollow Crypts; Goldleaf Court; Crystal Reach; Firefly Glade;
The Blighted Weald; Dreamer's Tarn; The Rift Stones; Silverwater; Ravenmoor; The Iron Stair; Stormwatch; Barrow Downs;
The Glass Desert; Wyrm's Rest; Mistgate; The Drowned Keep; Highgarth; The Last Orchard; Nightfall Ridge; Giant's Table;
The Pale Citadel; Starfall Crater; The Black Ford; Kingsgrave; The Burning Sky; Dawn Bastion; The Empty Throne
"""

STAGES = [
    [("Wolves at the Gate", "Raiders have come down from the hills, and the village gate will not hold until morning."),
     ("The Old Mill", "The raiders keep their plunder in the mill, and the miller with it."),
     ("Harvest Fires", "Smoke rises from the barley fields: stop the burners before the wind turns."),
     ("The Broken Bridge", "Their captain waits at the only crossing, sure that nobody will dare to come.")],
    [("The Forest's Edge", "The beaten raiders have fled among the thorns, where their archers know every path."),
     ("Poachers' Camp", "Somebody pays these poachers in new silver, and you want to know who."),
     ("The Hanging Oak", "An ambush is laid beneath the old oak, so walk into it with your shields up."),
     ("The Thorn Witch", "The forest closes behind you as its mistress steps out to bar the way.")],
    [("Lights on the Water", "False lanterns lure the caravans off the causeway and into the mire."),
     ("The Ferryman's Toll", "Deserters hold the ferry and take every traveller's last coin."),
     ("Reed Village", "The marsh folk will guide you if you free their huts first."),
     ("The Drowned Chapel", "The paymaster of all these bands holds court in a half-sunken chapel.")],
    [("The Goat Track", "The main road is watched, and so, it turns out, is the track above it."),
     ("Rockfall", "Trained soldiers stand behind the rubble: this is no robber band any more."),
     ("The Signal Tower", "Take the tower before its beacon warns the whole pass."),
     ("Greyfell Gate", "The warden of the pass has sold his keys and means to earn the price.")],
    [("Burnt Milestones", "An army has passed this way, and its rearguard is still here."),
     ("The Supply Train", "Without these wagons the usurper's host goes hungry within a week."),
     ("Cinder Fields", "Riders wheel on the scorched plain, where there is no cover for either side."),
     ("The Marshal's Tent", "The marshal has turned his army round to be rid of you for good.")],
    [("Gull Point", "Foreign sails lie off the coast, and the first boats have landed."),
     ("The Salt Pans", "The invaders drive the salters to work for their fleet."),
     ("Smugglers' Stair", "A hidden stair leads down the cliff, guarded by those who cut it."),
     ("The Lighthouse", "Whoever holds the light decides which ships reach the harbour."),
     ("Wreckers' Cove", "The wreckers fight for the cargo that the night has brought them."),
     ("The Harbour Chain", "Lower the chain, and the queen's ships can come in."),
     ("Burning Docks", "The enemy would sooner burn the port than give it up."),
     ("The Admiral's Last Stand", "With his fleet aflame behind him, the admiral has nowhere to go but through you.")],
    [("Low Tide", "Once a year the sea draws back from the old capital, and you are not the first to come."),
     ("The Coral Avenue", "Treasure hunters have dug in between the fallen statues."),
     ("Hall of Shells", "The old king's guard still keeps the watch that nobody ended."),
     ("The Tide Warden", "The keeper of the sluices can drown the city again with one turn of his wheel."),
     ("The Flooded Library", "The usurper's mages search the shelves for the words of the coronation."),
     ("Stairs of the Kings", "Each landing is held by a champion who has never lost."),
     ("The Pearl Gate", "The usurper's own household stands before the last door."),
     ("The Sunken Throne", "He has the crown in his hands, and the water is rising.")],
]
