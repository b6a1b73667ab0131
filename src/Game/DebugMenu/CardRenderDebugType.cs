namespace Korvu.Cards;

/// <summary>Whether a picture shows all variants of one card, ten cards or one large card.</summary>
public enum CardRenderDebugType { Variant = 0, Multi = 1, Single = 2 }
