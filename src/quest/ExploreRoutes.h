#pragma once

// The way to the expeditions, for all others.
void fillExploreRoutes();
