namespace Korvu.UI;

/// <summary>Raised when the player has seen all rewards, or at once if there are none.</summary>
public readonly struct CloseRewardSequenceEvent;
