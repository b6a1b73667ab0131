namespace Korvu.Gameplay;

/// <summary>The card of a spell or a weapon, in a hand or just played by the opponent.</summary>
public sealed class SpellCardView : CardView;
