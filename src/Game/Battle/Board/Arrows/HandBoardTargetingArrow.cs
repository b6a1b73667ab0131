namespace Korvu.Gameplay;

/// <summary>Selects a target on the board for a card in the hand. Currently unused.</summary>
public sealed class HandBoardTargetingArrow : SpellTargetingArrow;
