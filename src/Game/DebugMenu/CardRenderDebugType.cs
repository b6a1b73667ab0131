namespace Korvu.Cards;

/// <summary>Whether a picture shows one card in all variants, ten different cards, or one large card.</summary>
public enum CardRenderDebugType { Variant = 0, Multi = 1, Single = 2 }
