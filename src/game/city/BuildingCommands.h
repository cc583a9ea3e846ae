#pragma once

class CityBuildings;

/// Tells the commands of wall, watchtower, barracks, institute, prison, altar and sanctuary where their
/// buildings stand and which level they have now.
void tellCommandsTheirBuildings(const CityBuildings& buildings);

/// Hands the trainings and the research of a fresh city record to their commands.
void tellCommandsTheirJobs(const CityBuildings& buildings);
