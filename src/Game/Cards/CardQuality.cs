namespace Korvu.Cards;

/// <summary>The resolution of a card's face.</summary>
public enum CardQuality { Low = 0, Medium = 1, High = 2, Ultra = 3 }
