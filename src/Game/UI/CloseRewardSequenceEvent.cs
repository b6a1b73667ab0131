namespace Korvu.UI;

/// <summary>Fired when the player closes the rewards. Also fired if a new discipline gives no cards to show.</summary>
public readonly struct CloseRewardSequenceEvent;
