namespace Korvu.Cards;

/// <summary>The resolution in which a card is drawn.</summary>
public enum CardQuality { Low = 0, Medium = 1, High = 2, Ultra = 3 }
