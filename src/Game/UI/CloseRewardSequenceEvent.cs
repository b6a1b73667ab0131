namespace Korvu.UI;

/// <summary>Fired when the player closes the rewards, or if there are none for a new discipline.</summary>
public readonly struct CloseRewardSequenceEvent;
