namespace Korvu.Cards;

/// <summary>Where a card face is shown.</summary>
public enum RenderType { None = -1, UI = 0, Hand = 1, Board = 2 }
