// What the player's hand does on the battle screen.
namespace Korvu.Gameplay;

public readonly struct OnCardCursorIdleEvent;
