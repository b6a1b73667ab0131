namespace Korvu.Gameplay;

/// <summary>A spell or a weapon in the player's hand, or any card in the opponent's hand.</summary>
public sealed class SpellCardView : CardView;
