namespace Korvu.Analytics.Events;

/// <summary>
/// Reports that a part of the game has finished loading or has failed to load. The time is in seconds.
/// </summary>
public readonly record struct GameLoadEvent(string GameLoadName, string GameLoadStatus, float GameLoadTime);
