namespace Korvu.Gameplay;

/// <summary>The card of a spell or a weapon, or any hidden card in the opponent's hand.</summary>
public sealed class SpellCardView : CardView;
