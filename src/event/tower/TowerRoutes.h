/*
 * Declares the function that enters the tower's screens into the route table.
 */
#pragma once

void fillTowerRoutes();
