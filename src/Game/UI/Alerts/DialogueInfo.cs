namespace Korvu.Game.UI.Alerts;

/// <summary>One line of a dialogue.</summary>
public readonly record struct DialogueInfo(LocID dialogueLocID, List<LocSubstring>? subStrings = null);
