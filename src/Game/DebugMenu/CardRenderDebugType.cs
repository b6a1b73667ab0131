namespace Korvu.Cards;

/// <summary>
/// What each picture shows that <see cref="CardRenderDebug"/> saves: all variants of one card, ten cards, or one large
/// card.
/// </summary>
public enum CardRenderDebugType { Variant = 0, Multi = 1, Single = 2 }
