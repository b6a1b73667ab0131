// Events for the player's input on the battle screen.
namespace Korvu.Gameplay;

/// <summary>A drag, a preview or the selection of a target has ended.</summary>
public readonly struct OnCardCursorIdleEvent;

/// <summary>The player has started to drag a card.</summary>
public readonly record struct OnCardDraggingEvent(CardView card);

/// <summary>The player has started to select a target for a spell.</summary>
public readonly record struct OnSpellTargeting(CardView card);
