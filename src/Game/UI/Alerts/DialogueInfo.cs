namespace Korvu.Game.UI.Alerts;

/// <summary>One line of a dialogue. The text also determines the voice recording that is played.</summary>
public readonly record struct DialogueInfo(LocID dialogueLocID, List<LocSubstring>? subStrings = null);
