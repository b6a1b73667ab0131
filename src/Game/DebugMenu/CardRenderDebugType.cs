namespace Korvu.Cards;

/// <summary>What a page shows: one card in every way, ten cards, or a single large one.</summary>
public enum CardRenderDebugType { Variant = 0, Multi = 1, Single = 2 }
