namespace Korvu.Cards;

/// <summary>Where a card is shown.</summary>
public enum RenderType { None = -1, UI = 0, Hand = 1, Board = 2 }
