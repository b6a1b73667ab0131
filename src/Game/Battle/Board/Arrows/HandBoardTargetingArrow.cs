namespace Korvu.Gameplay;

/// <summary>Currently unused.</summary>
public sealed class HandBoardTargetingArrow : SpellTargetingArrow;
