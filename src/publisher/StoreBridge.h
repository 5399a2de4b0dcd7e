#pragma once

// What the phone's store manager asks of the game: where purchases are settled and whose they are. It hands
// over the receipt of each, and waits for what the publisher says to it.
namespace Vantrel::StoreBridge {

// Lets the store manager call the game.
void open();

}  // namespace Vantrel::StoreBridge
