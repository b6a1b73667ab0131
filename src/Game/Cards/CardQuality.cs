namespace Korvu.Cards;

/// <summary>How fine a card face is painted.</summary>
public enum CardQuality { Low = 0, Medium = 1, High = 2, Ultra = 3 }
