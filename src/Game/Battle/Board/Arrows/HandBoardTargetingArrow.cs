namespace Korvu.Gameplay;

/// <summary>Aims from the hand at the board, as a spell does.</summary>
public sealed class HandBoardTargetingArrow : SpellTargetingArrow;
