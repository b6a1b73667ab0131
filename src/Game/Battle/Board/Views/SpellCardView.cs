namespace Korvu.Gameplay;

/// <summary>A spell or a weapon in a hand, or one that the opponent has played.</summary>
public sealed class SpellCardView : CardView;
