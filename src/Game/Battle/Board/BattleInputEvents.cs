namespace Korvu.Gameplay;

/// <summary>The player is no longer dragging a card, reading a preview or selecting a target.</summary>
public readonly struct OnCardCursorIdleEvent;

public readonly record struct OnCardDraggingEvent(CardView card);

public readonly record struct OnSpellTargeting(CardView card);
