namespace Korvu.Gameplay;

/// <summary>Shows a spell, a weapon or any hidden card in the opponent's hand.</summary>
public sealed class SpellCardView : CardView;
