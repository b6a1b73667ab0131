namespace Korvu.Gameplay;

/// <summary>A spell or a weapon in a hand, or one that the opponent shows.</summary>
public sealed class SpellCardView : CardView;
