namespace Korvu.UI;

/// <summary>The player has seen all rewards, or there were none.</summary>
public readonly struct CloseRewardSequenceEvent;
