// What the player's hand does on the battle screen.
namespace Korvu.Gameplay;

public readonly struct OnCardCursorIdleEvent;

/// <summary>A card of the hand is being dragged.</summary>
public readonly record struct OnCardDraggingEvent(CardView card);

/// <summary>A spell of the hand is being aimed.</summary>
public readonly record struct OnSpellTargeting(CardView card);
