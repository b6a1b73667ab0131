namespace Korvu.Game.UI.Alerts;

/// <summary>A line that somebody says. Its text also finds its voice.</summary>
public readonly record struct DialogueInfo(LocID dialogueLocID, List<LocSubstring>? subStrings = null);
