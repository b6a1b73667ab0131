namespace Korvu.UI;

/// <summary>The player has seen the rewards, or there were none to see.</summary>
public readonly struct CloseRewardSequenceEvent;
