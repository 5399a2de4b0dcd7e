#pragma once

void fillEventRoutes();
