#pragma once

// The standard way between screens, and what requests show.
void fillUiRoutes();
