namespace Korvu.Analytics.Events;

/// <summary>A part of the game has finished loading, or has failed to, after this time in seconds.</summary>
public readonly record struct GameLoadEvent(string GameLoadName, string GameLoadStatus, float GameLoadTime);
