namespace Korvu.UI;

/// <summary>
/// Fired when the player closes the screen with new rewards. If a Korvu's new discipline brings no cards, that screen
/// does not open, and the event is fired at once.
/// </summary>
public readonly struct CloseRewardSequenceEvent;
