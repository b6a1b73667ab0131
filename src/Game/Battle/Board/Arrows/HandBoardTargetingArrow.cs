namespace Korvu.Gameplay;

/// <summary>Aims from the hand at the board, as a spell does. Idle: <see cref="SpellTargetingArrow"/> aims spells.</summary>
public sealed class HandBoardTargetingArrow : SpellTargetingArrow;
