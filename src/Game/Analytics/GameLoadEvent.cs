namespace Korvu.Analytics.Events;

/// <summary>A part of the game has loaded, or failed to, in this many seconds.</summary>
public readonly record struct GameLoadEvent(string GameLoadName, string GameLoadStatus, float GameLoadTime);
